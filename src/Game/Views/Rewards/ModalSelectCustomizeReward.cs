/*
 * Shows the rewards of a SelectRewardData in a grid for each kind, below a window with a large
 * picture. A tap on a reward goes to OnSelectReward, which marks it, remembers it in
 * _selectedReward and redraws the window. Only then can the confirm button be tapped, which hands
 * the reward to the callback and closes the modal.
 */
namespace UI;

/// <param name="poolResource">The rewards from which the player chooses one.</param>
public sealed record SelectRewardData(List<ResourceItem> poolResource, Action<ResourceItem>? onSelected);

/// <summary>Lets the player choose one of several rewards. The tapped one is shown large above the others.</summary>
public sealed class ModalSelectCustomizeReward : ModalFrame
{
    const int MostColumns = 5;
    const float WindowHeight = 440, Picture = 240, Cell = 172, Gap = 17;

    readonly Rays _light = new(Palette.Quiet);
    readonly Image _picture = new(LoadSpriteService.LoadIcon(ResourceType.customize_reward, 0)?.Fine) { KeepShape = true };
    readonly Label _name = Pieces.Text(Styles.Rarity(Palette.Text, 42), GetLocalizedString("choose_reward"), Align.Center);
    readonly BaseButtonUI _confirmBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("take_it")).Named("confirm");
    readonly List<ModuleUiItemReward> _items = [];
    ResourceItem? _selectedReward;

    public ModalSelectCustomizeReward() : base(GetLocalizedString("resource_type_customize_reward"))
    {
        var window = Body.Add(new PictureWindow("wagon-wall", zoom: 0.9f, top: 130).Sized(Width, WindowHeight)).Inside;
        window.Add(_light.Anchored(0.5f, 1, 900, 900, 0, -180));
        window.Add(_picture.Anchored(0.5f, 1, Picture, Picture, 0, -180));
        window.Add(_name.Across(340, 64, 24, 24));
    }

    public override Task Initialize(object?[] args)
    {
        // With other arguments the modal opens without rewards and without a confirm button.
        if (args is not [SelectRewardData data, ..]) return Task.CompletedTask;
        LoadItems(data.poolResource);
        // Stays off until OnSelectReward has set _selectedReward, so the callback below doesn't
        // get null.
        _confirmBtn.SetInteractable(false);
        _confirmBtn.OnClick += () =>
        {
            // The callback runs before the modal starts to close, unlike an action that waits for
            // DidPopExit. Closing without confirming doesn't call it.
            data.onSelected?.Invoke(_selectedReward!);
            Close();
        };
        AddButtons((_confirmBtn, 1));
        return Task.CompletedTask;
    }

    /// <summary>Adds the rewards by kind. The kinds stand side by side if there is room.</summary>
    void LoadItems(List<ResourceItem> rewards)
    {
        // The total decides, not the number of kinds. Kinds of 2 and 3 rewards stand side by side,
        // while with 6 rewards the kinds lie below each other.
        var content = Body.Add(new Stack { Horizontal = rewards.Count <= MostColumns, Gap = Gap, Along = 0.5f, FitHeight = true }.Sized(Width, 0));
        foreach (var kind in rewards.GroupBy(reward => reward.ResourceType))
        {
            int columns = Math.Min(kind.Count(), MostColumns);
            // The gap after the last column is taken off: 2 columns are 2 * 189 - 17 = 361 wide
            // and 3 are 550. With the gap of 17 between them that makes 928, as wide as one kind
            // with 5 columns.
            var section = content.Add(new Stack { Gap = 8, FitHeight = true }.Sized(columns * (Cell + Gap) - Gap, 0));
            section.Add(Pieces.Text(Styles.Name, GetLocalizedString($"resource_type_{kind.Key}"), Align.Center).Sized(section.SizeDelta.X, 44));
            var cells = section.Add(new Grid { Columns = columns, FitHeight = true }.Sized(section.SizeDelta.X, 0));
            foreach (var reward in kind) cells.Add(MakeItem(reward));
        }
    }

    ModuleUiItemReward MakeItem(ResourceItem reward)
    {
        var item = new ModuleUiItemReward().Named(reward.GetKeyCheckSame());
        item.InitData(reward, isShowPreview: false, showAllValues: true);
        item.SetOnClick(() => OnSelectReward(item));
        _items.Add(item);
        return item;
    }

    void OnSelectReward(ModuleUiItemReward itemSelected)
    {
        // Compares the cells and not their rewards, so two equal rewards in the pool aren't both
        // marked.
        foreach (var item in _items) item.IsSelected = item == itemSelected;
        var reward = _selectedReward = itemSelected.ResourceItem;
        var rarity = RarityService.GetRarity(reward.ResourceType, reward.ResourceId);
        _picture.Sprite = LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)?.Fine;
        _picture.PopIn(0);
        _light.Color = BestReward.LightOf(reward);
        _name.Text = GetLocalizeResourceName(reward.ResourceType, reward.ResourceId);
        // A rarity below zero has no colour of its own and gets the plain text colour.
        _name.Color = rarity >= 0 ? RarityService.GetColor(rarity) : Palette.Text;
        _confirmBtn.SetInteractable(true);
    }
}
