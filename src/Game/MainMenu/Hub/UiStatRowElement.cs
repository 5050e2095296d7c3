/*
 * Shows one stat at a time and buys levels for it. Initialize binds the row to a stat and may be
 * called again with another one, even in the middle of a purchase. The price and texts are cached
 * by LoadChangeInfo, which runs after a purchase, on messages about this stat, or in the next
 * OnUpdate once _isStale is set. The levels bought during one hold set the size of the next
 * purchase, until release or Initialize resets them.
 */
namespace UI;

/// <summary>A row for a stat that is trained with gold. A tap buys one level; the longer the button is held, the more it buys at once.</summary>
public sealed class UiStatRowElement : Widget
{
    readonly StatRow _row;
    readonly SpentButtonHoldUI _upgradeBtn;
    readonly Widget _highLightObj;
    readonly Beckoning _beckoning;
    readonly Button _lockObj;
    readonly Label _unlockRequireTxt;
    Price _currentCost;
    int _numberUpgrade, _levelAdd = 1, _timesInitialized;
    /// <summary>
    /// _isRefused lasts until the button is released, so a hold without enough gold shakes the
    /// button once and not at every try.
    /// </summary>
    bool _isStale, _isRefused;

    public UiStatRowElement()
    {
        this.Sized(1032, StatRow.Height);
        _row = Add(new StatRow(LoadSpriteService.LoadStatIcon(StatType.attack), "").Fill());
        _highLightObj = Add(new Image(Art.Sprite("ui/row").White) { Tint = Palette.Accent.Fade(0.45f), Alpha = 0 }.Fill());
        _beckoning = _row.Add(new Beckoning("ui/row") { Call = () => PlayerService.CampaignService.SuggestsTraining(StatType) }.Fill());
        _beckoning.Object.SiblingIndex = 1;
        _upgradeBtn = _row.Action(new SpentButtonHoldUI().Named("upgrade"));
        _upgradeBtn.OnClick += OnClickUpgrade;
        _upgradeBtn.OnPointerUp += OnRelease;

        _lockObj = Add(new Button().Fill().Named("lock"));
        // StatType is read at the tap, so the lock leads to the right stat after the row has been
        // given another one.
        _lockObj.OnClick += () => PlayerService.DirectionService.GotoFeature(DirectionType.enhance_stat, (int)Stats.GetStatToTrainFor(StatType));
        _lockObj.Add(new Image(Art.Sprite("ui/row").White) { Tint = Palette.Dark.Fade(0.55f) }.Fill());
        _lockObj.Add(Pieces.IconWell(Art.Sprite("icons/lock")).At(10, 7, 84, 84));
        _unlockRequireTxt = _lockObj.Add(Pieces.Text(Styles.Small with { Size = 27 }, align: Align.Right).Fill(550, 0, 28, 2));
    }

    public StatType StatType { get; private set; } = StatType.attack;

    public Widget UpgradeButton => _upgradeBtn;

