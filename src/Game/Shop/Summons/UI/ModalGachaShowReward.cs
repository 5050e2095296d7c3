/*
 * Runs each summon through Reveal, which plays the animation, highlights the best item and then
 * shows the buttons. Initialize starts it with items that are already drawn; after that the window
 * buys further summons itself through Buy, on a button press or in the loop of SummonByItself. The
 * loop sets _autoGacha, and the stop button, the back key or closing the window clears it, which
 * takes effect between two summons.
 */
namespace Gacha;

/// <param name="Rewards">The summoned items, in the order of the draw.</param>
public sealed record GachaDataReward(GachaKind Kind, List<GachaResourceData> Rewards);

/// <summary>
/// Shows the items of a summon: first as an animation, then all at once. After that, the player can equip better items, summon again (once or
/// automatically), or tap anywhere else to close the window.
/// </summary>
public sealed class ModalGachaShowReward : StageFrame
{
    const float ButtonsTop = 1570, ButtonHeight = 150;
    static readonly Color s_night = Color.Parse("#1E1433");

    readonly BestReward _best;
    readonly Label _bestNote;
    readonly GoOnNote _tapToCloseObj;
    readonly Badge _new;
    readonly Widget _buttonGachaContainer;
    readonly BaseButtonUI _stopAutoGacheBtn;
    readonly TakeAlong _takeAlong;
    /// <summary>
    /// Stays on the stage after playing, since its cells are the list of items the player sees,
    /// until the next Reveal replaces it.
    /// </summary>
    GachaReveal? _reveal;
    /// <summary>
    /// Reveal sets this before it first shows the buttons, so Buy can rely on it.
    /// </summary>
    GachaKind? _kind;
    bool _autoGacha;

