using Base;
using Sound;
using static Localize.LocalizeService;

namespace Skills;

/// <summary>Holds a skill that wants to come along, until the player has chosen a place for it. The skill can hardly wait.</summary>
public sealed class BoardSkillSelecting : Widget
{
    const float ShakeSeconds = 0.5f, ShakeStrength = 14;

    readonly SkillElement _skillElement;
    int _skillSelecting;

    public BoardSkillSelecting()
    {
        Add(Pieces.Panel().Fill());
        Add(Pieces.Text(Styles.Name, GetLocalizedString("choose_skill_slot"), Align.Center).Across(24, 50, 40, 40));
        _skillElement = Add(new SkillElement { TakesTouches = false }.Anchored(0.5f, 0.5f, SkillElement.Width, SkillElement.Height, 0, 10));
        _skillElement.Object.Scale = new Vector2(1.5f);
        var endSelectingBtn = Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("cancel")).Anchored(0.5f, 0, 380, 96, 0, 78).Named("cancel"));
        endSelectingBtn.OnClick += Cancel;
    }

    protected override void OnCreated() => this.Sub<int>(MessageId.skill_selecting_chosen, Choose);

    public void InitData(int skillSelecting)
    {
        _skillSelecting = skillSelecting;
        _skillElement.InitData(skillSelecting, isPreviewItem: true);
        Visible = true;
    }

    public void Cancel()
    {
        Visible = false;
        this.Pub(MessageId.skill_selecting_cancel);
    }

    void Choose(int slot)
    {
        if (!Visible) return;
        Visible = false;
        var result = PlayerService.SkillService.EquipSkill(_skillSelecting, slot);
        if (result.LogicCode == LogicCode.SUCCESS) AudioUtil.PlaySfx(AudioClipName.equip);
        else UIService.ShowLogicCodePopup(result.LogicCode);
    }

    /// <summary>Back and forth, ever less, and again.</summary>
    protected override void OnUpdate(float seconds)
    {
        var time = (float)(Loop.RealTime % (2 * ShakeSeconds)) / ShakeSeconds;
        var strength = Math.Abs(time - 1);
        _skillElement.Object.Rotation = ShakeStrength * strength * MathF.Sin(time * 5 * MathF.Tau);
    }
}
