namespace Modes;

/// <summary>Two banks of cloud that sweep over the battle and hide it for a moment.</summary>
public sealed class CloudTransitionEffect : Widget, IFindable
{
    /// <summary>Seconds that the clouds' tween takes, and seconds until they hide the battle.</summary>
    public const float transitionTime = 1.5f, ClosingTime = transitionTime * Closed;

    /// <summary>Canvas units by which each cloud is wider than the window, and distance from the window at which it starts.</summary>
    const float Wider = 500, Beyond = 60;
    /// <summary>Share of <see cref="transitionTime"/> after which the clouds have closed, and factor by which they open faster.</summary>
    const float Closed = 0.25f, Haste = 1.8f;
    static readonly Color s_warm = Color.Parse("#FFF0EC");

    readonly Image _cloudLeft, _cloudRight;

    public CloudTransitionEffect()
    {
        Clips = true;
        TakesTouches = false;
        _cloudLeft = Add(Cloud());
        _cloudRight = Add(Cloud());
        _cloudRight.FlipX = true;
    }

    static Image Cloud()
    {
        var sprite = Art.Sprite("fx/cloud-bank");
        return new Image(sprite) { Visible = false, Tint = s_warm }.Anchored(0.5f, 0.5f, sprite.Size.X, sprite.Size.Y);
    }

    public void Transition()
    {
        _cloudLeft.SizeDelta = _cloudRight.SizeDelta = new Vector2(Size.X + Wider, _cloudLeft.SizeDelta.Y);
        // Each cloud moves from just outside one edge to just outside the other.
        float way = (Size.X + _cloudLeft.SizeDelta.X) / 2 + Beyond;
        _cloudLeft.Visible = _cloudRight.Visible = true;
        _cloudLeft.Tint = _cloudRight.Tint = s_warm;
        // The scene behind the clouds changes in game time. If that runs faster, the clouds have to close faster too.
        float speed = Math.Max(1, Loop.TimeScale);
        Tween.Run(this, "clouds", transitionTime, t =>
        {
            float passed = t * speed < Closed ? t * speed : Math.Min(1, Closed + (t - Closed / speed) * Haste);
            _cloudLeft.AnchoredPosition = new Vector2(way * (2 * passed - 1), 0);
            _cloudRight.AnchoredPosition = -_cloudLeft.AnchoredPosition;
        }, Ease.Linear, realTime: true).Then(() => _cloudLeft.Visible = _cloudRight.Visible = false);
    }

    /// <summary>Tints the closed clouds, before they open.</summary>
    public void Shade(Color shade) =>
        Tween.Run(this, "shade", 0.1f, t => _cloudLeft.Tint = _cloudRight.Tint = Color.Lerp(s_warm, shade, t), realTime: true);
}
