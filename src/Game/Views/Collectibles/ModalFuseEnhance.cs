namespace UI;

/// <summary>The result of fusing: the used and the new items, then, on a second page, all items that have gained levels.</summary>
public sealed class ModalFuseEnhance : ModalFrame
{
    const float Turn = 0.25f, StripHeight = 360, EnhanceHeight = 900;

    readonly Stack fuseObject, enhanceObject;
    readonly ModuleShowItemRewards fuseShowBaseItems = new(), fuseShowFusedItems = new();
    readonly ScrollView baseFuseScroll, fuseScroll, enhanceScroll;
    readonly Grid enhanceItemParent;
    readonly BaseButtonUI okBtn;
    readonly EffectImage _shine;
    bool _haveEnhance;
    List<EnhanceMessage> _enhanceMessage = [];

    public ModalFuseEnhance() : base(GetLocalizedString("fused"))
    {
        // Closing the modal early would skip the second page.
        CloseButton.Visible = false;

        fuseObject = Body.Add(Page());
        _shine = fuseObject.Add(new EffectImage { IgnoresLayout = true }.Anchored(0.5f, 0, 0, 0, 0, 20));
        baseFuseScroll = AddStrip(fuseShowBaseItems);
        fuseObject.Add(new Image("icons/arrow") { KeepShape = true }.Sized(96, 96)).Object.Rotation = -90;
        fuseScroll = AddStrip(fuseShowFusedItems);

        enhanceObject = Body.Add(Page());
        enhanceObject.Visible = false;
        enhanceScroll = enhanceObject.Add(new ScrollView());
        enhanceItemParent = enhanceScroll.SetContent(new Grid { Gap = new Vector2(17, 17 + UIFuseEnhanceItem.LevelRoom), Padding = new Insets(0, 8, 0, 8 + UIFuseEnhanceItem.LevelRoom) });

        okBtn = Body.Add(new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("ok").Sized(400, 110));
        okBtn.OnClick += OnClickOk;
    }

    static Stack Page() => new Stack { Gap = 8, FitHeight = true, Pivot = new Vector2(0.5f) }.Sized(Width, 0);

    ScrollView AddStrip(ModuleShowItemRewards items)
    {
        var scroll = fuseObject.Add(new ScrollView());
        scroll.SetContent(items);
        return scroll;
    }

    /// <summary>Makes the list as high as its content, up to a limit.</summary>
    static void Fit(ScrollView scroll, float most) => scroll.Sized(Width, Math.Min(scroll.Sized(Width, most).Content.Size.Y, most));

    /// <param name="args">The new items, whether any items have gained levels, and if so, these.</param>
    public override Task Initialize(object?[] args)
    {
        ShowFuse((List<ResourceItem>)args[0]!);
        _haveEnhance = (bool)args[1]!;
        if (_haveEnhance) _enhanceMessage = args[2] as List<EnhanceMessage> ?? [];
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        baseFuseScroll.NormalizedPosition = fuseScroll.NormalizedPosition = 1;
        _shine.Effect.Start("level-up");
        AudioUtil.PlaySfx(AudioClipName.congratulation);
    }

    public override bool TakeBackKey()
    {
        if (okBtn.Interactable) OnClickOk();
        return true;
    }

    void OnClickOk()
    {
        if (enhanceObject.Visible || !_haveEnhance) UIService.CloseModal(this);
        else ShowEnhance();
    }

    void ShowFuse(List<ResourceItem> fuseItems)
    {
        fuseShowFusedItems.InitData(fuseItems);
        // Items at the highest level fuse into the next id, so the used ones have the previous id.
        fuseShowBaseItems.InitData(fuseItems.ConvertAll(item => new ResourceItem(item.ResourceType, item.ResourceId - 1, item.ResourceBigNumber)));
        foreach (var cell in fuseShowBaseItems.Object.GetAllInChildren<ModuleUiItemReward>(alsoInactive: false)) cell.Count = GetLocalizedString("max");
        Fit(baseFuseScroll, StripHeight);
        Fit(fuseScroll, StripHeight);
    }

    void ShowEnhance()
    {
        // A second tap would add all cells again.
        okBtn.Interactable = false;
        foreach (var message in _enhanceMessage) enhanceItemParent.Add(new UIFuseEnhanceItem()).InitData(message);
        fuseObject.ScaleTo(0, Turn, realTime: true).Then(() =>
        {
            fuseObject.Visible = false;
            enhanceObject.Visible = true;
            Title = GetLocalizedString("enhanced");
            Fit(enhanceScroll, EnhanceHeight);
            enhanceObject.Object.Scale = Vector2.Zero;
            AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
            enhanceObject.ScaleTo(1, Turn, realTime: true).Then(() =>
            {
                enhanceScroll.NormalizedPosition = 1;
                okBtn.Interactable = true;
            });
        });
    }
}

/// <summary>An item that has gained levels, with the old and the new level.</summary>
public sealed class UIFuseEnhanceItem : ModuleUiItemReward
{
    /// <summary>Height of the levels below the cell.</summary>
    public const float LevelRoom = 44;
    const float ArrowWidth = 30;

    readonly Label beforeLevelTxt, afterLevelTxt;

    public UIFuseEnhanceItem()
    {
        beforeLevelTxt = Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Right).Anchored(0, 0, 66, LevelRoom, 33, -LevelRoom / 2));
        Add(new Image("icons/arrow") { KeepShape = true }.Anchored(0.5f, 0, ArrowWidth, ArrowWidth, 0, -LevelRoom / 2));
        afterLevelTxt = Add(Pieces.Text(Styles.Name with { Color = Palette.Gain }).Anchored(1, 0, 66, LevelRoom, -33, -LevelRoom / 2));
    }

    public void InitData(EnhanceMessage message)
    {
        InitData(message.EnhancedItem, isShowPreview: false);
        Count = "";
        (beforeLevelTxt.Text, afterLevelTxt.Text) = ($"{message.LevelBefore}", $"{message.LevelAfter}");
    }
}
