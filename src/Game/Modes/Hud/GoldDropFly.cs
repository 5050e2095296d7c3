namespace UI;

/// <summary>A coin that is thrown up, bounces where it falls, and then flies to the player's purse.</summary>
public sealed class GoldDropFly : Widget
{
    const float Rest = 0.25f, Flight = 0.45f, Bounce = 0.72f;
    const float ThrowHeight = 170, BounceHeight = 40;
    const float Diameter = 56;
    static readonly Vector2 s_startScale = new(0.8f);
    static readonly Sprite[] s_turning = [Art.Sprite("fx/coin"), Art.Sprite("fx/coin-turn"), Art.Sprite("fx/coin-edge"), Art.Sprite("fx/coin-turn")];

    readonly Image _coin;

    public GoldDropFly()
    {
        TakesTouches = false;
        this.Anchored(0, 0, Diameter, Diameter);
        _coin = Add(new Image(s_turning[0]) { KeepShape = true }.Fill());
    }

    protected override void OnCreated() => this.Sub<GameplayMode>(MessageId.on_enter_game_mode, mode =>
    {
        if (mode == GameplayMode.mine) Release();
    });

    /// <summary>From where it stands to the first target on the ground and on to the last; then the callback runs.</summary>
    public void InitData(Vector2 firstTarget, Vector2 targetPosition, Action<GoldDropFly> onFinishFly)
    {
        var start = AnchoredPosition;
        Object.Scale = s_startScale;
        Object.Active = true;
        Tween.Run(this, "fly", Chance.Range(0.45f, 0.75f), t =>
        {
            var height = t < Bounce ? Arc(t / Bounce) * ThrowHeight : Arc((t - Bounce) / (1 - Bounce)) * BounceHeight;
            AnchoredPosition = Vector2.Lerp(start, firstTarget, t) + new Vector2(0, height);
            Turn(t * 12);
        }, Ease.Linear).Then(() => Tween.Run(this, "fly", Flight, t =>
        {
            AnchoredPosition = Vector2.Lerp(firstTarget, targetPosition, t);
            Object.Scale = Vector2.Lerp(s_startScale, Vector2.One, t);
            Turn(t * 6);
        }, Ease.QuadIn, delay: Rest).Then(() => onFinishFly(this)));
    }

    public void Release()
    {
        Tween.Kill(this);
        PoolUtil.ReturnGO(Object);
    }

    static float Arc(float t) => 4 * t * (1 - t);

    void Turn(float quarters) => _coin.Sprite = s_turning[(int)quarters % s_turning.Length];
}
