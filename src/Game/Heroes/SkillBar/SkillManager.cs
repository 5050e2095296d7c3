namespace Skills;

/// <summary>The bar of equipped skills. It casts and updates them, and counts their cooldowns.</summary>
public sealed class SkillManager : Widget
{
    const float FirstLeft = 34, Step = 150, Top = 764, Side = 116;
    /// <summary>Distance from the window's upper edge to this widget's middle, in the campaign and in other fights.</summary>
    const float Middle = 445, LowMiddle = 1350;
    /// <summary>Seconds left below which a cooldown is removed.</summary>
    const float ForgottenAt = -1;

    readonly Dictionary<int, UISkillElement> skillElements = [];
    readonly OrderedDictionary<int, SkillChecker> _skillCooldown = [];
    /// <summary>Skills from the pool, which run or wait for an enemy.</summary>
    readonly Dictionary<int, SkillBase> _spawnedSkills = [];
    readonly List<SkillBase> _activatingSkills = [];
    readonly List<SkillChecker> _counting = [];
    readonly Dictionary<int, float> _skillRemoveWhenActive = [];
    readonly AutoSkillButton autoSkillBtn;
    bool _isAutoSkill;

    public SkillManager()
    {
        for (int slot = SkillConstant.SKILL_SLOT_START; slot <= SkillConstant.SKILL_SLOT_MAX; slot++)
        {
            var element = Add(new UISkillElement(slot).At(FirstLeft + Step * (slot - SkillConstant.SKILL_SLOT_START), Top, Side, Side).Named($"skill_{slot}"));
            element.Cast += ActiveSkillByClick;
            skillElements[slot] = element;
        }
        autoSkillBtn = Add(new AutoSkillButton().At(954, 776, 108, 92));
        autoSkillBtn.OnClick += OnClickAutoSkill;
    }

