/*
 * Shows how a run ended and reports back to whoever opened the dialog when it closes. The
 * constructors build a cleared or a lost variant, Initialize fills it from a ModalMineFinishData,
 * and DidPopExit calls one of the callbacks in that data. ModalMineLose builds on the lost variant
 * and adds a film button, whose outcome decides between the retry and the quit callback.
 */
using Ads;

namespace Miner;

/// <summary>The result of a run, or of a finished area that has paid its crystals without a run.</summary>
public class ModalMineFinish : ModalFrame
{
    const float WindowHeight = 430;

    readonly Lamps _levels = new(gap: 30);
    readonly Label _levelPassedTxt = Pieces.Text(Styles.Body with { Size = 36 }, align: Align.Center).Sized(Width, 56);

    public ModalMineFinish() : this(isCleared: true)
    {
        var ok = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")) { Stake = Stake.Words }.Named("ok");
        ok.OnClick += Close;
        AddButtons((ok, 1));
    }

    protected ModalMineFinish(bool isCleared)
    {
        var window = Body.Add(new PictureWindow("mine", top: 470).Sized(Width, WindowHeight));
        if (isCleared) window.Inside.Add(new Rays(Palette.Accent).Anchored(0.5f, 0.5f, 900, 900));
        window.AddBefore(new Sign(GetLocalizedString(isCleared ? "mine_area_cleared" : "mine_area_lost"), 76).Tied(0.5f, 1, 0, -62));
        window.AddBefore(new Image("mine/mole").Anchored(0.5f, 0, 196, 222, 340, 112));
        if (isCleared)
        {
            _crystals = window.AddBefore(new Image("mine/cart").Anchored(0.5f, 0, 296, 233, 106, 124))
                .Add(Pieces.Text(Styles.OnBattle with { Size = 52 }, align: Align.Center).At(48, 126, 200, 66));
            Body.Add(_waits.Sized(Width, 44));
        }
        var hero = new FigureImage(GameplayConstant.Hero(PlayerService.MinerService.HeroSelected)) { Zoom = 1.05f };
        window.AddBefore(hero.StandOnEdge(0.5f, -250, 26)).Puppet.Play(isCleared ? "cheer" : "idle", loop: true);
        Body.AddAll(_levelPassedTxt, _levels.Sized(Width, 72));
    }

    /// <summary>
    /// Null in the lost variant, which has no cart to carry the number; Initialize skips it then.
    /// </summary>
    readonly Label? _crystals;
    /// <summary>
    /// The lost variant never adds this label to the body, yet Initialize can set its visibility in
    /// both variants, because the field is always filled.
    /// </summary>
    readonly Label _waits = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("mine_prize_waits"), Align.Center);

    protected ModalMineFinishData? Data { get; private set; }

    public override Task Initialize(object?[] args)
    {
        // With other arguments Data stays null, the texts stay unfilled and closing calls nothing
        // back.
        if (args is not [ModalMineFinishData data, ..]) return Task.CompletedTask;
        Data = data;
        Title = GetLocalizedString("area_x", data.areaId);
        _levelPassedTxt.Text = $"{GetLocalizedString("level_passed")}: <color=#{Stats.COLOR_FORMAT}>{data.level}/{data.maxLevel}</color>";
        _levels.Show(data.maxLevel, data.level, hasNext: false);
        _crystals?.Text = $"{data.crystals}";
        _waits.Visible = data.isWaiting;
        return Task.CompletedTask;
    }

    /// <summary>
    /// The callback hangs on the exit rather than on the OK button, so the button only has to close
    /// the dialog.
    /// </summary>
    public override void DidPopExit(object?[] args) => Data?.onQuit();
}

/// <summary>The result of a lost run. An advertisement may pay for another try.</summary>
public sealed class ModalMineLose : ModalMineFinish
{
    readonly AdsButtonUI _adBtn = new AdsButtonUI(GetLocalizedString("retry")).Named("film");
    readonly BaseButtonUI _tabToCloseBtn = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("ok")) { Stake = Stake.Words }.Named("ok");
    readonly Label _missing = Pieces.Text(Styles.Body with { Size = 44, Color = Palette.Loss }, align: Align.Center).Sized(Width, 56);
    readonly Label _reTryText = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Center).Sized(Width, 44);
    /// <summary>
    /// Set once a film has paid, and read on exit to choose the callback.
    /// </summary>
    bool _onClickedAd;

    public ModalMineLose() : base(isCleared: false)
    {
        CloseButton.Visible = false;
        Body.AddAll(_missing, _reTryText);
        _tabToCloseBtn.OnClick += Close;
        _adBtn.OnClick += () => PlayerService.AdsService.ShowAd(isPaid =>
        {
            // An unpaid film leaves the dialog open, so the player can still choose. A repeated
            // call after payment is ignored, or it would close the dialog twice.
            if (!isPaid || _onClickedAd) return;
            _onClickedAd = true;
            Close();
        }, AdPlacementType.mine_retry_level);
        AddButtons((_tabToCloseBtn, 1), (_adBtn, 1.6f));
    }

    public override async Task Initialize(object?[] args)
    {
        // The base call sets Data, which the lines below need.
        await base.Initialize(args);
        if (Data is not { } data) return;
        _missing.Text = GetLocalizedString("mine_missing", data.missing);
        // The level to retry is the one after the last passed: with 4 passed the text names level
        // 5. With none passed it uses a text of its own.
        _reTryText.Text = GetLocalizedString(data.level > 0 ? "mine_retry_description" : "mine_retry_first", data.level + 1);
        _reTryText.Visible = _adBtn.Visible = data.showAd;
        // Without the film button beside it, OK takes the whole width.
        if (!data.showAd) _tabToCloseBtn.Sized(Width, _tabToCloseBtn.SizeDelta.Y);
    }

    public override void DidPopExit(object?[] args)
    {
        // Exactly one path runs: a paid film must not also report that the player quit.
        if (_onClickedAd) Data?.onClickAd();
        else base.DidPopExit(args);
    }
}
