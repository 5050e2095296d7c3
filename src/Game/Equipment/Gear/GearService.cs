/*
 * Wires the player's gear record to two kinds, weapons and armour. The constructor loads the
 * record and the static tables, then gives each kind delegates to read, save and announce. Worn
 * builds the single place of a kind from its getter, its setter and its message.
 */
using Collectibles;

namespace Gear;

/// <summary>The player's weapons and armour. All that can be done with them is in <see cref="GearKind"/>.</summary>
public sealed class GearService : PlayerServiceBase<PlayerGearCollection>
{
    static readonly Refusals s_refusals = new(LogicCode.GEAR_NOT_OWNED_YET);

    public GearService()
    {
        CreateOrLoadPlayerCollection();
        var table = Singleton.Of<LoadResourceService>().LoadCsv<GearConfigData>();
        // The delegate reads Collection on each call, so the kind follows when the record is
        // replaced. A dictionary taken here once would stay the old one.
        Weapons = new GearKind(() => Collection.WeaponOwned)
        {
            Table = table.Weapons,
            Save = SavePlayerCollection,
            NewOwned = MessageId.gear_new_owned,
            Enhanced = MessageId.gear_weapon_enhanced,
            Fused = MessageId.gear_weapon_fused,
            Mark = NotificationType.weapon,
            Detail = ModalType.modal_weapon_detail,
            Preview = ModalType.modal_preview_weapon,
            Refusals = s_refusals,
            Places = Worn(() => Collection.WeaponEquipped, id => Collection.WeaponEquipped = id, MessageId.gear_weapon_equipped),
        };
        // Has its own map, messages, mark and dialogs, but shares saving, refusals and the message
        // for new pieces with the weapons.
        Armors = new GearKind(() => Collection.ArmorOwned)
        {
            Table = table.Armors,
            Save = SavePlayerCollection,
            NewOwned = MessageId.gear_new_owned,
            Enhanced = MessageId.gear_armor_enhanced,
            Fused = MessageId.gear_armor_fused,
            Mark = NotificationType.armor,
            Detail = ModalType.modal_armor_detail,
            Preview = ModalType.modal_preview_armor,
            Refusals = s_refusals,
            Places = Worn(() => Collection.ArmorEquipped, id => Collection.ArmorEquipped = id, MessageId.gear_armor_equipped),
        };
    }

    public GearKind Weapons { get; }
    public GearKind Armors { get; }

    /// <summary>
    /// The base update is handed over as a delegate together with both kinds, so a further kind
    /// must be listed here too.
    /// </summary>
    public override void UpdatePlayerCollection() => CollectibleKind.ReplaceRecord(base.UpdatePlayerCollection, Weapons, Armors);

    /// <summary>
    /// There is just one place, so the callbacks ignore its number.
    /// </summary>
    Places Worn(Func<int> read, Action<int> write, MessageId equipped) => new(1)
    {
        Read = _ => read(),
        Write = (_, id) => write(id),
        Announce = (_, id, isWorn) =>
        {
            // The common message goes first and carries no id; HeroInGear listens to it for both
            // kinds. The kind's own message follows with the worn id, or None when the piece was
            // taken off.
            this.Pub(MessageId.gear_equipped_change);
            this.Pub(equipped, isWorn ? id : CollectibleKind.None);
        },
        Changes = [MessageId.gear_equipped_change],
        Feature = FeatureType.item,
        EquipText = "wear",
        QuickEquipText = "wear_best",
    };
}
