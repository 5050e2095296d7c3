using Notification;
using Sound;
using VelBase.ViewNavigator;
using static Localize.LocalizeService;

namespace Skills;

/// <summary>All skills that there are, below the places of those that are taken along.</summary>
public sealed class SheetSkillUI : Sheet
{
    const float Gap = 24, Pitch = SkillElement.Width + Gap;
    const float RowGap = 18, MostRowGap = 48;
    /// <summary>Columns come in sets as wide as the row of places.</summary>
    const int ColumnSet = 6, MostColumns = 12;
    const float SetWidth = ColumnSet * Pitch - Gap, GridTop = 222;
    /// <summary>The open tab rises over the sheet's lower edge.</summary>
    const float ButtonHeight = 88, ButtonBottom = 32;

    readonly BaseButtonUI enhanceAllBtn, equipButton;
    readonly Label totalOwnedEffectTxt;
    readonly ScrollView _scroll;
    readonly Grid skillParent;
    readonly BoardSkillSelecting boardSkillSelecting;
    readonly List<SkillEquippedSlotUI> skillEquippedSlotList = [];
    readonly List<SkillElement> _allSkillElements = [];
    bool _isInSkillTutorial;

    public SheetSkillUI()
    {
        var tray = Add(new Image("ui/segment").Anchored(0.5f, 1, SetWidth, 138, 0, -87));
        var slots = tray.Add(new Stack { Horizontal = true, Gap = Pitch - SkillEquippedSlotUI.Side, Along = 0.5f }.Fill());
        for (var slot = SkillConstant.SKILL_SLOT_START; slot <= SkillConstant.SKILL_SLOT_MAX; slot++)
            skillEquippedSlotList.Add(slots.Add(new SkillEquippedSlotUI(slot).Named($"slot_{slot}")));

        var total = Add(Pieces.Row().Anchored(0.5f, 1, SetWidth, 52, 0, -190));
        total.Add(Pieces.Text(Styles.Small with { Size = 28 }, GetLocalizedString("all_skills_owned_effect")).Fill(24, 0, 360, 2));
        totalOwnedEffectTxt = total.Add(Pieces.Text(Styles.Name, align: Align.Right).Fill(680, 0, 24, 2));

        _scroll = Add(new ScrollView().Fill(0, GridTop, 0, ButtonBottom + ButtonHeight + 6));
        skillParent = _scroll.SetContent(new Grid
        {
            Columns = ColumnSet, Cell = new Vector2(SkillElement.Width, SkillElement.Height), Gap = new Vector2(Gap, RowGap), Padding = new Insets(0, 16, 0, 20),
        });

        equipButton = Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("auto_equip")).Named("auto_equip"));
        equipButton.OnClick += QuickEquip;
        enhanceAllBtn = Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("enhance_all")).Named("enhance_all"));
        enhanceAllBtn.OnClick += EnhanceAll;
        enhanceAllBtn.Add(new NotificationObserver(NotificationType.skill_enhance));
        var half = (SetWidth - Gap) / 2;
        equipButton.Anchored(0.5f, 0, half, ButtonHeight, -(half + Gap) / 2, ButtonBottom + ButtonHeight / 2);
        enhanceAllBtn.Anchored(0.5f, 0, half, ButtonHeight, (half + Gap) / 2, ButtonBottom + ButtonHeight / 2);

        boardSkillSelecting = Add(new BoardSkillSelecting { Visible = false });
        (boardSkillSelecting.AnchorMin, boardSkillSelecting.AnchorMax) = (new(0.5f, 0), new(0.5f, 1));
        (boardSkillSelecting.SizeDelta, boardSkillSelecting.AnchoredPosition) = (new(SetWidth, -164 - ButtonBottom), new(0, (ButtonBottom - 164) / 2));
    }

    protected override void OnCreated()
    {
        this.Sub<int>(MessageId.skill_selecting, StartPlacing);
        this.Sub<EquipSkillMessage>(MessageId.skill_equipped, _ => ReloadAllSkills());
        this.Sub(MessageId.skill_enhanced, Reload);
        this.Sub(MessageId.skill_fused, Reload);
        this.Sub(MessageId.skill_new_owned, Reload);
        this.Sub<int>(MessageId.skill_selecting_chosen, _ => ShowSkills(true));
        this.Sub(MessageId.skill_selecting_cancel, () =>
        {
            ShowSkills(true);
            if (_isInSkillTutorial) ShowTutorialHand().Forget();
        });
    }

    protected override void OnResized()
    {
        skillParent.Columns = Math.Clamp((int)(Size.X / (SetWidth + Gap)) * ColumnSet, ColumnSet, MostColumns);
        SpreadRows();
    }

    void SpreadRows() => skillParent.SpreadRows(Size.Y - GridTop - ButtonBottom - ButtonHeight, RowGap, MostRowGap);

    public override Task WillEnter(object?[] args)
    {
        if (_allSkillElements.Count == 0)
            foreach (var skillId in Singleton.Of<LoadResourceService>().LoadCsv<SkillConfigData>().GetAllSkillId())
            {
                var element = skillParent.Add(new SkillElement().Named($"skill_{skillId}"));
                element.InitData(skillId, isPreviewItem: false);
                _allSkillElements.Add(element);
            }
        SpreadRows();
        Reload();
        return Task.CompletedTask;
    }

    void Reload()
    {
        if (boardSkillSelecting.Visible) boardSkillSelecting.Cancel();
        var total = PlayerService.SkillService.GetTotalOwnedEffectByStats().GetStatDetailInTextWithColor();
        totalOwnedEffectTxt.Text = total.Length > 0 ? total : "0";
        ReloadAllSkills();
        enhanceAllBtn.SetInteractable(PlayerService.SkillService.CanEnhanceAll());
        equipButton.SetInteractable(PlayerService.SkillService.GetFirstOwnedSkill() != SkillConstant.SKILL_NONE);
    }

    void ReloadAllSkills()
    {
        ShowSkills(true);
        foreach (var element in _allSkillElements) element.LoadData();
    }

    void ShowSkills(bool isShown) => _scroll.Visible = enhanceAllBtn.Visible = equipButton.Visible = isShown;

    void StartPlacing(int skillId)
    {
        boardSkillSelecting.InitData(skillId);
        ShowSkills(false);
        if (_isInSkillTutorial) ShowTutorialHand().Forget();
    }

    static void QuickEquip()
    {
        PlayerService.SkillService.QuickEquip();
        AudioUtil.PlaySfx(AudioClipName.equip);
    }

    static void EnhanceAll()
    {
        PlayerService.SkillService.EnhanceAllSkills();
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }

    /// <summary>Points at the first empty place while a skill looks for one, else at the first skill.</summary>
    public async Task ShowTutorialHand()
    {
        _isInSkillTutorial = true;
        // The sheet has to be laid out first.
        await Wait.Frames(3, Lifetime);
        if (boardSkillSelecting.Visible)
        {
            if (skillEquippedSlotList.Find(slot => slot.SkillId == SkillConstant.SKILL_NONE) is { } free) TutorialHand.PointAt(free);
            return;
        }
        var first = PlayerService.SkillService.GetFirstOwnedSkill();
        if (_allSkillElements.Find(element => element.SkillId == first) is not { } target) return;
        _scroll.Offset = 0;
        TutorialHand.PointAt(target);
    }

    public void HideTutorialHand()
    {
        _isInSkillTutorial = false;
        TutorialHand.Hide();
    }
}
