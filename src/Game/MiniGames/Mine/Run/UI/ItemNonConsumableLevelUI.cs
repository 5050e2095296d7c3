/*
 * Shows one tool as a button with an icon and a row of pips, both read from the pocket's level for
 * that tool. The constructor only builds the parts; OnCreated subscribes to tool updates and mine
 * spawns, then fills in the first state through Reload.
 */
namespace Miner;

/// <summary>A tool with a light for each of its levels, or its shadow if the player doesn't have it.</summary>
public sealed class ItemNonConsumableLevelUI : BaseButtonUI
{
    public const float Width = 100, Height = 116;
    const float PipSide = 17, PipGap = 4;

    readonly ItemNonConsumableType _type;
    readonly MineItemImage _icon;
    readonly Image[] _levelImage = [.. Enumerable.Range(0, MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL).Select(_ => new Image("ui/fill"))];

    /// <param name="tap">By default, a tap explains the tool.</param>
    public ItemNonConsumableLevelUI(ItemNonConsumableType type, Action? tap = null) : base("ui/row")
    {
        _type = type;
        this.Sized(Width, Height).Named($"{type}");
        _icon = Add(new MineItemImage(type).Anchored(0.5f, 1, 66, 66, 0, -43));
        var pips = Add(new Stack { Horizontal = true, Gap = PipGap, FitWidth = true }.Anchored(0.5f, 0, 0, PipSide, 0, 26));
        foreach (var pip in _levelImage) pips.Add(pip.Sized(PipSide, PipSide));
        // A given tap replaces the explanation; it isn't run in addition to it.
        OnClick += tap ?? (() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(type)));
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_miner_item_non_consumable_update, Reload);
        this.Sub(MessageId.on_mine_spawn, Reload);
        Reload();
    }

    void Reload()
    {
        int level = PlayerService.MinerService.Pocket[_type];
        _icon.IsOwned = level > 0;
        // At level 2 the pips 0 and 1 are lit; level 0 lights none, and the icon is then marked as
        // not owned.
        for (int i = 0; i < _levelImage.Length; i++) _levelImage[i].Tint = i < level ? Palette.Accent : Palette.Well;
    }
}
