using Treasures;

namespace Relics;

/// <summary>
/// The player's relics. Each find is random, but one type is completed before the next. What relics share with artifacts is in <see cref="Relics"/>.
/// </summary>
public sealed class RelicService : PlayerServiceBase<PlayerRelicCollection>
{
    readonly RelicConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<RelicConfigData>();

    public RelicService()
    {
        CreateOrLoadPlayerCollection();
        Relics = new TreasureKind<PlayerRelic>(() => Collection.RelicOwned)
        {
            Table = _table,
            Save = SavePlayerCollection,
            Money = MoneyType.relic,
            EnhanceSource = SpendSource.relic_enhance,
            NewOwned = MessageId.relic_unlock_new,
            Equipped = MessageId.relic_equipped,
            Enhanced = MessageId.relic_enhance_success,
            SkillChanged = MessageId.relic_skill_change_effect,
            Refusals = new(LogicCode.RELIC_NOT_OWNED_YET, LogicCode.RELIC_MAX_LEVEL),
            Detail = ModalType.modal_relic_detail,
            Gallery = ModalType.modal_relic_collection,
            Glossary = ModalType.modal_relic_description_detail,
            ReadPlace = type => Collection.RelicEquipped.GetValueOrDefault((RelicType)type)?.Id ?? TreasureKind.None,
            WritePlace = (type, id) =>
                Collection.RelicEquipped[(RelicType)type] = new PlayerRelicSlot { RelicType = (RelicType)type, Id = id },
        };
    }

    public TreasureKind Relics { get; }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        Relics.OnRecordReplaced();
    }

    /// <summary>Returns null once all relics are found.</summary>
    public Price? GetFindPrice() =>
        Relics.OwnedIds.Count < _table.Ids.Count ? new Price(MoneyType.relic, _table.GetFindCost(Relics.OwnedIds.Count + 1)) : null;

    /// <summary>Finds a new relic, and hangs it up if its place is empty.</summary>
    public ResultCode UnlockNewRelic(out int relicId)
    {
        relicId = TreasureKind.None;
        if (GetFindPrice() is not { } price) return LogicCode.RELIC_UNLOCKED_ALL_RELIC;
        var paid = price.Pay(SpendSource.relic_unlock, null);
        if (!paid.IsSuccess) return paid;
        relicId = Chance.Pick(_table.Types.Select(Missing).First(ids => ids.Length > 0));
        Relics.Earn(relicId);
        if (Relics.GetEquipped(_table.GetType(relicId)) == TreasureKind.None) Relics.Equip(relicId);
        return paid;
    }

    int[] Missing(int type) => [.. _table.GetIds(type).Where(id => !Relics.IsOwned(id))];

    // --- Folding the list of all relics ---

    /// <summary>True means unfolded, despite the name.</summary>
    public bool IsCollapse(RelicType type) => Collection.RelicCollectionCollapse.GetValueOrDefault(type, true);

    public void SetCollapse(RelicType type, bool isOpen)
    {
        Collection.RelicCollectionCollapse[type] = isOpen;
        SavePlayerCollection();
    }
}
