/*
 * Sends gift codes to the operator's server and turns each reply into a GiftCodeAnswer. Check and
 * Claim share Ask, which posts a form signed by Sign and reads the JSON that comes back.
 * GiftCodeClaimService calls Check first and Claim only after a success, so Check also reports
 * success when the server lacks that route. Failures while asking become an answer too, so callers
 * need not catch them.
 */
using System.Globalization;
using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization;
using Boot;
using Korvane.Core.Toolkit.Hash;
using Outside;

namespace GiftCode;

/// <summary>Asks the operator's server about gift codes. Each request is signed with a shared secret.</summary>
public sealed class GiftCodeService(GiftCodeConfigData server) : IGiftCodes
{
    const string CHECK_ROUTE = "giftcode/check", CLAIM_ROUTE = "giftcode/claim";

    /// <summary>The server's number for accounts that belong to a device.</summary>
    const int ANDROID_DEVICE = 20;

    /// <summary>Client that sends the requests. Tests replace it.</summary>
    public HttpClient Http { get => field ??= new HttpClient { Timeout = TimeSpan.FromSeconds(10) }; set; }

    /// <summary>
    /// A success made up for a missing route carries no data, which tells the caller that there is
    /// no gift to save before the claim.
    /// </summary>
    public async Task<GiftCodeAnswer> Check(string playerId, string code)
    {
        var answer = await Ask(CHECK_ROUTE, playerId, code);
        // A server without this route sends the gift's contents in its answer to the claim.
        return answer.Code == GiftCodeAnswer.NotImplemented ? new(GiftCodeAnswer.Success) : answer;
    }

    public Task<GiftCodeAnswer> Claim(string playerId, string code) => Ask(CLAIM_ROUTE, playerId, code);

    async Task<GiftCodeAnswer> Ask(string route, string playerId, string code)
    {
        // Answered without a request, as there is no account or no code to ask about.
        if (playerId.Length == 0 || code.Length == 0) return new(GiftCodeAnswer.InvalidInput);
        try
        {
            using HttpRequestMessage request = new(HttpMethod.Post, $"http://{server.apiHost}:{server.apiPort}/{route}") { Content = Sign(playerId, code) };
            request.Headers.Add("api_version", Text(server.apiVersion));
            using var response = await Http.SendAsync(request);
            // The three statuses form one pattern, so the route is tested for all of them. On the
            // claim route they get no special meaning, and the body is read as usual.
            if (route == CHECK_ROUTE && response.StatusCode is HttpStatusCode.NotFound or HttpStatusCode.MethodNotAllowed or HttpStatusCode.NotImplemented)
                return new(GiftCodeAnswer.NotImplemented);
            // Deserialize returns null for the JSON text "null"; the exception leads to the same
            // Fail as unreadable JSON.
            var reply = JsonSerializer.Deserialize<GiftCodeInbound>(await response.Content.ReadAsStringAsync())
                ?? throw new InvalidDataException("The answer is empty.");
            // Data sent along with any other code is dropped, so only a success can carry a gift.
            return new(reply.Code, reply.Code == GiftCodeAnswer.Success ? reply.Data : null);
        }
        catch (Exception error)
        {
            LogHelper.LogError($"[GIFT CODE] The server gave no valid answer: {error.Message}");
            // Timeouts end here as well, so a Fail does not prove that the server left the code
            // unused.
            return new(GiftCodeAnswer.Fail);
        }
    }

    /// <summary>
    /// The order of the joined parts is a part of the signature, and the server has to join them
    /// alike. The code is signed trimmed and in capitals but sent as typed: " ab12 " is signed as
    /// "AB12". The time is read once, so the signed and the sent value agree.
    /// </summary>
    FormUrlEncodedContent Sign(string playerId, string code)
    {
        string provider = Text(ANDROID_DEVICE), game = Text(server.gameId), time = Text(Host.Clock.GetUtcNow().ToUnixTimeSeconds());
        string signed = provider + playerId + code.Trim().ToUpperInvariant() + game + time + server.apiSecretKey;
        return new(new Dictionary<string, string>
        {
            ["auth_provider"] = provider,
            ["auth_token"] = playerId,
            ["code"] = code,
            ["game_id"] = game,
            ["create_time"] = time,
            ["hash"] = Singleton.Of<HashService>().Hash(signed),
        });
    }

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    sealed class GiftCodeInbound
    {
        /// <summary>
        /// Required, because a reply without a code would otherwise be read as code 0 instead of
        /// failing.
        /// </summary>
        [JsonPropertyName("code"), JsonRequired] public int Code { get; init; }
        [JsonPropertyName("data")] public string? Data { get; init; }
    }
}
