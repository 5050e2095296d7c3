namespace Miner;

/// <summary>Ice around a thing: the first hit of the hook cracks the ice, the second one bursts it.</summary>
public sealed class IceHoldsSomething : MineMoment
{
    const float Shaking = 0.3f, Shakes = 3, Far = 9;

    protected override void Follow(MineEvent what)
    {
        if (what is { Type: MineEventType.cracked, Thing: { } ice })
        {
            ShowEffect("mine-knock", ManagerModeMine.Field!.Claws);
            AudioUtil.PlaySfx("hit_enemy");
            var shaking = Screen.Ground.Find(ice);
            Tween.Run(this, "shakes", Shaking, t => shaking.Shift = new Vector2(Far * (1 - t) * MathF.Sin(t * Shakes * MathF.Tau), 0), Ease.Linear);
        }
        else if (what is { Type: MineEventType.burst, Thing: { } burst })
        {
            ShowEffect("mine-ice-bursts", burst.Place);
            AudioUtil.PlaySfx("tower_find");
        }
    }
}