    protected override void OnCreated()
    {
        this.Sub<int>(MessageId.skill_exit, OnSkillExit);
        this.Sub<EffectData>(MessageId.effect_cooldown_skill_effect_active, OnCooldownSkillEffectActive);
        this.Sub<EquipSkillMessage>(MessageId.skill_equipped, OnNewSkillEquipped);
        this.Sub(MessageId.skill_refresh_cool_down_new_mode, RefreshAllSkillCooldown);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, InitAutoSkill);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Greet);
        this.Sub(MessageId.skill_new_owned, Greet);
        this.Sub<GameplayMode>(MessageId.on_enter_game_mode, mode =>
            AnchoredPosition = new Vector2(0, mode == GameplayMode.campaign ? -Middle : -LowMiddle));
    }

    public void Initialize()
    {
        InitAutoSkill();
        Greet();
        foreach (var (slot, skillId) in PlayerService.SkillService.Skills.Places.Held) GetElement(slot)?.InitData(skillId);
    }

    void Greet() => IsShown = PlayerService.SkillService.OwnsAnySkill && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.skill);

    void InitAutoSkill()
    {
        _isAutoSkill = PlayerService.SkillService.GetAutoSkill();
        autoSkillBtn.Show(_isAutoSkill, isMoving: _isAutoSkill && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.auto_skill));
    }

    void OnClickAutoSkill()
    {
        PlayerService.SkillService.OnChangeAutoSkill(!_isAutoSkill);
        InitAutoSkill();
        if (_isAutoSkill) FirebaseButtonClickTracker.LogButtonClick("auto_skill", $"{PlayerService.CampaignService.GetCurrentStage()}");
    }

    public UISkillElement? GetElement(int slot) => skillElements.GetValueOrDefault(slot);

    public UISkillElement? GetElementBySkill(int skillId)
    {
        foreach (var element in skillElements.Values)
            if (element.SkillId == skillId) return element;
        return null;
    }

    // --- Casting ---

    /// <summary>Whether the skill's cooldown is over.</summary>
    public bool IsSkillCooldown(int skillId) => !_skillCooldown.TryGetValue(skillId, out var checker) || checker.remainTime <= 0;

    static bool IsBattleGoingOn => ManagerModeBase.Instance != null && ManagerModeBase.HitStop != HitStop.All;

    void ActiveSkillByClick(int skillId)
    {
        if (IsBattleGoingOn) ActiveSkill(skillId);
    }

    /// <returns>False if the skill is cooling down, is running, or would hit no enemy.</returns>
    public bool ActiveSkill(int skillId)
    {
        if (!IsSkillCooldown(skillId) || SpawnSkillById(skillId) is not { IsRunning: false } skill || !skill.CanActiveSkill()) return false;
        // The cast uses the current levels and effects.
        if (!PlayerService.SkillService.TryGetSkillEffectDataMessage(skillId, out var data)) return false;
        skill.InitData(data);
        _activatingSkills.Add(skill);
        OnUseSkill(skillId, data.skillCooldown);
        skill.OnEnter();
        return true;
    }

    SkillBase? SpawnSkillById(int skillId)
    {
        if (!_spawnedSkills.TryGetValue(skillId, out var skill) && SkillTemplates.RentSkill(skillId) is { } rented)
            _spawnedSkills[skillId] = skill = rented;
        return skill;
    }

    void OnUseSkill(int skillId, float cooldownTime)
    {
        _skillCooldown[skillId] = new SkillChecker(skillId, canCount: false, cooldownTime, GetElementBySkill(skillId));
        this.Pub(MessageId.skill_active, skillId);
    }

    void OnSkillExit(int skillId)
    {
        // A relic's cast of the same skill may have ended, while the bar's cast is still running.
        if (_spawnedSkills.TryGetValue(skillId, out var skill) && skill.IsRunning) return;
        GetElementBySkill(skillId)?.HideRunning();
        if (_skillCooldown.TryGetValue(skillId, out var checker)) checker.SetCanCount(true);
        if (skill == null) return;
        _spawnedSkills.Remove(skillId);
        // A skill that has run returns to its pool by itself. One that only waited for an enemy does not.
        if (!_activatingSkills.Remove(skill)) skill.DeSpawnSkill();
    }

    protected override void OnFixedUpdate(float seconds)
    {
        if (_isAutoSkill && IsBattleGoingOn) UpdateAutoSkill();
        // Backwards, since a skill that ends removes itself from the list.
        for (int i = _activatingSkills.Count - 1; i >= 0; i--)
            if (i < _activatingSkills.Count) Tick(_activatingSkills[i], seconds);
        UpdateCoolDown(seconds);
    }

    void Tick(SkillBase skill, float seconds)
    {
        skill.Tick(seconds);
        if (skill.IsRunning) GetElementBySkill(skill.skillId)?.SetActivating(skill.ShareLeft);
    }

    /// <summary>Casts at most one skill a step.</summary>
    void UpdateAutoSkill()
    {
        foreach (var element in skillElements.Values)
            if (element.SkillId != SkillConstant.SKILL_NONE && ActiveSkill(element.SkillId)) return;
    }

    // --- Cooldowns ---

    void UpdateCoolDown(float seconds)
    {
        _counting.Clear();
        foreach (var checker in _skillCooldown.Values)
            if (checker.canCount) _counting.Add(checker);
        foreach (var checker in _counting)
        {
            if (checker.remainTime - seconds >= ForgottenAt)
            {
                checker.SetRemainTime(checker.remainTime - seconds);
                continue;
            }
            _skillCooldown.Remove(checker.skillId);
            _skillRemoveWhenActive.Remove(checker.skillId);
        }
    }

    void RefreshAllSkillCooldown()
    {
        foreach (var checker in _skillCooldown.Values) checker.SetRemainTime(0);
    }

    void OnCooldownSkillEffectActive(EffectData effect)
    {
        if (effect.effectType == EffectType.cooldown_all_skills)
        {
            foreach (var checker in _skillCooldown.Values) Change(checker, showCoolDownImage: true);
        }
        else if (effect.effectType == EffectType.cooldown_longest_skill)
        {
            var others = _skillCooldown.Values.Where(checker => checker.skillId != effect.effectTargetId);
            var longest = others.MaxBy(checker => checker.remainTime);
            if (longest != null) Change(longest, longest.canCount);
        }

        void Change(SkillChecker checker, bool showCoolDownImage) => checker.SetRemainTime(
            EffectHelper.CalculateEffectValue(checker.remainTime, effect.effectCalculation, effect.effectValue), showCoolDownImage);
    }

    void OnNewSkillEquipped(EquipSkillMessage message)
    {
        int now = PlayerService.SkillService.Skills.Places[message.slotId];
        // QuickEquip also announces the skills that stay in their places.
        if (GetElement(message.slotId) is not { } element || element.SkillId == now) return;
        element.InitData(now);
        if (now != message.skillId) PutBackIdle(message.skillId);
        if (!_skillCooldown.TryGetValue(message.skillId, out var checker)) return;
        if (now == SkillConstant.SKILL_NONE)
        {
            _skillRemoveWhenActive[message.skillId] = checker.remainTime;
            return;
        }
        // The cooldown goes on with the time that was left when the skill was unequipped.
        if (_skillRemoveWhenActive.Remove(message.skillId, out float time))
            _skillCooldown[message.skillId] = new SkillChecker(message.skillId, canCount: true, time, element);
        else checker.SetElement(element, checker.remainTime);
    }

    void PutBackIdle(int skillId)
    {
        if (!_spawnedSkills.TryGetValue(skillId, out var skill) || skill.IsRunning) return;
        _spawnedSkills.Remove(skillId);
        skill.DeSpawnSkill();
    }
}

/// <summary>Turns automatic casting on and off. While skills are cast automatically, a light runs round the button.</summary>
public sealed class AutoSkillButton : BaseButtonUI
{
    const float TurnsPerSecond = 0.4f;
    /// <summary>Distance from the button's middle to its edges.</summary>
    static readonly Vector2 s_edge = new(46, 38);

    readonly Image _light;
    readonly Label autoSkillTxt;

    public AutoSkillButton() : base("ui/btn-claim", "ui/btn-disabled")
    {
        _light = Add(new Image("fx/spark") { Visible = false }.Anchored(0.5f, 0.5f, 40, 40));
        autoSkillTxt = Add(new Label(Styles.OnBattle with { Size = 31 }, "") { Align = Align.Center }.Fill(8, 0, 8, 8));
    }

    public void Show(bool isOn, bool isMoving)
    {
        autoSkillTxt.Text = GetLocalizedString(isOn ? "auto_on" : "auto_off");
        SetSprite(isOn);
        _light.Visible = isMoving;
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_light.Visible) return;
        // The light runs along the button's edge.
        var (sin, cos) = MathF.SinCos((float)(Loop.RealTime * TurnsPerSecond * MathF.Tau % MathF.Tau));
        _light.AnchoredPosition = s_edge * new Vector2(cos, sin) / Math.Max(Math.Abs(cos), Math.Abs(sin));
    }
}