    public ModalGachaShowReward() : base(Palette.Accent, BestReward.Y)
    {
        var config = Summons.GachaConfigData;
        Stage.Add(new CurrencyMoneyIconUI(MoneyType.gem).At(421, 30, 238, 60));
        _best = Stage.Add(new BestReward());
        var note = _best.Add(new Stack { Horizontal = true, Gap = 16, Along = 0.5f }.At(40, 676, 1000, 50));
        _new = note.Add(new Badge(GetLocalizedString("new")));
        _bestNote = note.Add(new Label(Styles.OnBattle) { FitWidth = true }.Sized(0, 50));
        _takeAlong = _best.Add(new TakeAlong().At(696, 396, 360, 140).Named("take_along"));

        _buttonGachaContainer = Stage.Add(new Widget().At(0, ButtonsTop, Canvas.Width, ButtonHeight));
        Again(ButtonLook.Primary, config.Premium, Summons.GachaPremium).At(29, 0, 460, ButtonHeight).Named("premium");
        Again(ButtonLook.Secondary, config.Normal, Summons.GachaNormal).At(519, 0, 302, ButtonHeight).Named("normal");
        var auto = _buttonGachaContainer.Add(new CostButton(ButtonLook.Secondary, GetLocalizedString("summon_auto")).Show(config.Premium.Price));
        auto.At(851, 0, 200, ButtonHeight).Named("auto");
        auto.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizedString("summon_auto_ends"), Align.Right).At(-150, 152, 350, 40));
        auto.OnClick += () =>
        {
            if (UIService.Refuses(config.Premium.Price.Check())) return;
            string purse = Price.TextOf(MoneyType.gem, PlayerService.MoneyService.GetMoney(MoneyType.gem));
            UIService.OpenModalPopupConfirm(() => SummonByItself().Forget(), GetLocalizedString("confirm_summon_auto", purse)).Forget();
        };
        _stopAutoGacheBtn = Stage.Add(new BaseButtonUI(ButtonLook.Danger, GetLocalizedString("stop")).Named("stop"));
        // Beside the lantern from which the items come.
        _stopAutoGacheBtn.At(736, 1740, 300, 110);
        // The running animation still plays to its end; Reveal then reads the flag again and shows
        // the other buttons.
        _stopAutoGacheBtn.OnClick += () => _autoGacha = _stopAutoGacheBtn.Interactable = false;
        _tapToCloseObj = AddWayBack(1768);
        ShowChoices(false);
    }

    static GachaService Summons => PlayerService.GachaService;

    public override Task Initialize(object?[] args)
    {
        // Not awaited, so the window finishes opening while the animation plays. Only this first
        // summon brings the lantern down from the market.
        if (args is [GachaDataReward summon, ..]) Reveal(summon, isFromHall: true).Forget();
        Painter.Ready(_buttonGachaContainer).Forget();
        return Task.CompletedTask;
    }

    /// <summary>Does nothing, since a tap may close the window only after all items have appeared.</summary>
    public override void DidPushEnter(object?[] args) { }

    CostButton Again(ButtonLook look, GachaConfigData.Size size, Func<GachaKind, GachaResultCode> buy)
    {
        var button = _buttonGachaContainer.Add(new CostButton(look, GetLocalizedString("summon_more", size.Items)).Show(size.Price));
        button.OnClick += () =>
        {
            if (Buy(buy) is { } summon) Reveal(summon).Forget();
        };
        return button;
    }

    /// <summary>
    /// Performs the summon and returns its items, or null if it was refused, which also ends the
    /// automatic loop.
    /// </summary>
    GachaDataReward? Buy(Func<GachaKind, GachaResultCode> buy)
    {
        var summon = buy(_kind!);
        return UIService.Refuses(summon) ? null : new GachaDataReward(_kind!, summon.Drawn);
    }

    async Task Reveal(GachaDataReward summon, bool isFromHall = false)
    {
        _kind = summon.Kind;
        ShowChoices(false);
        (_best.Visible, Light.Alpha) = (false, 0);
        // Destroying an animation that is still playing cancels its task, so the Reveal that
        // awaits it never reaches its closing steps.
        _reveal?.Object.Destroy();
        // Rarity counts first, then being new, then the larger id: a new epic item beats an owned
        // epic one, but not an owned item of a higher rarity. The list must not be empty.
        var best = summon.Rewards.MaxBy(data => (data.Rarity, data.IsNew, data.ResourceItem.ResourceId))!;
        _best.Named($"{_kind.Type}").Show(best.ResourceItem);
        _takeAlong.Found.UnionWith(summon.Rewards.Select(data => data.ResourceItem));
        _new.Visible = best.IsNew;
        _bestNote.Text = GetLocalizedString("summon_the_best", GetLocalizedString($"{best.Rarity}"), summon.Rewards.Count);
        // IsQuiet is fixed here, so stopping the automatic summons halfway does not bring back
        // this animation's sounds.
        _reveal = Stage.Add(new GachaReveal(summon, isFromHall) { Rays = Light, IsQuiet = _autoGacha });
        _reveal.Object.SiblingIndex = _best.Object.SiblingIndex;
        await _reveal.Play();

        // The animation used the same rays for its own finds and left them dark at its end.
        Light.Color = BestReward.LightOf(best.ResourceItem);
        Light.Alpha = 1;
        // The cells were filled in the order of Rewards, so an index there is also the cell's
        // index.
        _reveal.CellOf(summon.Rewards.IndexOf(best)).Choose();
        _best.Appear();
        if (!_autoGacha) AudioUtil.PlaySfx(AudioClipName.congratulation);
        ShowChoices(!_autoGacha);
    }

    /// <summary>During automatic summons, the only button is the one that stops them.</summary>
    void ShowChoices(bool areThere)
    {
        // TakeBackKey reads Anywhere.Interactable to learn whether the window may close, so it
        // must change together with the buttons.
        _buttonGachaContainer.IsShown = _tapToCloseObj.Visible = Anywhere.Interactable = _takeAlong.IsShown = areThere;
        _stopAutoGacheBtn.Visible = _autoGacha;
        if (areThere) _takeAlong.Offer();
    }

    async Task SummonByItself()
    {
        _autoGacha = _stopAutoGacheBtn.Interactable = true;
        // CanPay is tested before Buy, so running out of gems ends the loop without a refusal. At
        // a price of 300, for example, 700 gems last for two rounds.
        while (_autoGacha && Summons.GachaConfigData.Premium.Price.CanPay && Buy(Summons.GachaPremium) is { } summon)
            await Reveal(summon);
        // If the player has stopped the automatic summons, the other buttons are already shown.
        if (!_autoGacha) return;
        // Cleared first, because ShowChoices would otherwise leave the stop button visible.
        _autoGacha = false;
        ShowChoices(true);
    }

    /// <summary>Draws a dark background, which hides the market between the cells.</summary>
    protected override void OnDraw(Painter painter, float alpha)
    {
        const float Falls = 560, Fallen = 800;
        // Y grows upwards, so this is the upper edge of the canvas. The darkness sets in 560 below
        // it and is complete from 800 down to the bottom.
        float middle = Rect.Center.Y + Canvas.Height / 2;
        var (above, below) = (s_night.Fade(0), s_night.Fade(alpha));
        painter.DrawQuad(Object.World, Rect.Between(Rect.Left, middle - Fallen, Rect.Right, middle - Falls), above, above, below, below);
        painter.DrawQuad(Object.World, Rect.Between(Rect.Left, Rect.Bottom, Rect.Right, middle - Fallen), below, below, below, below);
    }

    /// <summary>Before the window can close, the back key speeds up the animation and stops the automatic summons.</summary>
    public override bool TakeBackKey()
    {
        if (Anywhere.Interactable) return false;
        _autoGacha = _stopAutoGacheBtn.Interactable = false;
        // Acts like a tap on the animation, which sets its speed to a fixed value, so pressing the
        // key repeatedly makes it no faster.
        _reveal?.Click();
        return true;
    }

    public override Task WillPopExit(object?[] args)
    {
        _autoGacha = false;
        return Task.CompletedTask;
    }

    /// <summary>
    /// SheetSummon answers this message by showing its lantern again, allowing another choice of
    /// lantern and celebrating a level gained meanwhile.
    /// </summary>
    public override void DidPopExit(object?[] args) => this.Pub(MessageId.close_pop_up_gacha_show_reward);
}
