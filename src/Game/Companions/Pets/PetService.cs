using Collectibles;

namespace Pet;

/// <summary>The player's pets in battle. What they share with all collectibles is in <see cref="Pets"/>.</summary>
public sealed class PetService : PlayerServiceBase<PlayerPetCollection>
{
    readonly PetConfigData _petConfigData = Singleton.Of<LoadResourceService>().LoadCsv<PetConfigData>();
    /// <summary>Temporary effects on the pets of one kind, or on all pets if the kind is null.</summary>
    readonly List<(PetType? Kind, EffectData Change)> _timed = [];

    public PetService()
    {
        CreateOrLoadPlayerCollection();
        Pets = new CollectibleKind<PlayerPet>(() => Collection.PetOwned)
        {
            Table = _petConfigData,
            Save = SavePlayerCollection,
            NewOwned = MessageId.pet_new_owned,
            Enhanced = MessageId.pet_enhanced,
            Fused = MessageId.pet_fused,
            Detail = ModalType.modal_pet_detail,
            Preview = ModalType.modal_preview_pet,
            Refusals = new Refusals(
                LogicCode.PET_NOT_OWNED_YET, LogicCode.PET_ALREADY_MAX_LEVEL, LogicCode.PET_ALREADY_EQUIPPED,
                LogicCode.PET_SLOT_IS_NOT_UNLOCKED),
            Places = new Places(PetConstant.PET_SLOT_NUMBER)
            {
                Read = slot => Collection.PetSlots[slot].PetId,
                Write = (slot, petId) => Collection.PetSlots[slot].PetId = petId,
                Announce = (slot, _, isTaken) => this.Pub(isTaken ? MessageId.pet_equipped : MessageId.pet_un_equipped, slot),
                Changes = [MessageId.pet_equipped, MessageId.pet_un_equipped],
                Feature = FeatureType.pet_slot1,
                Placing = new PlacingMessages(
                    MessageId.pet_selecting, MessageId.pet_selecting_cancel, MessageId.pet_selecting_chosen, DirectionType.pet),
            },
        };

        // The pets' attack is a share of the hero's.
        this.Sub(MessageId.player_stat_change, PublishStats);
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, message =>
        {
            if (message.StatType == StatType.attack) PublishStats();
        });
        this.Sub<EffectPetStatChangeMessage>(MessageId.effect_pet_stat_change_active, message => OnTimed(message.isActive, null, message.effectData));
        this.Sub<EffectPetTypeStatChangeMessage>(MessageId.effect_pet_type_stat_change_active, message =>
            OnTimed(message.IsActive, message.PetType, message.EffectData));
    }

    public CollectibleKind Pets { get; }

    /// <summary>Whether the player has a pet, or can get one by playing on.</summary>
    public bool IsOffered => Pets.OwnedIds.Count > 0 || PlayerService.UnlockFeatureService.IsWithinReach(FeatureType.pet);

    public override void UpdatePlayerCollection() => CollectibleKind.ReplaceRecord(base.UpdatePlayerCollection, Pets);

    // --- In battle ---

    void PublishStats() => this.Pub(MessageId.pet_stat_change);

    void OnTimed(bool isActive, PetType? kind, EffectData change)
    {
        if (isActive) _timed.Add((kind, change));
        else _timed.Remove((kind, change));
        PublishStats();
    }

    /// <summary>The temporary effects on a pet, even those that began before the pet joined the fight.</summary>
    public List<EffectData> GetTimedEffects(int petId) =>
        [.. _timed.Where(timed => timed.Kind is not { } kind || GetPetType(petId).Contains(kind)).Select(timed => timed.Change)];

    public IEnumerable<int> GetPetEquipped() => Pets.Places.Held.Values.Where(Pets.IsOwned);

    /// <summary>Battle stats of a pet at its level, with the passive effects of all features.</summary>
    public Stats GetPetGameplayStat(int petId)
    {
        var stats = _petConfigData.GetPetGameplayStat(petId, Pets.GetLevel(petId));
        stats.ReplaceStat(StatType.attack, PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack) * stats.GetStat(StatType.attack));
        return EffectHelper.GetStatChangeFromEffects(ConvertPetStatPassiveEffect(petId), stats);
    }

    /// <summary>Passive effects of all features on a pet. Effects on its kinds are converted to effects on the pet.</summary>
    List<EffectData> ConvertPetStatPassiveEffect(int petId)
    {
        var effects = PlayerService.EffectService.GetEffectData(EffectType.pet_stat_change);
        AddOfKinds(EffectType.pet_type_attack_speed_change, StatType.attack_speed);
        AddOfKinds(EffectType.pet_type_attack_change, StatType.attack);
        return effects;

        void AddOfKinds(EffectType type, StatType stat) => effects.AddRange(PlayerService.EffectService.GetEffectData(type)
            .Where(effect => GetPetType(petId).Contains((PetType)effect.effectTargetId))
            .Select(effect => effect with { effectType = EffectType.pet_stat_change, effectTargetId = (int)stat }));
    }

    /// <summary>Total attack of the pets that are taken along, and their average speed, weighted by attack.</summary>
    public (BigNumber Attack, float AttackSpeed) GetTeamStats()
    {
        var (attack, weighted) = (BigNumber.Zero, BigNumber.Zero);
        foreach (var stats in GetPetEquipped().Select(GetPetGameplayStat))
        {
            attack += stats.GetStat(StatType.attack);
            weighted += stats.GetStat(StatType.attack) * stats.GetAttackSpeed();
        }
        return (attack, attack.IsGreaterThanZero() ? weighted / attack : 0);
    }

    // --- For other features ---

    public IReadOnlyList<PetType> GetPetType(int petId) => _petConfigData.GetPetType(petId);

    /// <summary>Number of pets of each kind that are taken along. A pet of two kinds counts for both.</summary>
    public Dictionary<PetType, int> GetEquippedPetTypeByNumber() =>
        GetPetEquipped().SelectMany(GetPetType).CountBy(type => type).ToDictionary();
}
