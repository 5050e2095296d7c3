using Campaign;

namespace UI;

/// <summary>
/// Pays the gold of the campaign's battle. A fallen enemy leaves a few coins, and each pays its share when it has flown to the gold counter. This
/// view must be open before the first enemy falls.
/// </summary>
public sealed class UIActivityGoldDrop : Activity
{
    const int Fewest = 2, Most = 4;
    const float ShortestHop = 0.45f, LongestHop = 0.75f;
    const float CoinWidth = 58, BossCoinWidth = 84, Apart = 0.9f;
    /// <summary>A point on the road where coins lie, just above its lower edge.</summary>
    static readonly SeenPlace s_road = new(new Vector2(0, 0.05f));

    readonly EffectImage _sparks;

    public UIActivityGoldDrop()
    {
        TakesTouches = false;
        _sparks = Add(new EffectImage().Anchored(0, 0, 10, 10));
    }

    public override Task Initialize(object?[] args)
    {
        this.Sub<GoldDropMessage>(MessageId.campaign_gold_drop, Drop);
        this.Sub<bool>(MessageId.on_in_main_menu, _ => IsShown = !UIService.IsBattleHidden);
        return Task.CompletedTask;
    }

    void Drop(GoldDropMessage drop)
    {
        var battle = Scene.Find<BattleWindow>(alsoInactive: true);
        var start = battle?.FromWorld(drop.startPos) ?? Vector2.Zero;
        float ground = battle?.FromWorld(s_road).Y ?? 0;
        float width = PlayerService.CampaignService.CurrentWave == CampaignConstant.WAVE_BOSS ? BossCoinWidth : CoinWidth;
        Span<float> hops = stackalloc float[Chance.Next(Fewest, Most + 1)];
        foreach (ref float hop in hops) hop = Chance.Range(ShortestHop, LongestHop);
        // The coins land, and later leave, from left to right.
        hops.Sort();
        var (part, step) = (drop.goldEarn / hops.Length, width * Apart);
        float first = Math.Clamp(start.X - step * (hops.Length - 1) / 2, width, Size.X - step * hops.Length);
        for (int i = 0; i < hops.Length; i++) Throw(start, new Vector2(first + i * step, ground - i % 2 * width / 6), hops[i], width, part);
    }

    void Throw(Vector2 start, Vector2 rest, float hopTime, float width, BigNumber part)
    {
        if (PoolUtil.Rent(GameplayConstant.GOLD_DROP) is not { } coin) return;
        coin.SetParent(Object);
        var fly = coin.Get<GoldDropFly>()!;
        fly.Width = width;
        fly.InitData(start, rest, GoldCounter, hopTime, landed =>
        {
            landed.Release();
            PlayerService.MoneyService.AddGold(part);
            AudioUtil.PlaySfx(AudioClipName.pickup_gold);
            ShowLanding();
        });
    }

    void ShowLanding()
    {
        if (Scene.Find<MainCurrencyUI>()?.GoldIcon is not { } purse) return;
        purse.Punch(0.15f);
        _sparks.AnchoredPosition = purse.CanvasRect.Center;
        _sparks.Effect.Start("coin-lands");
    }

    static Vector2 GoldCounter => Scene.Find<MainCurrencyUI>(alsoInactive: true)?.GoldIcon.CanvasRect.Center ?? Vector2.Zero;
}
