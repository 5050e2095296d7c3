using System.Text.RegularExpressions;
using Base;
using Player;
using Sound;
using Sprites;
using static Localize.LocalizeService;

namespace Skills;

/// <summary>All about one skill, and all that can be done with it.</summary>
public sealed partial class ModalSkillDetail : ModalFrame
{
    const float ButtonHeight = 110, Gap = 24;

    readonly DetailPanel _summary;
    readonly EffectImage _growing;
    readonly ProcessLevelDetailUI _levelDetailUI;
    readonly Label _descriptionTxt, _ownedEffectTxt;
    readonly Stack _buttonContainter;
    readonly BaseButtonUI _equipBtn, _removeBtn, _enhanceBtn, fuseBtn;
    readonly Widget _notOwnedObj;
    int _skillId;

    /// <summary>What grows with the level shall catch the eye.</summary>
    [GeneratedRegex(@"\d[\d.]*(\u00a0?%|\u00a0s\b)?")]
static partial Regex Numbers { get; }

    static SkillService _skillService => PlayerService.SkillService;

    public ModalSkillDetail() : base(GetLocalizedString("resource_type_skill"))
    {
        _summary = Body.Add(new DetailPanel());
        _growing = _summary.Add(new EffectImage().At(117, 140, 0, 0));
        _levelDetailUI = _summary.Add(new ProcessLevelDetailUI().At(236, 142, 664, 52));

        _descriptionTxt = Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }).Sized(Width - 24, 0));

        var owned = Body.Add(Pieces.Row().Sized(Width, 72));
        owned.Add(Pieces.Text(Styles.Small with { Size = 28 }, GetLocalizedString("owned_effect")).Fill(24, 0, 400, 2));
        _ownedEffectTxt = owned.Add(Pieces.Text(Styles.Name, align: Align.Right).Fill(540, 0, 24, 2));

        _buttonContainter = Body.Add(new Stack { Horizontal = true, Gap = Gap, Along = 0.5f }.Sized(Width, ButtonHeight));
        _equipBtn = AddButton(ButtonLook.Secondary, "equip", 380, Equip);
        _removeBtn = AddButton(ButtonLook.Secondary, "remove_skill", 380, Remove);
        _enhanceBtn = AddButton(ButtonLook.Primary, "enhance", Width - 380 - Gap, Enhance);
        fuseBtn = AddButton(ButtonLook.Primary, "fuse", Width - 380 - Gap, Fuse);
        _notOwnedObj = _buttonContainter.Add(new Stack { Horizontal = true, Gap = 12, FitWidth = true }.Sized(0, ButtonHeight));
        _notOwnedObj.Add(new Image("icons/lock").Sized(64, 64));
        _notOwnedObj.Add(new Label(Styles.Name with { Color = Palette.Quiet }, GetLocalizedString("unowned")) { FitWidth = true }.Sized(0, 64));
    }

    BaseButtonUI AddButton(ButtonLook look, string name, float width, Action click)
    {
        var button = _buttonContainter.Add(new BaseButtonUI(look, GetLocalizedString(name)).Sized(width, ButtonHeight).Named(name));
        button.OnClick += click;
        return button;
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [int skillId, ..]) _skillId = skillId;
        ShowSkillDetail();
        return Task.CompletedTask;
    }

    public void ShowSkillDetail()
    {
        var rarity = _skillService.GetSkillRarity(_skillId);
        _summary.Show(LoadSpriteService.LoadSkillIconSquare(_skillId), rarity, GetLocalizedString(SkillService.NameKey(_skillId)),
            FormattableString.Invariant($"{GetLocalizedString($"{rarity}")}  ·  {GetLocalizedString("cooldown")} {_skillService.GetCooldownTime(_skillId):0.#}s"));
        ReloadData();
    }

    /// <summary>What changes with a level.</summary>
    public void ReloadData()
    {
        var level = _skillService.GetSkillLevel(_skillId, out var require);
        _levelDetailUI.SetData(level, _skillService.GetSkillFragmentOwned(_skillId), require, _skillService.IsMaxLevel(_skillId));
        _ownedEffectTxt.Text = _skillService.GetSingleSkillOwnedEffectByStats(_skillId).GetStatDetailInTextWithColor();
        _descriptionTxt.Text = Numbers.Replace(_skillService.GetSkillDescription(_skillId), $"<color=#{Stats.COLOR_FORMAT}>$0</color>");

        var isOwned = _skillService.IsOwnedSkill(_skillId);
        var isEquipped = _skillService.IsSkillEquipped(_skillId);
        _notOwnedObj.Visible = !isOwned;
        _equipBtn.Visible = isOwned && !isEquipped;
        _removeBtn.Visible = isEquipped;
        _enhanceBtn.Visible = isOwned && !_skillService.IsMaxLevel(_skillId);
        _enhanceBtn.SetInteractable(_skillService.CanEnhance(_skillId));
        fuseBtn.Visible = _skillService.CanFuseSkill(_skillId);
    }

    void Equip()
    {
        UIService.CloseModal(this, playAnimation: false);
        this.Pub(MessageId.skill_selecting, _skillId);
    }

    void Remove()
    {
        _skillService.UnEquipSkill(_skillId);
        Close();
    }

    void Enhance()
    {
        _skillService.EnhanceOneSkill(_skillId);
        ReloadData();
        _growing.Effect.Start("enhance");
        _ownedEffectTxt.Punch(0.1f);
        _levelDetailUI.Punch(0.06f);
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }

    void Fuse()
    {
        var result = _skillService.FuseOneSkill(_skillId, forceNotSave: false);
        if (result is not { LogicCode: LogicCode.SUCCESS, Reward: { } reward })
        {
            UIService.ShowLogicCodePopup(result.LogicCode);
            return;
        }
        UIService.CloseModal(this, playAnimation: false);
        UIService.ShowFuseEnhanceModal(new List<ResourceItem> { reward }, false);
    }

    /// <summary>Shows a new player how to take the skill along.</summary>
    public async Task ShowTutorialHand()
    {
        // The modal has to be laid out first.
        await Wait.Frames(3, Lifetime);
        if (_equipBtn.Visible) TutorialHand.PointAt(_equipBtn);
    }

    public static void HideTutorialHand() => TutorialHand.Hide();
}
