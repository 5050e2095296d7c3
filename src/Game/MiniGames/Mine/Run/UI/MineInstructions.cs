/*
 * Builds the explanations of the mine game from localized texts. Describe turns an enum value into
 * its text, and a row splits that text into name and use. One modal lists the tools and supplies,
 * another the obstacles passed to it, and both have a button to the hook's instructions.
 */
namespace Miner;

/// <summary>A row with an item's name and its use. The text of the item has both, with a full stop between them.</summary>
public sealed class MerchantInstructionItem : StatRow
{
    const string Stop = ". ";

    public MerchantInstructionItem(Sprite icon, string description) : base(icon, description)
    {
        // The limit of 2 splits at the first stop only: "Rope. Is long. Is strong." gives "Rope"
        // and "Is long. Is strong." A text without the separator keeps what the base constructor
        // set.
        if (description.Split(Stop, 2) is [var name, var use]) (Name, Note) = (name, use);
    }

    /// <summary>
    /// Without a separator this is the whole text.
    /// </summary>
    public static string NameOf(Enum item) => Describe(item).Split(Stop)[0];

    public static MerchantInstructionItem Of(Enum item) => new(LoadSpriteService.LoadMinerIconItemNonConsumable(item), Describe(item));

    /// <summary>
    /// The enum's type picks the key's prefix, and its member name is part of the key, so renaming
    /// a member also needs a new text key.
    /// </summary>
    public static string Describe(Enum item) =>
        GetLocalizedString(item is ItemConsumableType ? $"item_consumable_{item}_description" : $"item_non_consumable_{item}_description");
}

/// <summary>Explains all tools and supplies.</summary>
public sealed class ModalMerchantInstruction : ModalFrame
{
    public ModalMerchantInstruction() : base(GetLocalizedString("mine_things_for_sale"))
    {
        var rows = Body.Add(new Stack { Gap = 6, FitHeight = true }.Sized(Width, 0));
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>()) rows.Add(MerchantInstructionItem.Of(tool));
        // Rows follow the enums, so a new member gets a row by itself and needs a text and an
        // icon.
        foreach (var supply in Enum.GetValues<ItemConsumableType>()) rows.Add(MerchantInstructionItem.Of(supply));
        AddButtons((new OpenModalButtonUI(ButtonLook.Primary, GetLocalizedString("mine_how_to_dig"), ModalType.modal_mine_area_instruction), 1));
    }
}

/// <summary>Explains the hook.</summary>
public sealed class ModalMineAreaInstruction : ModalInstruction
{
    public ModalMineAreaInstruction()
        : base(FeatureType.mine, "mine", 470, "mine_hook", "miner_icon/hook", "miner_icon/icon_money", "miner_icon/clock")
    {
        Window.AddBefore(new Image(LoadSpriteService.LoadMineIconMoney()).Anchored(0.5f, 0, 150, 150, 130, 92));
        Window.AddBefore(new Image("mine/mole").Anchored(0.5f, 0, 252, 286, -70, 160));
    }
}

/// <summary>Explains the obstacles of an area.</summary>
public sealed class ModalAreaInfo() : ModalFrame(GetLocalizedString("mine_who_lives_here"))
{
    public static void Open(int areaId) =>
        UIService.OpenMineModalAsync(ModalType.modal_mine_area_info, args: PlayerService.MinerService.Run.GetObstacles(areaId).ToArray()).Forget();

    public override Task Initialize(object?[] args)
    {
        // The loop converts each obstacle to its number, which picks both the icon and the text
        // key. Arguments of another shape give no rows.
        foreach (int id in args is [ObstacleType[] obstacles, ..] ? obstacles : [])
            Body.Add(new MerchantInstructionItem(LoadSpriteService.LoadObstacle(id), GetLocalizedString($"obstacle_description_{id}")));
        AddButtons((new OpenModalButtonUI(ButtonLook.Secondary, GetLocalizedString("mine_how_to_dig"), ModalType.modal_mine_area_instruction), 1));
        return Task.CompletedTask;
    }
}
