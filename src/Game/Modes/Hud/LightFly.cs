namespace UI;

/// <summary>A light that flies across the window in a curve, with a few dots of light behind it. Positions are in canvas units.</summary>
public abstract class LightFly : Widget
{
    const int Dots = 4;
    /// <summary>Distance between two dots, as a share of the whole flight.</summary>
    const float Between = 0.07f;
    const float DotSize = 76, DotAlpha = 0.8f;
    static readonly Sprite s_dot = Art.Sprite("fx/glow");
    static readonly Color s_light = Color.Parse("#FFC860");

    Vector2 _from, _bend, _to;
    /// <summary>Share of the way that the light has flown; 0 before it leaves.</summary>
    float _part;

    protected LightFly()
    {
        IsInGameTime = true;
        TakesTouches = false;
        this.Fill();
    }

    protected Vector2 Place { get; set; }

    protected void Leave(Vector2 bend) => (_from, _bend, _part) = (Place, bend, 0);

    /// <param name="to">Current position of the target, which may move during the flight.</param>
    protected void Fly(float part, Vector2 to)
    {
        (_part, _to) = (part, to);
        Place = At(part);
    }

    protected void Land() => _part = 0;

    Vector2 At(float part) => Vector2.Lerp(Vector2.Lerp(_from, _bend, part), Vector2.Lerp(_bend, _to, part), part);

    protected override void OnDraw(Painter painter, float alpha)
    {
        for (int i = Dots; i > 0; i--)
        {
            if (_part <= i * Between) continue;
            float left = 1 - 0.15f * i;
            painter.Draw(s_dot, At(_part - i * Between), DotSize * left, s_light.Fade(alpha * DotAlpha * left));
        }
    }
}
