/*
 * Draws one slot with its skill's icon, a plus or no icon, and adds a corner button that takes the
 * skill out of the slot.
 */
using Collectibles;

namespace Skills;

/// <summary>A slot of the skill bar, on the page where skills are chosen.</summary>
public sealed class SkillEquippedSlotUI : PlaceUI
{
    public const float Side = 120;
    static readonly Sprite s_plus = Art.Sprite("icons/plus");

    readonly SkillButton _button;
    readonly BaseButtonUI _unEquipBtn;

    public SkillEquippedSlotUI(int slot) : this(slot, new SkillButton()) { }

    /// <summary>
    /// Takes the button as a parameter so that the base class and the field share one instance.
    /// </summary>
    SkillEquippedSlotUI(int slot, SkillButton button) : base(PlayerService.SkillService.Skills, slot, button, "ui/skill")
    {
        _button = button;
        this.Sized(Side, Side);
        _unEquipBtn = Add(CollectibleCell.CornerButton("ui/btn-danger", "icons/minus").Named("quick_unequip"));
        _unEquipBtn.OnClick += () => PlayerService.SkillService.Skills.Places.UnEquip(Id);
    }

    protected override void Show(int id, bool isCalling)
    {
        bool isFilled = id != CollectibleKind.None;
        _button.Icon = isFilled ? PlayerService.SkillService.Skills.Table.GetIcon(id) : IsFree ? s_plus : null;
        // An empty slot is dimmed unless isCalling is set; a filled one is fully visible, but
        // loses its removal button while isCalling is set.
        _button.Picture.Alpha = isFilled || isCalling ? 1 : BaseButtonUI.NotReadyAlpha;
        _unEquipBtn.Visible = isFilled && !isCalling;
    }
}
