namespace Miner;

/// <summary>A caught slime stretches and apologises. Two small ones drop off, bounce, and apologise too.</summary>
public sealed class SlimeIsSorry : MineMoment
{
    const float Stretching = 0.45f, Dropping = 0.45f, From = 70, Says = 0.6f;
    /// <summary>Cells that a small slime's speech bubble needs beside it.</summary>
    const float Aside = 4.5f;

    static readonly Vector2 s_long = new(0.84f, 1.3f), s_flat = new(1.3f, 0.6f), s_mouth = new(1.1f, -1.1f), s_smallMouth = new(0.4f, -0.6f);

    protected override void Follow(MineEvent what)
    {
        if (what is not { Type: MineEventType.caught, Thing: { Kind.Obstacle: ObstacleType.slime or ObstacleType.slime_child } slime }) return;
        Stretch(slime);
        if (slime.Kind.Obstacle == ObstacleType.slime) Drop();
    }

    void Stretch(MineThing slime)
    {
        bool isSmall = slime.Kind.Obstacle == ObstacleType.slime_child;
        Say(GetLocalizedString("mine_sorry"), slime.Place, s_mouth, Dropping);
        AudioUtil.PlaySfx(isSmall ? "mine_slime_small" : "mine_slime");
        var view = Screen.Ground.Find(slime);
        Tween.Run(this, "stretches", Stretching, t => view.Stretch = Vector2.Lerp(s_long, Vector2.One, t), Ease.BackOut);
    }

    /// <summary>Drops the two small slimes, which are the last in the level's list of things.</summary>
    void Drop()
    {
        float width = PlayerService.MinerService.Run.Ground.Width;
        var children = ManagerModeMine.Field!.Things.TakeLast(2).ToArray();
        MineThingView[] views = [.. children.Select(Screen.Ground.Find)];
        Tween.Run(this, "drops", Dropping, t =>
        {
            float up = From * (1 - Ease.BounceOut.At(t)), flat = Math.Max(0, 1 - up / 12) * (1 - t);
            foreach (var view in views) (view.Shift, view.Stretch) = (new Vector2(0, up), Vector2.Lerp(Vector2.One, s_flat, flat));
        }, Ease.Linear).Then(() =>
        {
            // There is no room for speech bubbles between the two slimes.
            if (children[0].Place.X > Aside) Say(GetLocalizedString("mine_sorry"), children[0].Place, s_smallMouth with { X = -s_smallMouth.X }, Says);
            if (children[1].Place.X < width - Aside) Say(GetLocalizedString("mine_sorry"), children[1].Place, s_smallMouth, Says);
            AudioUtil.PlaySfx("mine_slime_small");
        });
    }
}
