using Sprites;
using UnlockFeature;

namespace Skills;

/// <summary>A place for a skill that is taken along. While the player looks for one, the open places call for it.</summary>
public sealed class SkillEquippedSlotUI : Widget
{
    public const float Side = 120;
    static readonly Sprite s_plus = Art.Sprite("icons/plus");

    readonly SkillButton selectBtn;
    readonly BaseButtonUI quickUnEquipBtn;
    readonly Image selectingObj;

    public SkillEquippedSlotUI(int slot)
    {
        Slot = slot;
        this.Sized(Side, Side);
        selectBtn = Add(new SkillButton().Fill());
        selectBtn.OnClick += Click;
        quickUnEquipBtn = Add(SkillElement.CornerButton("ui/btn-danger", "icons/minus").Named("quick_unequip"));
        quickUnEquipBtn.OnClick += () => PlayerService.SkillService.UnEquipSkill(SkillId);
        selectingObj = Add(new Image("icons/arrow") { Visible = false, KeepShape = true }.Anchored(0.5f, 1, 76, 76));
        selectingObj.Object.Rotation = -90;
        Add(new UIUnlockFeature(SkillService.GetSkillSlotFeatureType(slot), shape: "ui/skill"));
    }

    public int Slot { get; }
    public int SkillId { get; private set; } = SkillConstant.SKILL_NONE;

    public bool IsUnlocked() => SkillService.IsSlotUnlocked(Slot);

    protected override void OnCreated()
    {
        this.Sub<EquipSkillMessage>(MessageId.skill_equipped, message =>
        {
            if (message.slotId != Slot) return;
            LoadData();
            if (SkillId != SkillConstant.SKILL_NONE) selectBtn.Punch();
        });
        this.Sub<int>(MessageId.skill_selecting, _ => CallForSkill());
        this.Sub(MessageId.skill_selecting_cancel, LoadData);
        this.Sub<int>(MessageId.skill_selecting_chosen, _ => LoadData());
    }

    protected override void OnEnabled() => LoadData();

    public void LoadData()
    {
        SkillId = PlayerService.SkillService.GetSkillInSlot(Slot);
        var isFilled = SkillId != SkillConstant.SKILL_NONE;
        selectBtn.Icon = isFilled ? LoadSpriteService.LoadSkillIconSquare(SkillId) : s_plus;
        selectBtn.Interactable = quickUnEquipBtn.Visible = isFilled;
        selectingObj.Visible = false;
    }

    void CallForSkill()
    {
        if (!IsUnlocked()) return;
        selectingObj.Visible = selectBtn.Interactable = true;
        quickUnEquipBtn.Visible = false;
    }

    protected override void OnUpdate(float seconds)
    {
        if (selectingObj.Visible) selectingObj.AnchoredPosition = new Vector2(0, 14 * MathF.Abs(MathF.Sin((float)Loop.RealTime * 4)));
    }

    void Click()
    {
        if (selectingObj.Visible) this.Pub(MessageId.skill_selecting_chosen, Slot);
        else SkillElement.OpenDetail(SkillId);
    }
}
