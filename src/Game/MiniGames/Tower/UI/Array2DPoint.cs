namespace MiniGame;

/// <summary>A square of the tower: dust and cobwebs, until it is lit and shows its reward.</summary>
public sealed class Array2DPoint : Button, IPriced
{
    public const float Side = 152;
    const float Turning = 0.34f, Dusting = 0.2f, Jumping = 0.4f, Jump = 30;

    readonly GameplayMinigameUI _floor;
    readonly Image _bricks, _dust;
    readonly Image _glow = new Image("fx/glow") { Tint = Palette.Accent.Fade(0.75f) }.Fill(-14, -14, -14, -14);
    readonly Image _rewardUI = new Image { KeepShape = true }.Fill(30, 24, 30, 32);
    readonly Label _amount = Pieces.Text(Styles.OnBattle with { Size = 30 }, align: Align.Right).Anchored(0.5f, 0, Side - 20, 40, 0, 24);
    readonly Image _highlightImage = new Image("ui/cell-select") { Visible = false }.Fill(-4, -4, -4, -4);
    readonly EffectImage _burst = new EffectImage().Fill();
    readonly Vector2 _rest;

    public Array2DPoint(GameplayMinigameUI floor, Array2DIndex at)
    {
        (_floor, Index) = (floor, at);
        this.Named($"{at}").Sized(Side, Side);
        _bricks = Add(new Image($"tower/floor-{Shade}").Fill());
        _dust = new Image().Fill();
        AddAll(_glow, _rewardUI, _amount, _dust, _highlightImage, _burst);
        _rest = _rewardUI.AnchoredPosition;
    }

    public Array2DIndex Index { get; }
    public bool IsOpened { get; private set; }
    public override Stake Stake => IsOpened ? Stake.None : Stake.Much;
    public bool IsPayable => MiniGameService.PriceOf(_floor.Tool).CanPay;
    /// <summary>The reward under this square, visible or not.</summary>
    public ResourceItem? Reward { get; private set; }

    /// <summary>Carries whether the square is now pressed.</summary>
    public event Action<bool>? Touched;

    /// <summary>The shades alternate as on a chessboard.</summary>
    string Shade => (Index.row + Index.col) % 2 == 0 ? "a" : "b";

    public override void ShowNotReady(bool isNotReady) => Alpha = isNotReady ? BaseButtonUI.NotReadyAlpha : 1;

    /// <summary>Includes half of each gap, so that no tap falls between two squares.</summary>
    protected override bool Covers(Vector2 point) => CanvasRect.Inflate(GameplayMinigameUI.Gap / 2, GameplayMinigameUI.Gap / 2).Contains(point);

    protected override void OnStateChanged() => Touched?.Invoke(IsPressed);

    public void RefreshData(PlayerMiniGameWeb web, MiniGameRoomType room)
    {
        // Each square keeps its own cobwebs.
        int cobweb = 1 + (Index.row * 5 + Index.col * 7 + Index.row * Index.col) % 3;
        _dust.Sprite = Art.Sprite($"tower/dark-{cobweb}{Shade}{(room == MiniGameRoomType.normal ? "" : $"-{room}")}");
        Reward = web is { HasReward: true, Reward.ResourceId: >= 0 } ? web.Reward : null;
        _rewardUI.Sprite = Reward == null ? null : LoadSpriteService.LoadIcon(Reward.ResourceType, Reward.ResourceId);
        _amount.Text = Reward is { Count: > 1 } ? $"{MiniGameService.GetAmount(Reward).GetValueInInteger()}" : "";
        // Animations of the previous floor may still be running.
        Tween.Kill(this, "wait");
        Tween.Kill(_dust);
        Tween.Kill(_rewardUI);
        (IsOpened, _dust.Alpha, _rewardUI.AnchoredPosition) = (web.IsOpened, web.IsOpened ? 0 : 1, _rest);
        ShowReward();
    }

    void ShowReward() => _rewardUI.Visible = _amount.Visible = _glow.Visible = IsOpened && Reward != null;

    /// <summary>Lights the square and shows its reward.</summary>
    /// <param name="delay">Seconds until the light reaches the square.</param>
    /// <param name="keeper">The widget to which the reward flies.</param>
    public void Open(float delay, Widget? keeper)
    {
        IsOpened = true;
        this.After("wait", delay, () =>
        {
            _burst.Effect.Start("tower-dust");
            ShowReward();
            if (Reward != null) JumpTo(keeper);
            Tween.Run(_bricks, "warm", 3 * Dusting, t => _bricks.Tint = Color.Lerp(Palette.Accent, Color.White, t), realTime: true);
            Tween.Run(_dust, "fade", Dusting, t => _dust.Alpha = 1 - t, realTime: true);
        });
    }

    void JumpTo(Widget? keeper) => Tween.Run(_rewardUI, "jump", Jumping,
        t => _rewardUI.AnchoredPosition = _rest + new Vector2(0, Jump * MathF.Sin(t * MathF.PI)), Ease.Linear, realTime: true).Then(() =>
        {
            if (keeper != null) _rewardUI.FlyTo(keeper, within: Object.GetInParents<Modal>());
        });

    public void ShowHighlight(bool show) => (_highlightImage.Visible, _highlightImage.Tint) = (show, IsOpened ? Palette.Loss : Color.White);

    /// <summary>Turns the square over to show another floor.</summary>
    public Tween Turn(float delay, PlayerMiniGameWeb web, MiniGameRoomType room)
    {
        bool isTurned = false;
        return Tween.Run(this, "turn", Turning, t =>
        {
            if (t >= 0.5f && !isTurned)
            {
                isTurned = true;
                RefreshData(web, room);
            }
            Object.Scale = new Vector2(Math.Abs(1 - 2 * t), 1);
        }, Ease.Linear, realTime: true, delay: delay);
    }
}
