/*
 * Shows one tool as a button with its icon and a row of pips, one for each level it can reach. The
 * pips are made once, with the object; Reload only recolours them from the level that the shared
 * MineRunRecord holds. It runs on creation and after each on_miner_item_non_consumable_update, so
 * whoever changes a level must publish that message for the pips to follow.
 */
namespace MineRun;

/// <summary>A tool, and a light for each of its levels.</summary>
public sealed class ItemNonConsumableLevelUI : BaseButtonUI
{
    const float PipSide = 20, PipGap = 4;

    readonly ItemNonConsumableType _type;
    readonly Image[] _levelImage = [.. Enumerable.Range(0, MineRunRecord.MAX_ITEM_NON_CONSUMABLE_LEVEL).Select(_ => new Image("ui/fill"))];

    /// <param name="tap">Something else than to tell what it is good for.</param>
    public ItemNonConsumableLevelUI(ItemNonConsumableType type, Action? tap = null) : base("ui/row")
    {
        _type = type;
        this.Named($"{type}");
        Add(new Image(LoadSpriteService.LoadMinerIconItemNonConsumable(type)) { KeepShape = true }.Anchored(0.5f, 1, 86, 86, 0, -58));
        var pips = Add(new Stack { Horizontal = true, Gap = PipGap, FitWidth = true }.Anchored(0.5f, 0, 0, PipSide, 0, 38));
        foreach (var pip in _levelImage) pips.Add(pip.Sized(PipSide, PipSide));
        OnClick += tap ?? (() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(type)));
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_miner_item_non_consumable_update, Reload);
        Reload();
    }

    void Reload()
    {
        int level = Singleton.Of<MineRunRecord>().GetItem(_type);
        // At level 2, pips 0 and 1 take the accent colour and the rest the well colour; at level 0
        // none is lit.
        for (int i = 0; i < _levelImage.Length; i++) _levelImage[i].Tint = i < level ? Palette.Accent : Palette.Well;
    }
}
