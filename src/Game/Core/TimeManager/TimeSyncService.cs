/*
 * Measures the difference between the server's clock and the device's, which TimeService adds to
 * every reading of the current time. TimeService checks IsReachable and IsDue, then
 * UpdateDeltaTimeFromServer fetches the time through GetLocation and stores the difference.
 * GetCurrentServerTime uses the same request but only returns the answer and leaves the difference
 * as it is. GetLocation keeps the state that both share: whether a request is running, and how
 * many have failed in a row.
 */
using System.Globalization;
using System.Text.Json;
using Boot;
using Korvane.Core.Toolkit.Hash;

namespace TimeManager;

/// <summary>Asks the operator's time server how far the device's clock is off.</summary>
public sealed class TimeSyncService
{
    const string Route = "location/get";
    static readonly TimeSpan s_longestPause = TimeSpan.FromSeconds(TimeConstant.TIME_TO_SYNC);
    static readonly JsonSerializerOptions s_anyCase = new() { PropertyNameCaseInsensitive = true };

    int _failures;
    /// <summary>
    /// A timestamp rather than a date, so that correcting or moving the clock does not change the
    /// wait after a failure.
    /// </summary>
    long _failedAt;

    /// <summary>Tests replace this client.</summary>
    public HttpClient Http { get => field ??= new HttpClient { Timeout = TimeSpan.FromSeconds(10) }; set; }

    /// <summary>The server's time minus the device's.</summary>
    public long ServerTimeDeltaInSeconds { get; private set; }
    /// <summary>
    /// The earliest date makes IsDue true until the first answer arrives.
    /// </summary>
    public DateTime LastTimeUpdateTime { get; private set; } = DateTime.MinValue;

    /// <summary>Whether no request is running.</summary>
    public bool CanUpdateTime { get; private set; } = true;
    public double CheatTime { get; set; }

    /// <summary>
    /// GetLocation does not check this itself, so callers ask first to avoid a second request
    /// beside a running one.
    /// </summary>
    public bool IsReachable => CanUpdateTime && HasServer && Host.Outside.Device.IsOnline;

    /// <summary>
    /// Whether the clock has moved an hour since the last answer, forward or back. After each failure, the next request waits longer.
    /// </summary>
    public bool IsDue => (TimeService.CurrentTime - LastTimeUpdateTime).Duration().TotalSeconds >= TimeConstant.TIME_TO_SYNC
        && (_failures == 0 || Host.Clock.GetElapsedTime(_failedAt) >= Pause);

    static bool HasServer => Host.Settings.TimeServer.apiHost.Length > 0;

    /// <summary>
    /// Doubles with each failure: 2 seconds after the first, 8 after the third, 2048 after the
    /// eleventh, then an hour. The limit also keeps the shift within the range of an int.
    /// </summary>
    TimeSpan Pause => _failures >= 12 ? s_longestPause : TimeSpan.FromSeconds(1 << _failures);

    public async Task<bool> UpdateDeltaTimeFromServer()
    {
        if (await GetLocation() is not { } location) return false;
        UpdateDeltaTimeFromServer(location.CurrentTimeInMillisecond);
        // Must follow the new difference, since CurrentTime includes it. Otherwise a large
        // correction would itself look like an hour passed, and IsDue would ask again.
        LastTimeUpdateTime = TimeService.CurrentTime;
        return true;
    }

    public void UpdateDeltaTimeFromServer(long serverTimeInMilliseconds)
    {
        // Compares with the bare device clock, not CurrentTime, which already holds the last
        // correction. The division drops the fraction: 2500 ms ahead gives 2.
        ServerTimeDeltaInSeconds = (serverTimeInMilliseconds - Host.Clock.GetUtcNow().ToUnixTimeMilliseconds()) / 1000;
        LogHelper.Log($"[SERVER INFO SYNC] Server Time Delta = {ServerTimeDeltaInSeconds}");
    }

    /// <summary>Returns the server's time, or the device's if the settings name no server. Fails without a network or an answer.</summary>
    public async Task<ServerTimeOutBound> GetCurrentServerTime()
    {
        bool isOnline = Host.Outside.Device.IsOnline;
        if (isOnline && !HasServer) return new ServerTimeOutBound(true, Host.Clock.GetUtcNow().UtcDateTime);
        if (!isOnline || await GetLocation() is not { } location) return new ServerTimeOutBound(false, DateTime.MinValue);
        LastTimeUpdateTime = TimeService.CurrentTime;
        return new ServerTimeOutBound(true, TimeConstant.TimeBase.AddMilliseconds(location.CurrentTimeInMillisecond));
    }

    async Task<LocationInbound?> GetLocation()
    {
        // Set before the first await, so a caller that checks IsReachable meanwhile is turned
        // away.
        CanUpdateTime = false;
        try
        {
            using var response = await Http.SendAsync(CreateRequest(Host.Settings.TimeServer));
            string body = await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
            LogHelper.Log($"[SERVER INFO SYNC] response={body}");
            // An answer without the time leaves it at 0, which is 1970 and is rejected below.
            var location = JsonSerializer.Deserialize<LocationInbound>(body, s_anyCase);
            // An impossible time would upset every day and countdown of the game.
            if (location == null || TimeConstant.TimeBase.AddMilliseconds(location.CurrentTimeInMillisecond).Year is < 2020 or > 2200)
                throw new InvalidDataException("The answer holds no plausible time.");
            _failures = 0;
            return location;
        }
        catch (Exception error)
        {
            LogHelper.LogError($"[SERVER INFO SYNC] The time server gave no time, so the clock is not corrected now: {error.Message}");
            _failures++;
            _failedAt = Host.Clock.GetTimestamp();
            return null;
        }
        finally
        {
            CanUpdateTime = true;
        }
    }

    static HttpRequestMessage CreateRequest(ApiUtilsConfig server)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, $"http://{server.apiHost}:{server.apiPort}/{Route}");
        long createdTime = Host.Clock.GetUtcNow().ToUnixTimeSeconds();
        // The version is added to the seconds as a number, before the key is appended as text:
        // 1000 and 3 give "1003" and then the key.
        string signed = (createdTime + server.apiVersion).ToString(CultureInfo.InvariantCulture) + server.apiSecretKey;
        request.Headers.Add("api_version", server.apiVersion.ToString(CultureInfo.InvariantCulture));
        request.Headers.Add("created_time", createdTime.ToString(CultureInfo.InvariantCulture));
        request.Headers.Add("hash", Singleton.Of<HashService>().Hash(signed));
        return request;
    }

    sealed class LocationInbound
    {
        public long CurrentTimeInMillisecond { get; set; }
    }
}

public readonly record struct ServerTimeOutBound(bool succeed, DateTime serverTime);
