namespace UI;

/// <summary>A coin that hops out of an enemy onto the road, and then flies to the player's purse.</summary>
public sealed class GoldDropFly : LightFly
{
    const float Rest = 0.25f, Flight = 0.45f, Bounce = 0.72f;
    const float ThrowHeight = 170, BounceHeight = 40;
    static readonly Sprite[] s_turning = [Art.Sprite("fx/coin"), Art.Sprite("fx/coin-turn"), Art.Sprite("fx/coin-edge"), Art.Sprite("fx/coin-turn")];

    /// <summary>Offset from the upper middle of the window to the point towards which the coin's flight bends.</summary>
    static readonly Vector2 s_bend = new(-120, -380);

    float _turned;

    protected override void OnCreated() => this.Sub<GameplayMode>(MessageId.on_enter_game_mode, mode =>
    {
        if (mode == GameplayMode.mine) Release();
    });

    public float Width { get; set; }

    /// <summary>
    /// Throws the coin from <paramref name="start"/> onto the ground at <paramref name="firstTarget"/>. From there it flies to
    /// <paramref name="targetPosition"/>.
    /// </summary>
    /// <param name="hopTime">Seconds until the coin lies on the ground.</param>
    public void InitData(Vector2 start, Vector2 firstTarget, Vector2 targetPosition, float hopTime, Action<GoldDropFly> onFinishFly)
    {
        Place = start;
        Land();
        Object.Active = true;
        Tween.Run(this, "fly", hopTime, t =>
        {
            float height = t < Bounce ? Arc(t / Bounce) * ThrowHeight : Arc((t - Bounce) / (1 - Bounce)) * BounceHeight;
            Place = Vector2.Lerp(start, firstTarget, t) + new Vector2(0, height);
            _turned = t * 12;
        }, Ease.Linear).Then(() =>
        {
            Leave(new Vector2(Size.X / 2, Size.Y) + s_bend);
            Tween.Run(this, "fly", Flight, t =>
            {
                Fly(t, targetPosition);
                _turned = t * 6;
            }, Ease.QuadIn, delay: Rest).Then(() => onFinishFly(this));
        });
    }

    public void Release()
    {
        Tween.Kill(this);
        PoolUtil.ReturnGO(Object);
    }

    static float Arc(float t) => 4 * t * (1 - t);

    protected override void OnDraw(Painter painter, float alpha)
    {
        base.OnDraw(painter, alpha);
        painter.Draw(s_turning[(int)_turned % s_turning.Length], Place, Width, Color.White.Fade(alpha));
    }
}
