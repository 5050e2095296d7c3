using Collectibles;

namespace Pet;

/// <summary>The pets: what they do in battle and, as <see cref="Pets"/>, what they share with all that is collected.</summary>
public sealed class PetService : PlayerServiceBase<PlayerPetCollection>
{
    readonly PetConfigData _petConfigData = Singleton.Of<LoadResourceService>().LoadCsv<PetConfigData>();
    /// <summary>What changes the pets of a kind, or all of them, for a time.</summary>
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

        // Their attack follows the hero's, whatever changes that.
        this.Sub(MessageId.player_stat_change, TellStats);
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, message =>
        {
            if (message.StatType == StatType.attack) TellStats();
        });
        this.Sub<EffectPetStatChangeMessage>(MessageId.effect_pet_stat_change_active, message => OnTimed(message.isActive, null, message.effectData));
        this.Sub<EffectPetTypeStatChangeMessage>(MessageId.effect_pet_type_stat_change_active, message =>
            OnTimed(message.IsActive, message.PetType, message.EffectData));
    }

    public CollectibleKind Pets { get; }

    /// <summary>The player has a pet, or comes to where there are some, be it later.</summary>
    public bool IsOffered => Pets.OwnedIds.Count > 0 || PlayerService.UnlockFeatureService.IsWithinReach(FeatureType.pet);

    public override void UpdatePlayerCollection() => CollectibleKind.TakeUp(base.UpdatePlayerCollection, Pets);

    // --- In battle ---

    void TellStats() => this.Pub(MessageId.pet_stat_change);

    void OnTimed(bool isActive, PetType? kind, EffectData change)
    {
        if (isActive) _timed.Add((kind, change));
        else _timed.Remove((kind, change));
        TellStats();
    }

    /// <summary>What changes a pet in the fight for a time, whenever it has come.</summary>
    public List<EffectData> GetTimedEffects(int petId) =>
        [.. _timed.Where(timed => timed.Kind is not { } kind || GetPetType(petId).Contains(kind)).Select(timed => timed.Change)];

    public IEnumerable<int> GetPetEquipped() => Pets.Places.Held.Values.Where(Pets.IsOwned);

    /// <summary>Its battle stats at its level, with all that the features add. The attack is a share of the hero's.</summary>
    public Stats GetPetGameplayStat(int petId)
    {
        var stats = _petConfigData.GetPetGameplayStat(petId, Pets.GetLevel(petId));
        stats.ReplaceStat(StatType.attack, PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack) * stats.GetStat(StatType.attack));
        return EffectHelper.GetStatChangeFromEffects(ConvertPetStatPassiveEffect(petId), stats);
    }

    /// <summary>What the features change about a pet: those for its kinds name the kind, all others the stat.</summary>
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

    /// <summary>All that are taken along strike as one: with the attack of all, and as fast as they are on average by their attack.</summary>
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

    // --- Under the names by which other features ask ---

    public IReadOnlyList<PetType> GetPetType(int petId) => _petConfigData.GetPetType(petId);

    /// <summary>How many of each kind are taken along. One of two kinds counts for both.</summary>
    public Dictionary<PetType, int> GetEquippedPetTypeByNumber() =>
        GetPetEquipped().SelectMany(GetPetType).CountBy(type => type).ToDictionary();
}
