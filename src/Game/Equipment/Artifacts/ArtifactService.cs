/*
 * Decides which artifacts can be bought and sells them, while owning, placing and enhancing them
 * is left to the shared TreasureKind that the constructor sets up. Prices and unlock levels come
 * from ArtifactConfigData, and the player's land levels from WorldLandService. A purchase passes
 * the checks for ownership, existence and trade, then the payment, and only then reaches
 * Artifacts.Earn.
 */
using Treasures;
using WorldLand;

namespace Artifacts;

/// <summary>
/// The player's artifacts: masterpieces for the wagon's cabinet. Each can be bought once its trade (<see cref="ArtifactType"/>) is unlocked. What
/// artifacts share with relics is in <see cref="Artifacts"/>.
/// </summary>
public sealed class ArtifactService : PlayerServiceBase<PlayerArtifactCollection>
{
    readonly ArtifactConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<ArtifactConfigData>();

    public ArtifactService()
    {
        CreateOrLoadPlayerCollection();
        // The lambdas read Collection at each call instead of holding on to its dictionaries, so
        // they keep working when the collection is replaced. A trade without a slot reads as None,
        // and WritePlace puts a new slot over the former one.
        Artifacts = new TreasureKind<PlayerArtifact>(() => Collection.ArtifactOwned)
        {
            Table = _table,
            Save = SavePlayerCollection,
            Money = MoneyType.soul,
            EnhanceSource = SpendSource.artifact_enhance,
            NewOwned = MessageId.artifact_unlock_new,
            Equipped = MessageId.artifact_equipped,
            Enhanced = MessageId.artifact_enhance_success,
            SkillChanged = MessageId.artifact_skill_change_effect,
            Refusals = new(LogicCode.ARTIFACT_NOT_OWNED_YET, LogicCode.ARTIFACT_MAX_LEVEL),
            Detail = ModalType.modal_artifact_detail,
            Gallery = ModalType.modal_artifact_collection,
            Glossary = ModalType.modal_artifact_description_detail,
            ReadPlace = type => Collection.ArtifactEquipped.GetValueOrDefault((ArtifactType)type)?.Id ?? TreasureKind.None,
            WritePlace = (type, id) =>
                Collection.ArtifactEquipped[(ArtifactType)type] = new PlayerArtifactSlot { ArtifactType = (ArtifactType)type, Id = id },
        };
    }

    public TreasureKind Artifacts { get; }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        // Comes after the base update, so that Artifacts reads the updated collection when it
        // reacts.
        Artifacts.OnRecordReplaced();
    }

    public bool IsArtifactTypeUnlocked(ArtifactType type)
    {
        var (land, level) = _table.GetUnlock((int)type);
        // A land that the player has no record of gives null, and comparing null with a level is
        // false, so its trade stays locked.
        return PlayerService.WorldLandService.GetPlayerLand(land)?.Level >= level;
    }

    public bool IsAnyArtifactUnlocked() => _table.Types.Any(type => IsArtifactTypeUnlocked((ArtifactType)type));

    public string GetArtifactUnlockDescription(ArtifactType type)
    {
        var (land, level) = _table.GetUnlock((int)type);
        return GetLocalizedString("artifact_unlock_des", WorldLandConfigData.NameOf(land), level);
    }

    /// <summary>
    /// Asks for the same conditions as OnBuyArtifact, so the two must be changed together.
    /// </summary>
    public bool CanBuyAny => _table.Ids.Any(id =>
        !Artifacts.IsOwned(id) && IsArtifactTypeUnlocked((ArtifactType)_table.GetType(id)) && GetBuyPrice(id).CanPay);

    /// <summary>
    /// The cost follows from the id's distance to the first row of the table: the first artifact
    /// has rank 1, and an id higher by 3 has rank 4.
    /// </summary>
    public Price GetBuyPrice(int artifactId) => new(MoneyType.soul, _table.GetBuyCost(artifactId));

    /// <summary>Buys an artifact, but doesn't put it into the cabinet.</summary>
    public ResultCode OnBuyArtifact(int artifactId)
    {
        if (Artifacts.IsOwned(artifactId)) return LogicCode.ARTIFACT_ALREADY_OWNED;
        // Must come before the type and the price are asked for. The rank behind the price is
        // plain subtraction and would not notice an unknown id.
        if (!_table.Ids.Contains(artifactId)) return LogicCode.ARTIFACT_NOT_HAVE_DATA;
        if (!IsArtifactTypeUnlocked((ArtifactType)_table.GetType(artifactId))) return LogicCode.ARTIFACT_NOT_MEET_UNLOCK_CONDITION;
        var paid = GetBuyPrice(artifactId).Pay(SpendSource.artifact_buy, $"{artifactId}");
        // The artifact is given only after the payment succeeded; otherwise the caller gets the
        // payment's own refusal and nothing is earned.
        if (paid.IsSuccess) Artifacts.Earn(artifactId);
        return paid;
    }
}
