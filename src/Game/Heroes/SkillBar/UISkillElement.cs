namespace Skills;

/// <summary>A slot of the skill bar: a skill with its cooldown, a plus that leads to the skills, or a lock.</summary>
public sealed class UISkillElement : Widget, IFeaturePlace
{
    static readonly Sprite s_plus = Art.Sprite("icons/plus"), s_lock = Art.Sprite("icons/lock");

    readonly SkillButton _button;
    readonly Image _running;
    readonly int _slot;
    float _skillCooldownTime;

    public UISkillElement(int slot)
    {
        _slot = slot;
        _button = Add(new SkillButton().Fill());
        _button.OnClick += Click;
        // The light rarely covers the cooldown's seconds: they usually appear only when the skill ends.
        var light = new Image(Art.Sprite("ui/skill").White) { Tint = Palette.Accent.Fade(0.3f), Filling = Filling.Pie, Visible = false };
        _running = Add(light.Fill(10, 10, 10, 10));
    }

    static Collectibles.Places Places => PlayerService.SkillService.Skills.Places;

    public int SkillId { get; private set; } = SkillConstant.SKILL_NONE;
    public bool Holds(FeatureType feature) => feature == Places.GetFeature(_slot);

    /// <summary>Raised with the skill's id after a tap.</summary>
    public event Action<int>? Cast;

    protected override void OnCreated()
    {
        this.Sub(MessageId.skill_refresh_cool_down_new_mode, DisableCoolDown);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, ShowIcon);
        this.Sub(MessageId.on_enter_game_mode, ShowIcon);
        this.Sub(MessageId.on_in_main_menu, ShowIcon);
    }

    public void InitData(int skillId)
    {
        SkillId = skillId;
        DisableCoolDown();
        ShowIcon();
    }

    void ShowIcon()
    {
        // The plus leads to the page of skills. Only the main screen has this page, and a fight outside the campaign would cover it.
        bool leadsNowhere = !UIService.IsInMainMenu || ManagerModeBase.Instance is { gameplayMode: not GameplayMode.campaign };
        var icon = SkillId != SkillConstant.SKILL_NONE ? LoadSpriteService.LoadSkillIconSquare(SkillId)
            : !Places.IsOpen(_slot) ? s_lock : leadsNowhere ? null : s_plus;
        (_button.Icon, _button.Interactable) = (icon, icon != null);
    }

    public void SetSkillCooldown(float time) => _skillCooldownTime = time;

    public void SetRemainTime(float value, bool showCoolDownImage) =>
        _button.SetCooldown(showCoolDownImage ? Math.Max(0, value) : 0, _skillCooldownTime);

    /// <summary>Shows a light over the running skill.</summary>
    /// <param name="left">Share of the button in the light.</param>
    public void SetActivating(float left) => (_running.Visible, _running.Amount) = (true, left);

    public void DisableCoolDown()
    {
        HideRunning();
        _button.SetCooldown(0, 0);
    }

    public void HideRunning() => _running.Visible = false;

    void Click()
    {
        var slot = PlayerService.UnlockFeatureService.GetUnlockFeatureData(Places.GetFeature(_slot));
        if (SkillId != SkillConstant.SKILL_NONE) Cast?.Invoke(SkillId);
        else if (!slot.IsUnlocked) UIService.ShowToastNotification(slot.UnlockLocalizedMessage ?? "");
        else this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_skill, -1));
    }
}
