namespace Orchards;

/// <summary>A fruit on the tree. It glows while it is ripe, and leaves a small light when it is picked.</summary>
public sealed class OrchardFruit : Button
{
    public const float Width = 158, Height = 193;
    /// <summary>End of the stalk in the fruit's drawing.</summary>
    const float StalkX = 79, StalkY = 31;
    const float Breath = 2, Falling = 0.9f;

    readonly Image _glow, _light, _picture;
    float _ripeness;
    Tween? _fall;

    /// <summary>Hangs the fruit by its stalk from a point, measured from the parent's upper left corner.</summary>
    public OrchardFruit(Sprite picture, float x, float y)
    {
        Pivot = new Vector2(StalkX / Width, 1 - StalkY / Height);
        this.At(x - StalkX, y - StalkY, Width, Height);
        _glow = Add(Pieces.Glow(Width / 2, Height * 0.58f, 330, Palette.Lamplight));
        _light = Add(Pieces.Glow(StalkX, StalkY + 60, 90, Palette.Lamplight));
        _light.Add(new Image("fx/mote").Anchored(0.5f, 0.5f, 26, 26));
        _picture = Add(new Image(picture).Fill());
        Object.Add(new Swing());
        Show(isPicked: false, isRipe: true);
    }

    public bool IsFalling => _fall is { IsRunning: true };

    public void Show(bool isPicked, bool isRipe)
    {
        if (IsFalling) return;
        (_picture.Visible, _light.Visible, Interactable) = (!isPicked, isPicked, !isPicked);
        _ripeness = isRipe && !isPicked ? 1 : 0;
        _glow.Alpha = _ripeness;
    }

    /// <summary>Lets the fruit fall. Until it has landed, <see cref="Show"/> changes nothing.</summary>
    /// <param name="ground">Distance down to the ground.</param>
    public Tween Fall(float ground)
    {
        var rest = _picture.AnchoredPosition;
        Interactable = false;
        _fall = Tween.Run(_picture, "fall", Falling, t => _picture.AnchoredPosition = rest - new Vector2(0, ground * t), Ease.BounceOut,
            realTime: true);
        return _fall.Then(() => _picture.AnchoredPosition = rest);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_ripeness == 0) return;
        float breath = 0.5f + 0.5f * (float)Math.Sin(Loop.RealTime * Math.Tau / Breath);
        _glow.Alpha = 0.55f + 0.45f * breath;
        _picture.Object.Scale = new Vector2(1 + 0.04f * breath);
    }
}
