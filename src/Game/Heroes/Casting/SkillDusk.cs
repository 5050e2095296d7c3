namespace Skills;

/// <summary>Darkens the land behind the fighters for a moment and lets the hero's lantern flare: something is about to happen.</summary>
public sealed class SkillDusk : Drawable, IFindable
{
    const float Length = 0.5f, Rise = 0.06f, Fading = 0.2f, Darkness = 0.4f;

    float _left;

    protected override void OnCreated() => Layer = DrawOrder.Land + 1;

    public void Fall(IAgent hero)
    {
        // A second skill goes on from the darkness of the first.
        _left = _left > 0 ? Math.Max(_left, Length - Rise) : Length;
        hero.SkeletonAnim.Glow();
    }

    protected override void OnUpdate(float seconds) => _left = Math.Max(0, _left - seconds);

    protected override void OnDraw(Painter painter)
    {
        if (_left <= 0) return;
        var ink = Palette.Ink.Fade(Darkness * Math.Min(Math.Min(1, (Length - _left) / Rise), _left / Fading));
        painter.DrawQuad(System.Numerics.Matrix3x2.Identity, ManagerModeBase.Camera2D.Seen, ink, ink, ink, ink);
    }
}
