using Base;
using Sound;
using Sprites;

namespace Skills;

/// <summary>
/// A skill among others: its picture on the plate of its rarity, its level, its copies below. A tap tells all about it; the corner takes it
/// along or leaves it behind.
/// </summary>
public sealed class SkillElement : Widget
{
    public const float Width = 152, Height = Width + 6 + BarHeight;
    const float BarHeight = 34;

    readonly ItemCell _cell;
    readonly EffectImage _growing;
    readonly ProcessLevelItemUI processLevelUI;
    readonly Image _canEnhance;
    readonly BaseButtonUI quickEquipBtn, quickUnEquipBtn;
    int _level;
    bool _isPreviewItem;

    public SkillElement()
    {
        this.Sized(Width, Height);
        _cell = Add(new ItemCell().At(0, 0, Width, Width).Named("cell"));
        _cell.OnClick += Open;
        _growing = Add(new EffectImage().At(Width / 2, Width * 0.8f, 0, 0));
        processLevelUI = Add(new ProcessLevelItemUI().At(0, Width + 6, Width, BarHeight));
        _canEnhance = Add(new Image(LoadSpriteService.LoadPowerArrowIcon(isUp: true)) { KeepShape = true }.At(Width - 36, Width - 26, 46, 46));
        quickEquipBtn = Add(CornerButton("ui/btn-claim", "icons/plus").Named("quick_equip"));
        quickEquipBtn.OnClick += QuickEquip;
        quickUnEquipBtn = Add(CornerButton("ui/btn-danger", "icons/minus").Named("quick_unequip"));
        quickUnEquipBtn.OnClick += () => PlayerService.SkillService.UnEquipSkill(SkillId);
    }

    public int SkillId { get; private set; } = SkillConstant.SKILL_NONE;

    /// <summary>The button in the upper right corner of a cell.</summary>
    internal static BaseButtonUI CornerButton(string sprite, string icon)
    {
        var button = new BaseButtonUI(sprite) { Visible = false }.Anchored(1, 1, 54, 54, -14, -14);
        button.Add(new Image(icon).Fill(4, 2, 4, 6));
        return button;
    }

    internal static void OpenDetail(int skillId) => UIService.OpenModalAsync(ModalType.modal_skill_detail, args: skillId).Forget();

    /// <param name="isPreviewItem">Only tells what the skill is; nothing can be done with it.</param>
    public void InitData(int skillId, bool isPreviewItem)
    {
        (SkillId, _isPreviewItem, _level) = (skillId, isPreviewItem, 0);
        _cell.Show(LoadSpriteService.LoadSkillIconSquare(skillId), PlayerService.SkillService.GetSkillRarity(skillId));
        LoadData();
    }

    public void LoadData()
    {
        var skills = PlayerService.SkillService;
        var isOwned = skills.IsOwnedSkill(SkillId);
        var isEquipped = skills.IsSkillEquipped(SkillId);
        var before = _level;
        _level = skills.GetSkillLevel(SkillId, out var require);
        _cell.Count = $"Lv.{_level}";
        processLevelUI.SetData(skills.GetSkillFragmentOwned(SkillId), require, skills.IsMaxLevel(SkillId));
        _cell.IsLocked = !isOwned;
        Alpha = isOwned ? 1 : 0.75f;
        _cell.IsInUse = isEquipped && _isPreviewItem;
        _canEnhance.Visible = !_isPreviewItem && (skills.CanEnhance(SkillId) || skills.CanFuseSkill(SkillId));
        quickEquipBtn.Visible = !_isPreviewItem && isOwned && !isEquipped;
        quickUnEquipBtn.Visible = !_isPreviewItem && isEquipped;
        if (before > 0 && _level > before && IsEnabled) Celebrate();
    }

    /// <summary>Marks a level that is too low for something.</summary>
    public void SetLevelColor(int levelCompare, Color color) => _cell.CountColor = _level < levelCompare ? color : Palette.Text;

    void Celebrate()
    {
        _cell.Punch();
        _growing.Effect.Start("enhance");
    }

    void Open()
    {
        if (_isPreviewItem) FeatureLinks.ShowPreview(ResourceType.skill, SkillId, false);
        else OpenDetail(SkillId);
    }

    /// <summary>Where no open slot is free, the player chooses one.</summary>
    void QuickEquip()
    {
        if (PlayerService.SkillService.TryQuickEquipSkill(SkillId).LogicCode == LogicCode.SUCCESS) AudioUtil.PlaySfx(AudioClipName.equip);
        else this.Pub(MessageId.skill_selecting, SkillId);
    }
}
