namespace Outside;

/// <summary>Stands in for an advertising network, with short placeholders.</summary>
/// <param name="showPlaceholder">Shows the placeholder of a placement for the given time. Returns false if the player closes it early.</param>
public sealed class LocalAds(IDevice device, Func<string, TimeSpan, Task<bool>> showPlaceholder) : IAds
{
    static readonly TimeSpan s_length = TimeSpan.FromSeconds(3);

    public Task<bool> Load() => Task.FromResult(device.IsOnline);

    public async Task<AdAnswer> Show(string placement)
    {
        if (!device.IsOnline)
            return AdAnswer.Failed;
        return await showPlaceholder(placement, s_length) ? AdAnswer.Watched : AdAnswer.Left;
    }
}
