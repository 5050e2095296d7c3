using Campaign;

namespace UI;

/// <summary>
/// Pays the gold of the campaign's battle: it lies where an enemy fell, as a few coins, and each is worth its share when it has flown to
/// the gold counter. This view has to be there before the first enemy falls.
/// </summary>
public sealed class UIActivityGoldDrop : Activity
{
    static readonly SeenPlace s_road = new(new Vector2(0, -0.1f));
    /// <summary>How far from the enemy a coin comes to rest, in canvas units.</summary>
    static readonly Vector2 s_spread = new(22, 6);

    float _ground;

    public UIActivityGoldDrop() => TakesTouches = false;

    public override Task Initialize(object?[] args)
    {
        this.Sub<GoldDropMessage>(MessageId.campaign_gold_drop, Drop);
        this.Sub<bool>(MessageId.on_in_main_menu, _ => IsShown = !UIService.IsInRoom);
        return Task.CompletedTask;
    }

    void Drop(GoldDropMessage drop)
    {
        var battle = Scene.Find<BattleWindow>(alsoInactive: true);
        var start = battle?.FromWorld(drop.startPos) ?? Vector2.Zero;
        _ground = battle?.FromWorld(s_road).Y ?? 0;
        var count = Chance.Next(2, 5);
        var part = drop.goldEarn / count;
        for (var i = 0; i < count; i++) Throw(start, part);
    }

    void Throw(Vector2 start, BigNumber part)
    {
        if (PoolUtil.Rent(GameplayConstant.GOLD_DROP) is not { } coin) return;
        coin.SetParent(Object);
        var fly = coin.Get<GoldDropFly>()!;
        fly.AnchoredPosition = start;
        var rest = new Vector2(start.X, _ground) + s_spread * new Vector2(Chance.Next(-5, 5), Chance.Next(-5, 5));
        fly.InitData(rest, GoldCounter, landed =>
        {
            landed.Release();
            PlayerService.MoneyService.AddGold(part);
            AudioUtil.PlaySfx(AudioClipName.pickup_gold);
            Scene.Find<MainCurrencyUI>()?.GoldIcon.Punch(0.15f);
        });
    }

    static Vector2 GoldCounter => Scene.Find<MainCurrencyUI>(alsoInactive: true)?.GoldIcon.CanvasRect.Center ?? Vector2.Zero;
}
