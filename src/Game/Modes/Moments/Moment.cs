using Campaign;

namespace Modes;

/// <summary>A short animated scene in the campaign's battle. It never changes the fight, and ends when the player leaves the battle.</summary>
public abstract class Moment : Drawable
{
    static readonly Sprite s_mote = Art.Sprite("fx/mote");

    float _before;

    protected ManagerModeCampaign Road { get; private set; } = null!;
    protected RoadLamps Lamps { get; private set; } = null!;
    protected static LandLight Light => ManagerModeBase.Light;
    /// <summary>Seconds since the moment began.</summary>
    protected float Time { get; private set; }
    /// <summary>Seconds since the last frame.</summary>
    protected float Step { get; private set; }
    protected bool IsOn { get; private set; }
    /// <summary>Whether nothing may open by itself during this moment.</summary>
    protected virtual bool WantsQuiet => false;

    protected override void OnCreated()
    {
        Layer = DrawOrder.Fighters;
        Road = Get<ManagerModeCampaign>()!;
        Lamps = Get<RoadLamps>()!;
    }

    protected void Begin()
    {
        (Time, _before, IsOn) = (0, 0, true);
        if (WantsQuiet) UIService.Showing.Add(this);
    }

    protected void End()
    {
        if (!IsOn) return;
        IsOn = false;
        UIService.Showing.Remove(this);
        Clean();
    }

    /// <summary>Undoes the moment's changes to how the battle is drawn.</summary>
    protected virtual void Clean() { }

    protected sealed override void OnDisabled()
    {
        End();
        base.OnDisabled();
    }

    protected sealed override void OnUpdate(float seconds)
    {
        if (!IsOn) return;
        (_before, Time, Step) = (Time, Time + seconds, seconds);
        Play();
    }

    protected sealed override void OnDraw(Painter painter)
    {
        if (IsOn) Show(painter);
    }

    /// <summary>Advances the moment by one frame.</summary>
    protected abstract void Play();

    protected virtual void Show(Painter painter) { }

    /// <summary>True in the one frame in which this time is reached.</summary>
    protected bool IsReached(float time) => _before <= time && time < Time;

    /// <summary>Share of the time from <paramref name="from"/> to <paramref name="to"/> that has passed, 0 to 1.</summary>
    protected float ProgressBetween(float from, float to) => Math.Clamp((Time - from) / (to - from), 0, 1);

    /// <summary>Shows an effect from effects.json, unscaled.</summary>
    protected static void ShowEffect(string recipe, SeenPlace place) => FxAttack.Show("fx_" + recipe, place);

    /// <summary>Draws a light on its way from one place to another.</summary>
    /// <param name="width">In drawing units, like <paramref name="height"/>.</param>
    protected static void DrawMote(Painter painter, SeenPlace from, SeenPlace to, float part, float width, float height)
    {
        if (part is <= 0 or >= 1) return;
        DrawSprite(painter, s_mote, PlaceOnArc(from, to, part, height), width, Color.White);
    }

    /// <param name="height">Height of the arc above the straight line, in drawing units.</param>
    public static SeenPlace PlaceOnArc(SeenPlace from, SeenPlace to, float part, float height) =>
        from + (to - from) * part + new Vector2(0, 4 * part * (1 - part) * height * BattleScale.Unit);

    /// <param name="width">In drawing units.</param>
    /// <param name="flat">Factor for the height, to flatten the sprite.</param>
    public static void DrawSprite(
        Painter painter, Sprite sprite, SeenPlace middle, float width, Color tint, float degrees = 0, float flat = 1)
    {
        var size = new Vector2(width, width * sprite.Size.Y / sprite.Size.X * flat) * BattleScale.Unit;
        var place = Matrix3x2.CreateRotation(degrees * MathF.PI / 180) * Matrix3x2.CreateTranslation(middle.Point);
        painter.Draw(sprite, place, new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y), tint);
    }
}