    /// <summary>Whether the row glows, because training this stat helps after a defeat.</summary>
    public bool IsBeckoning => _beckoning.IsOn;

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    protected override void OnCreated()
    {
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, message =>
        {
            // Health is left out here. Its row is updated by OnClickUpgrade, or through
            // player_stat_change.
            if (message.StatType != StatType || StatType == StatType.health) return;
            LoadChangeInfo();
            CheckUnlockStat();
        });
        this.Sub<StatType>(MessageId.player_stat_reach_level_condition, stat =>
        {
            if (stat != StatType) return;
            LoadChangeInfo();
            CheckUnlockStat();
        });
        // Stats may change several times in a frame, so OnUpdate updates the row.
        this.Sub(MessageId.player_stat_change, () => _isStale = true);
        this.Sub(MessageId.hero_change, () => _isStale = true);
        // The player may still hold the button when a page opens.
        this.Sub<bool>(MessageId.on_in_main_menu, _ => _upgradeBtn.StopHolding());
    }

    /// <summary>Shows a stat. A button that is still held buys nothing more.</summary>
    public void Initialize(StatType statType)
    {
        // Tells OnClickUpgrade that the row was bound anew during its call.
        _timesInitialized++;
        // Must come before the stat changes, or the hold would go on buying levels of the new
        // stat.
        _upgradeBtn.StopHolding();
        Tween.Kill(_highLightObj);
        _highLightObj.Alpha = 0;
        ResetNumberUpgrade();
        // The calls below read this property, so it has to be set before them.
        StatType = statType;
        this.Named(statType.ToString());
        _row.Icon = LoadSpriteService.LoadStatIcon(statType);
        _row.Name = GetLocalizedString(statType.ToString());
        CheckUnlockStat();
        LoadChangeInfo();
        _unlockRequireTxt.Text = UnlockRequirement(statType);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_isStale) LoadChangeInfo();
    }

    void LoadChangeInfo()
    {
        _isStale = false;
        // OnClickUpgrade checks this stored price, not a fresh one, so it must be loaded again
        // whenever the stat or its level changes.
        _currentCost = Stats.GetCostEnhance(StatType);
        bool isMax = Stats.IsMaxLevel(StatType), isLocked = !Stats.IsUnlockStat(StatType);
        _row.Value = isLocked ? "" : Stats.GetValueText(StatType);
        _row.Note = GetLocalizedString("trained_level_x", Stats.GetStatLevel(StatType));
        _row.Gain = isMax || isLocked ? "" : $"+{Player.Stats.TextOfGain(StatType, Stats.GetGain(StatType))}";
        if (isMax) _upgradeBtn.SetMax();
        else _upgradeBtn.Show(_currentCost);
    }

    public void Flash(float seconds) => Tween.Run(_highLightObj, "flash", seconds, t => _highLightObj.Alpha = 1 - t, Ease.QuadIn);

    void CheckUnlockStat()
    {
        // Exactly one of the two is visible: the button for an unlocked stat, the lock over the
        // row for any other.
        _upgradeBtn.Visible = Stats.IsUnlockStat(StatType);
        _lockObj.Visible = !_upgradeBtn.Visible;
    }

    /// <summary>
    /// A stat without a case here shows an empty text on its lock.
    /// </summary>
    static string UnlockRequirement(StatType statType) => statType switch
    {
        StatType.double_shot => GetLocalizedString("require_attack_speed_max_level"),
        StatType.triple_shot => GetLocalizedString("require_double_shoot_max_level"),
        StatType.adv_atk => GetLocalizedString("require_triple_shot_level_x", Stats.GetNeed(statType)?.Level),
        StatType.damage_bonus_enemy => GetLocalizedString("require_adv_atk_level_x", Stats.GetNeed(statType)?.Level),
        _ => "",
    };

    void OnClickUpgrade()
    {
        if (!_currentCost.CanPay)
        {
            // The held button keeps trying, and buys again once there is enough gold.
            if (!_isRefused) _upgradeBtn.Punch(0.06f);
            _isRefused = true;
            return;
        }
        Flash(0.3f);
        _row.Pulse();
        // A stat at its highest level moves to the end, so this row may show another stat after the call.
        int before = _timesInitialized;
        // If the row was bound anew, Initialize has already loaded it and reset the hold. Counting
        // these levels then would speed up purchases of the wrong stat. The amount bought comes
        // back in totalLevelAdd and is counted instead of _levelAdd.
        if (Stats.OnStatEnhance(StatType, _levelAdd, out int totalLevelAdd) && before == _timesInitialized)
        {
            LoadChangeInfo();
            CheckUnlockStat();
            IncreaseNumberUpgrade(totalLevelAdd);
            TrainingLight.Send(_row.Picture);
        }
        AudioUtil.PlaySfx(AudioClipName.enhance_stat);
    }

    /// <summary>
    /// The first 100 levels of a hold are bought singly, then 10 at a time. If each of those is
    /// bought in full, 90 more purchases bring the count to 1000, and 20 at a time follow.
    /// </summary>
    void IncreaseNumberUpgrade(int levelAdd)
    {
        _numberUpgrade += levelAdd;
        if (_numberUpgrade >= 1000) _levelAdd = 20;
        else if (_numberUpgrade >= 100) _levelAdd = 10;
    }

    void ResetNumberUpgrade() => (_numberUpgrade, _levelAdd) = (0, 1);

    /// <summary>
    /// The change of power is shown once for the whole hold, not for each purchase.
    /// </summary>
    void OnRelease()
    {
        _isRefused = false;
        UIService.ShowToastPowerChange(Stats.GetPower());
        ResetNumberUpgrade();
    }
}
