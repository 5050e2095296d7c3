/*
 * Decides whether a code brings a gift from the operator's file, read afresh for each call, and
 * the player's document of used codes. Check and Claim share one path, and only a claim writes.
 */
using System.Text.Json;

namespace Outside;

/// <summary>
/// Reads gift codes from a JSON file. Used codes are in the document store, so a code counts once for all installations of a player.
/// </summary>
public sealed class LocalGiftCodes(string file, ICloud cloud, Action<string> report) : IGiftCodes
{
    const string Used = "gift_codes_used";

    public Task<GiftCodeAnswer> Check(string playerId, string code) => Answer(playerId, code, isClaim: false);

    public Task<GiftCodeAnswer> Claim(string playerId, string code) => Answer(playerId, code, isClaim: true);

    async Task<GiftCodeAnswer> Answer(string playerId, string code, bool isClaim)
    {
        code = code.Trim().ToUpperInvariant();
        if (playerId.Length == 0 || code.Length == 0) return new(GiftCodeAnswer.InvalidInput);
        var used = await cloud.Get(Used, playerId);
        // An absent document passes as a player without used codes. A failed or damaged one also
        // has empty fields, so going on would make used codes look new.
        if (used.State is DocumentState.Failed or DocumentState.Damaged || LocalFile.ReadByHand(file, report) is not { } codes)
            return new(GiftCodeAnswer.Fail);
        // Without a match, the default pair holds an element of kind Undefined.
        var gift = codes.FirstOrDefault(each => each.Key.Equals(code, StringComparison.OrdinalIgnoreCase)).Value;
        if (gift.ValueKind == JsonValueKind.Undefined) return new(GiftCodeAnswer.NotFound);
        if (used.Fields.ContainsKey(code)) return new(GiftCodeAnswer.AlreadyUsed);
        // Set replaces the whole document, so the earlier codes are copied along.
        if (isClaim && !await cloud.Set(Used, playerId, new Dictionary<string, object?>(used.Fields) { [code] = true })) return new(GiftCodeAnswer.Fail);
        return new(GiftCodeAnswer.Success, gift.GetRawText());
    }
}
