namespace Dungeons;

/// <summary>Shows a ring that rises out of the fire and swings when a floor is won.</summary>
public sealed class RingRises : Drawable
{
    const float Width = 210, Rising = 0.5f, Low = 1.1f, Swing = 8, Beat = 1.2f, GlowWidth = 620;
    /// <summary>World units from the middle of the picture to the ring, on the side that the hero faces, and from the road up to it.</summary>
    static readonly Vector2 s_place = new(1.3f, 2.4f);
    static readonly Sprite s_ring = Art.Sprite("icons/ring"), s_glow = Art.Sprite("fx/glow");
    static readonly Color s_fire = Color.Parse("#FFB25E");

    ManagerModeDungeon _battle = null!;
    float? _time;

    protected override void OnCreated()
    {
        Layer = DrawOrder.Land;
        Order = 1;
        _battle = Get<ManagerModeDungeon>()!;
        this.Sub(MessageId.dungeon_ring_start_wave, () => _time = null);
        this.Sub(MessageId.dungeon_ring_win, () => _time = 0);
    }

    protected override void OnUpdate(float seconds) => _time += seconds;

    protected override void OnDraw(Painter painter)
    {
        if (_time is not { } time || _battle.Player is not { SkeletonAnim: var hero }) return;
        float part = Ease.BackOut.At(Math.Min(1, time / Rising));
        var place = SeenPlace.InView(s_place.X * hero.Facing, s_place.Y - Low * (1 - part));
        Moment.DrawSprite(painter, s_glow, place, GlowWidth * part, s_fire);
        Moment.DrawSprite(painter, s_ring, place, Width, Color.White, Swing * MathF.Sin(time * MathF.Tau / Beat));
    }
}
