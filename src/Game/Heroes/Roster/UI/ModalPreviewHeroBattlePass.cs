/*
 * Presents one hero: he runs in from the left, his name fades in while he shows his skill, and
 * then the controls appear. Initialize sets look and texts and may add a purchase button;
 * DidPushEnter starts the walk, which leads to Introduce and, after a delay, to ShowControls.
 * Leave takes a shortcut to ShowControls as long as the controls are hidden.
 */
namespace Player;

/// <summary>Introduces a hero whom the player may get. An early tap only shows the controls, and the next one closes the modal.</summary>
public sealed class ModalPreviewHeroBattlePass : StageFrame
{
    const float Zoom = 2.5f, Feet = 1180, Way = 800, Walk = 0.8f, NameFade = 0.15f, ControlsFade = 0.5f;

    readonly FigureImage _hero = new(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = Zoom };
    readonly Widget _name = new() { Alpha = 0 };
    readonly Label _heroName, _heroInfo;
    readonly Widget _controls = new() { Visible = false };

    public ModalPreviewHeroBattlePass() : base(Palette.Accent, lightY: 800)
    {
        Stage.Add(new Image("fx/shadow").At(300, Feet - 50, 480, 100));
        Stage.Add(_hero);
        Stage.Add(_name.At(90, 1290, 900, 300));
        _heroName = _name.Add(Pieces.Text(Styles.OnBattle with { Size = 72, Outline = 6 }, align: Align.Center).Across(0, 90));
        _heroInfo = _name.Add(new Label(Styles.OnBattle) { Align = Align.Center, Across = Across.Top, Wraps = true }.Across(104, 190));
        Stage.Add(_controls.Fill()).Add(new GoOnNote().At(40, 1750, 1000, 60));
        Stand(-Way);
    }

    public override Task Initialize(object?[] args)
    {
        // Without a hero id the default look stays and the texts remain empty.
        if (args is not [int heroId, ..]) return Task.CompletedTask;
        _hero.Puppet.Look = GameplayConstant.Hero(heroId);
        _heroName.Text = GetLocalizedString($"hero_name_{heroId}").ToUpper(System.Globalization.CultureInfo.CurrentCulture);
        _heroInfo.Text = GetLocalizedString($"hero_info_{heroId}");
        if (PlayerService.BattlePassService.IsOffered(heroId)) OfferGoldenPage();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        _hero.Puppet.Play("run", loop: true);
        // The offset shrinks from -800 over -400 at half time to 0, the middle of the canvas.
        // Introduce has to wait for the end, since it replaces the running animation.
        Tween.Run(_hero, "walk", Walk, t => Stand(-Way * (1 - t)), Ease.Linear, realTime: true).Then(Introduce);
    }

    void Introduce()
    {
        Tween.Run(_name, "fade", NameFade, t => _name.Alpha = t, realTime: true);
        _hero.Puppet.Play("skill", then: "idle");
        // Waits for the skill and one round of idling, so the controls do not cover the show.
        this.After("shown", _hero.Puppet.DurationOf("skill") + _hero.Puppet.DurationOf("idle"), ShowControls);
    }

    void ShowControls()
    {
        // Both the timer and an early tap lead here. Whichever comes second finds the controls
        // visible and must not start their fade again.
        if (_controls.Visible) return;
        (_controls.Visible, Anywhere.Interactable) = (true, false);
        Tween.Run(_controls, "fade", ControlsFade, t => _controls.Alpha = t, realTime: true);
        // Switched off and on again, the button counts as new, and ignores taps for a moment.
        Anywhere.Interactable = true;
    }

    protected override void Leave()
    {
        if (_controls.Visible) base.Leave();
        else ShowControls();
    }

    /// <summary>Offers the golden page of the battle pass, which brings this hero.</summary>
    void OfferGoldenPage()
    {
        string price = PlayerService.IAPService.GetPriceStringById(PlayerService.BattlePassService.GetFirstPremiumPack());
        // As a child of the controls, the button stays hidden until they are shown.
        var purchaseBtn = _controls.Add(new StoreButtonUI(ButtonLook.Primary, GetLocalizedString("open_golden_page"), price).At(126, 1530, 828, 110).Named("buy"));
        purchaseBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_battle_pass_purchase).Forget();
        // Once the pack is bought there is nothing left to offer, so the button goes while the
        // modal stays open.
        this.Sub(MessageId.battle_pass_premium_pack_purchase_success, () => purchaseBtn.Visible = false);
    }

    void Stand(float right) => _hero.StandAt(Canvas.Width / 2 + right, Feet);
}
