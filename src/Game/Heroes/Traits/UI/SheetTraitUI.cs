/*
 * Shows the state of TraitService and passes the player's taps on to it. WillEnter draws
 * everything without animation. Later changes come back through the trait_buff_change message,
 * which animates the new hats and redraws the rest. The service only holds the flag for automatic
 * changes, while OnUpdate here sets their pace, so they can run only as long as this page is
 * updated.
 */
namespace Traits;

/// <summary>The page of the traits: a hall with a hat for each trait, and the families below.</summary>
public sealed class SheetTraitUI : RoomFrame
{
    /// <summary>
    /// Seconds. Five common hats start between 0 and 0.2 and hop for 0.25, so they have landed by
    /// 0.45, before the next automatic change at 0.6.
    /// </summary>
    const float ChangesEvery = 0.6f, HatAfterHat = 0.05f, RareWaits = 0.15f;

    /// <summary>Position of each hat's middle (X) and of its shelf (Y).</summary>
    static readonly (float X, float Y)[] s_places = [(190, 462), (540, 462), (890, 462), (186, 932), (894, 932)];

    readonly TraitService _service = PlayerService.TraitService;
    readonly FigureImage _hero;
    readonly Bubble _emptyObj = new(GetLocalizedString("no_traits"));
    readonly TraitRowUI[] _rows;
    readonly Dictionary<TraitSynergy, SynergyBuffUI> _families;
    readonly CostButton _changeTraitBtn = new CostButton(ButtonLook.Primary, "").Named("change");
    readonly BaseButtonUI _autoChangeTraitBtn = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("auto_change")).Named("auto");
    readonly BaseButtonUI _stopBtn = new BaseButtonUI(ButtonLook.Danger, GetLocalizedString("stop")).Named("stop").Sized(0, 134);
    /// <summary>
    /// Earliest real time of the next automatic change. It starts at 0, so the first run begins at
    /// the next update.
    /// </summary>
    double _nextChange;

    public SheetTraitUI() : base("hall", clothTop: 1214)
    {
        InPurse(new CurrencyMoneyIconUI(TraitConstant.TRAIT_MONEY_TYPE));
        Picture.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.5f) }.At(140, 330, 800, 800));
        Picture.Add(new Image("fx/shadow").At(430, 1142, 260, 50));
        _hero = Picture.Add(new FigureImage(Look) { Zoom = 1.3f }.StandAt(540, 1166));
        _hero.Puppet.Held = Puppet.Nothing;
        Picture.Add(_emptyObj.At(570, 624, 470, 136));

        _rows = [.. TraitService.Slots.Select(slot => new TraitRowUI(slot))];
        // Zip pairs slot 1 with the first place and stops at the shorter list. A slot added
        // without a place would have a row that is never put on the page.
        foreach (var (row, (x, y)) in _rows.Zip(s_places))
        {
            // Turns the shelf's middle into the row's top left corner: (190, 462) becomes (40,
            // 266).
            Picture.Add(row.At(x - TraitRowUI.Width / 2, y - TraitRowUI.ShelfY, TraitRowUI.Width, TraitRowUI.Height));
            row.OnClick += () => OnLockTrait(row);
        }
        Picture.Add(Pieces.HelpButton(() => UIService.OpenModalAsync(ModalType.modal_trait_info).Forget()).At(984, 212, 72, 72));

        var families = Cloth.Add(new Stack { Horizontal = true, Gap = 10.5f }.At(24, 34, 1032, SynergyBuffUI.Height));
        _families = _service.TraitConfigData.traitSynergyBuffMap.ToDictionary(
            family => family.Key, family => families.Add(new SynergyBuffUI(family.Value)));

        _autoChangeTraitBtn.Add(new Image("icons/cycle") { KeepShape = true }.Anchored(0, 0.5f, 72, 72, 84, 4));
        AddButtons((_autoChangeTraitBtn, 1), (_changeTraitBtn, 1.5f));
        AddButtons((_stopBtn, 1));
        // The result can be dropped, because Ask has already checked the change and a successful
        // one redraws the page through its message.
        _changeTraitBtn.OnClick += () => Ask(() => _service.ChangeTrait());
        // Passes two questions if a trait of rarity A or better is unlocked: the warning in Ask,
        // then the confirmation of automatic changes.
        _autoChangeTraitBtn.OnClick += () => Ask(OnClickedAutoChangeTrait);
        _stopBtn.OnClick += () =>
        {
            _service.StopAutoChange();
            ShowButtons();
        };
    }

    static string Look => GameplayConstant.Hero(PlayerService.HeroService.GetHeroUsing());

    protected override void OnCreated()
    {
        // Messages are ignored while the page is disabled. Nothing is lost by that, since
        // WillEnter reads all traits again.
        this.Sub(MessageId.trait_buff_change, () =>
        {
            if (IsEnabled) ShowNews();
        });
        this.Sub<MoneyType>(MessageId.money_change, type =>
        {
            if (IsEnabled && type == TraitConstant.TRAIT_MONEY_TYPE) ShowButtons();
        });
    }

    public override Task WillEnter(object?[] args)
    {
        // The hero in use may have changed since the page was built.
        _hero.Puppet.Look = Look;
        // ShowData also marks each trait as shown, so traits changed elsewhere do not hop in on
        // entering.
        foreach (var row in _rows) row.ShowData();
        ShowAllUI();
        return Task.CompletedTask;
    }

    protected override void OnDisabled() => _service.StopAutoChange();

    protected override void OnUpdate(float seconds)
    {
        if (!_service.AutoChange || Loop.RealTime < _nextChange) return;
        _nextChange = Loop.RealTime + ChangesEvery;
        _service.AutoChangeTrait();
        // AutoChangeTrait announces the new traits first and may end the run afterwards. Buttons
        // drawn in answer to the message can therefore still show the running state and have to be
        // drawn again.
        ShowButtons();
    }

    void ShowAllUI()
    {
        _emptyObj.Visible = TraitService.Slots.All(slot => _service.GetTraitInSlot(slot) == null);
        // A lesson points to "best", the rarest trait that is not locked.
        var best = _rows.MinBy(row => _service.GetTraitInSlot(row.Slot) is { TraitLocked: false } habit ? habit.TraitRarity : default(TraitRarity?));
        // Locked and empty slots have a null key, which MinBy passes over. If no slot has an
        // unlocked trait, it returns the first row, so slot 1 is then called "best".
        foreach (var row in _rows) row.Named(row == best ? "best" : $"slot_{row.Slot}");
        foreach (var (family, card) in _families) card.Show(_service.GetSynergyCount(family));
        ShowButtons();
    }

    void ShowButtons()
    {
        bool canChange = _service.CanChangeTrait().IsSuccess;
        _stopBtn.Parent!.Visible = _service.AutoChange;
        _changeTraitBtn.Parent!.Visible = !_service.AutoChange;
        // The key ends in the number of slots that are not locked: with two locked it is
        // "change_trait_3".
        _changeTraitBtn.Name = GetLocalizedString($"change_trait_{TraitConstant.TRAIT_SLOT_MAX - _service.GetTraitLocked()}");
        _changeTraitBtn.Show(_service.GetTraitCost(), isOffered: canChange);
        _autoChangeTraitBtn.SetSprite(canChange);
    }

    /// <summary>New hats come one after the other, the rare ones last.</summary>
    void ShowNews()
    {
        float delay = 0;
        // False sorts before true and the sort is stable, so common hats go first in slot order.
        // Two common hats and a rare one start at 0, 0.05 and 0.25 seconds.
        foreach (var row in _rows.Where(row => row.HasNews).OrderBy(row => row.IsRare))
        {
            if (row.IsRare) delay += RareWaits;
            row.Change(delay, Cheer);
            delay += HatAfterHat;
        }
        AudioUtil.PlaySfx(AudioClipName.equip);
        ShowAllUI();
    }

    void Cheer()
    {
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        _hero.Puppet.Cheer();
    }

    void OnLockTrait(TraitRowUI row)
    {
        // During automatic changes this ends the run and leaves the lock as it was. Otherwise the
        // lock changes the price, so the buttons are redrawn in both cases.
        _service.ChangeLockTraitStatus(row.Slot);
        row.ShowLock();
        ShowButtons();
    }

    /// <summary>Asks the player before a trait of rarity A, S or SS is lost.</summary>
    void Ask(Action change)
    {
        if (UIService.Refuses(_service.CanChangeTrait())) return;
        if (!_service.WouldLose(TraitRarity.A)) change();
        else UIService.OpenModalPopupWarning(change, GetLocalizedString("have_trait_higher_rank_sure_to_reset"), isForGood: true).Forget();
    }

    void OnClickedAutoChangeTrait() => UIService.OpenModalPopupConfirm(() =>
    {
        // The player may have left the page before answering.
        if (IsEnabled) _service.StartAutoChange();
    }, GetLocalizedString("confirm_auto_change_trait")).Forget();
}
