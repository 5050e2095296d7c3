/*
 * Lets the player step through the levels of one dungeon, see the reward, and fight or sweep. The
 * selected level lives in the dungeon service, not here; each step writes it there and ShowData
 * then redraws from the service. Messages about keys, membership and passive effects refresh the
 * window while it is open. Subclasses replace the prize and what the two buttons finally do
 * through MakePrize, ShowPrize, Battle and AskHowOften, while the checks before a sweep stay in
 * Sweep.
 */
namespace Dungeons;

/// <summary>Lets the player choose the level of a dungeon. Argument: the dungeon's mode.</summary>
public class ModalDungeonLevelSelect : ModalFrame
{
    const float PictureHeight = 286, LeansOut = 64, RewardsHeight = 172;

    readonly Image _beaten = Pieces.Tag(out _, GetLocalizedString("beaten"));
    readonly Stepper _levels = new();
    readonly ModuleShowItemRewards moduleShowRewards = new() { FitWidth = true, Pivot = new(1, 0.5f) };
    readonly BaseButtonUI sweepBtn = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("sweep")).Named("sweep");
    readonly BaseButtonUI battleBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("battle")).Named("battle");
    /// <summary>
    /// This and the next three fields are filled by Initialize. Mode, Level and ShowData rely on
    /// them, so none of these may be used earlier.
    /// </summary>
    Dungeon _dungeon = null!;
    Image _key = null!;
    Pill _keys = null!;
    FigureImage _inhabitant = null!;

    static DungeonService Service => PlayerService.DungeonService;

    GameplayMode Mode => _dungeon.Mode;
    /// <summary>
    /// Read from the service each time. The screen of the fight reads the same value, so the level
    /// chosen here is the one fought.
    /// </summary>
    int Level => Service.GetSelectedDungeonLevel(Mode);
    bool IsCleared => Service.IsCleared(Mode, Level);

    public override Task Initialize(object?[] args)
    {
        // The first argument is required and must be a GameplayMode: the cast throws on anything
        // else.
        _dungeon = Dungeon.Of((GameplayMode)args[0]!);
        Title = _dungeon.Name;
        Body.Named($"{Mode}");
        // The holder is 350 high, 64 more than the window of 286 inside it, which leaves a strip
        // free above the landscape.
        var picture = Body.Add(new Widget().Sized(Width, PictureHeight + LeansOut));
        var window = picture.Add(new PictureWindow(LoadSpriteService.LoadDungeonBackground(Mode)).Across(LeansOut, PictureHeight));
        float zoom = 1.06f * _dungeon.FoeZoom;
        _inhabitant = window.AddBefore(new FigureImage(GameplayConstant.Enemy(_dungeon.Foe)) { Zoom = zoom, FacesLeft = true });
        _inhabitant.Anchored(0.5f, 0, 10, 10, 60, 26);
        window.Add(_beaten.At(24, 28, 138, 40));
        _keys = window.Add(new Pill(_dungeon.KeyIcon).Anchored(1, 1, 140, 52, -100, -54));

        Body.Add(_levels).Stepped += step =>
        {
            // Adds the step without checking it. The range is kept by hasLess and hasMore in
            // ShowData, which therefore must match the levels the service accepts.
            Service.SetSelectedDungeonLevel(Mode, Level + step);
            ShowData();
            moduleShowRewards.Punch(0.12f);
            _inhabitant.Puppet.Play(AnimName.Hit, then: AnimName.Idle);
        };
        var prize = Body.Add(new Widget().Sized(Width, RewardsHeight));
        prize.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString("you_win")).At(8, 0, 300, RewardsHeight));
        prize.Add(MakePrize().Tied(1, 0.5f));

        // Players who aren't members see the sweep button only if there is a membership window to
        // lead them to. Otherwise the battle button stands alone.
        if (FeatureLinks.IsMember() || Templates.Has(nameof(ModalType.modal_membership))) AddButtons((sweepBtn, 2), (battleBtn, 3));
        else AddButtons((battleBtn, 1));
        sweepBtn.OnClick += Sweep;
        battleBtn.OnClick += Battle;
        _key = battleBtn.Add(new Image(_dungeon.KeyIcon) { KeepShape = true }.Anchored(0, 0.5f, 72, 72, 74, 4));
        ShowData();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        // The tutorial's hand moves on to the button only if the dungeon can be entered.
        if (Service.CanEnterDungeon(Mode)) TutorialHand.MoveToNext(battleBtn);
    }

    /// <summary>Returns the widget that shows the reward, placed by its right edge.</summary>
    protected virtual Widget MakePrize() => moduleShowRewards.Sized(0, RewardsHeight);

    /// <summary>
    /// Must fill the widget that MakePrize returned, so override the two together. It runs at each
    /// ShowData and also alone, when only the reward may have changed.
    /// </summary>
    protected virtual void ShowPrize() => moduleShowRewards.InitData(Service.GetDungeonClearReward(Mode, Level));

    protected override void OnCreated()
    {
        this.Sub<MoneyType>(MessageId.money_change, changed =>
        {
            if (changed == _dungeon.Key) ShowData();
        });
        this.Sub(MessageId.membership_purchase_success, ShowData);
        // The fight on the road continues behind this window, and can raise the gold dungeon's reward.
        this.Sub(MessageId.campaign_reach_new_max_stage, ShowPrize);
        this.Sub(MessageId.effect_passive_changed, ShowPrize);
    }

    void ShowData()
    {
        int best = Service.GetCurrentDungeonLevel(Mode);
        // At the best level there is no step up, and at DEFAULT_LEVEL none down. A dungeon without
        // levels shows its record instead and offers no steps, so its level can't be changed here.
        if (_dungeon.HasLevels) _levels.Show(GetLocalizedString("level_x", Level), GetLocalizedString("open_up_to_x", best),
            hasLess: Level > DungeonConstant.DEFAULT_LEVEL, hasMore: Level < best);
        else _levels.Show(GetLocalizedString("best_x", best), GetLocalizedString("how_far_it_gets"), hasLess: false, hasMore: false);
        _beaten.Visible = _dungeon.HasLevels && IsCleared;
        ShowPrize();
        // Only the look is set here. Sweep tests the same conditions again at the tap and tells
        // the player which one is missing.
        sweepBtn.SetSprite(IsCleared && CanPaySweep);
        sweepBtn.SetLocked(!FeatureLinks.IsMember());
        battleBtn.SetSprite(Service.CanEnterDungeon(Mode));
        _keys.Text = $"{Service.GetKeys(Mode)}";
        _key.Tint = Service.CanEnterDungeon(Mode) ? Color.White : Palette.TooDear;
    }

    protected virtual void Battle()
    {
        if (!UIService.Refuses(DungeonService.GetPrice(Mode).Check())) ManagerModeBase.Enter(Mode, this).Forget();
    }

    // --- Sweeping: clearing a level without a battle ---

    void Sweep()
    {
        // The order decides what the player is told: membership first, then the uncleared level,
        // then the price. Refuses is reached only if neither a key nor an advertisement can pay,
        // so its message doesn't appear before a sweep that is possible.
        if (!FeatureLinks.IsMember()) UIService.LeadToClub();
        else if (!IsCleared) UIService.ShowLogicCodePopup(LogicCode.MEMBERSHIP_SWEEP_DUNGEON_IS_NOT_CLEARED_YET);
        else if (CanPaySweep || !UIService.Refuses(DungeonService.GetPrice(Mode).Check())) AskHowOften();
    }

    bool CanPaySweep => Service.CanEnterDungeon(Mode) || FilmsForSweeps > 0;

    /// <summary>Number of advertisements that can pay for sweeps without being watched.</summary>
    int FilmsForSweeps => FeatureLinks.CanActiveRemoveAd() ? Service.GetNumberWatchAdRemain(Mode) : 0;

    protected virtual void AskHowOften()
    {
        // The number of keys and of advertisements go to the confirmation separately. The quantity
        // chosen there comes back to the Sweep that takes a number.
        var keys = new ResourceItem(ResourceType.money, (int)_dungeon.Key, BigNumber.Normal(Service.GetKeys(Mode)));
        var (name, rule) = (GetLocalizedString("sweep"), _dungeon.HasLevels ? "sweep_dungeon_description" : "sweep_dungeon_trait_description");
        UIService.OpenModalSweepConfirm(quantity => Sweep(quantity).Forget(), keys, FilmsForSweeps, name, GetLocalizedString(rule), name)
            .Forget();
    }

    async Task Sweep(int quantity)
    {
        // Frozen until the service has answered, so that no second sweep starts meanwhile. If the
        // sweep throws, the window is unfrozen all the same, but the lines after the block are
        // skipped.
        IsFrozen = true;
        try { UIService.ShowRewards(await Service.OnDungeonSweep(Mode, quantity)); }
        finally { IsFrozen = false; }
        // Only the page behind this window offers advertisements for keys.
        if (CanPaySweep) ShowData();
        else Close();
    }
}
