namespace Shop;

/// <summary>Surprise packs. Each appears once, after some hours of play, and stays for a limited time of play.</summary>
public sealed class SurprisePacks : IUpdateRealTime
{
    readonly TimeSpan _stay;
    PackType _here;

    internal SurprisePacks(TimeSpan stay)
    {
        _stay = stay;
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    /// <summary>Time of play for which a surprise pack is still on sale. Null for other packs.</summary>
    public TimeSpan? LeftOf(PackType pack)
    {
        if (StartOf(pack) is not { } start) return null;
        var left = TimeSpan.FromSeconds(start - PlayerService.PlayerAuthService.GetPlayerOnlineTime()) + _stay;
        return left <= _stay && left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Seconds of play after which a surprise pack appears. Null for other packs.</summary>
    public static float? StartOf(PackType pack) => pack switch
    {
        PackType.surprise_gift_1 => ShopConstant.SURPRISE_GIFT_1_START_TIME,
        PackType.surprise_gift_2 => ShopConstant.SURPRISE_GIFT_2_START_TIME,
        PackType.surprise_gift_3 => ShopConstant.SURPRISE_GIFT_3_START_TIME,
        _ => null,
    };

    void IUpdateRealTime.UpdateRealTime(float deltaTime)
    {
        var here = PackType.none;
        for (var pack = PackType.surprise_gift_1; pack <= PackType.surprise_gift_3; pack++)
            if (LeftOf(pack) > TimeSpan.Zero) here = pack;
        if (here == _here) return;
        _here = here;
        this.Pub(here == PackType.none ? MessageId.end_surprise_gift : MessageId.active_surprise_pack);
    }
}
