/*
 * Plays a splash or clean effect with its sound at the claws when such an event comes, and
 * restarts the drips every half second of game time while the field's Slow is above zero.
 */
namespace Miner;

/// <summary>The hook goes through a puddle. Rope and hook are green and drip until they are clean again.</summary>
public sealed class PuddleSticks : MineMoment
{
    const float Drips = 0.5f;

    readonly EffectImage _drips = new EffectImage { IsInGameTime = true }.Anchored(0, 0, 0, 0);
    float _next;

    public PuddleSticks() => Add(_drips);

    protected override void Follow(MineEvent what)
    {
        if (what.Type is not (MineEventType.splashed or MineEventType.cleaned)) return;
        bool isClean = what.Type == MineEventType.cleaned;
        ShowEffect(isClean ? "mine-clean" : "mine-splash", ManagerModeMine.Field!.Claws);
        AudioUtil.PlaySfx(isClean ? "pickup_gold" : "mine_splash");
    }

    protected override void OnUpdate(float seconds)
    {
        if (ManagerModeMine.Field is not { Slow: > 0 } field) return;
        _drips.AnchoredPosition = PlaceOf(Screen.Ground.Hook.ClawsOf(field)) - new Vector2(0, Screen.Ground.Hook.Load?.Depth ?? 0);
        // Adding the interval, not setting it, keeps the overshoot: at -0.02 the next wait is
        // 0.48.
        if ((_next -= seconds) > 0) return;
        _next += Drips;
        _drips.Effect.Start("mine-drips");
    }
}
