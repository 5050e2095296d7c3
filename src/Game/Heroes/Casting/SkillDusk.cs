namespace Skills;

/// <summary>Colours that darken the picture, from its upper edge to its lower one.</summary>
public readonly record struct Night(Color Above, Color Below)
{
    public static readonly Night Ink = new(Palette.Ink.Fade(0.46f), Palette.Ink.Fade(0.34f));
}

/// <summary>Darkens the land behind the fighters, to draw attention to a skill.</summary>
public sealed class SkillDusk : Drawable, IFindable
{
    const float Length = 0.5f, Rise = 0.06f, Fading = 0.2f, Darkness = 0.4f;
    const float Nightfall = 0.3f;

    float _left, _fallen;
    Night _night;
    bool _isKept;

    protected override void OnCreated() => Layer = DrawOrder.Dusk;

    public void DarkenBriefly(IAgent hero)
    {
        // A second skill prolongs the darkness of the first instead of fading in again.
        _left = _left > 0 ? Math.Max(_left, Length - Rise) : Length;
        hero.SkeletonAnim.Glow();
    }

    /// <summary>Lets night fall. It stays as long as this method is called in each frame.</summary>
    public void KeepNight(in Night night) => (_night, _isKept) = (night, true);

    protected override void OnUpdate(float seconds)
    {
        _left = Math.Max(0, _left - seconds);
        _fallen = Math.Clamp(_fallen + (_isKept ? seconds : -seconds) / Nightfall, 0, 1);
        _isKept = false;
    }

    protected override void OnDraw(Painter painter)
    {
        float dusk = _left <= 0 ? 0 : Math.Min(Math.Min(1, (Length - _left) / Rise), _left / Fading);
        // The dusk of the cast fades out as the night falls.
        Darken(painter, new Night(Palette.Ink.Fade(Darkness), Palette.Ink.Fade(Darkness)), dusk * (1 - _fallen));
        Darken(painter, _night, _fallen);
    }

    static void Darken(Painter painter, in Night night, float part)
    {
        if (part <= 0) return;
        var (above, below) = (night.Above.Fade(part), night.Below.Fade(part));
        painter.DrawQuad(System.Numerics.Matrix3x2.Identity, ManagerModeBase.Camera2D.Seen, above, above, below, below);
    }
}
