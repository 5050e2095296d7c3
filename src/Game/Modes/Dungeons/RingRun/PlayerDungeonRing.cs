using Ring;

namespace Dungeons;

/// <summary>A card that the forge offers: its effect, and the kind of floor on which the player fights for it.</summary>
public sealed class RingDungeonCardData
{
    [CloudField("card_type")] public RingDungeonEnhanceType CardType { get; set; }
    [CloudField("card_rarity")] public RingEffectRarity CardEffectRarity { get; set; }
    [CloudField("card_effect")] public EffectDataSave CardEffect { get; set; } = new();
    [CloudField("card_mode_id")] public int CardModeId { get; set; }

    internal bool IsValid => Enum.IsDefined(CardType) && Enum.IsDefined(CardEffectRarity) && Enum.IsDefined(CardEffect.EffectType);
}

/// <summary>The cards that a floor offered, and the chosen one, for analytics.</summary>
public sealed class RingTrackingData
{
    [CloudField("wave")] public int Wave { get; set; }
    [CloudField("options")] public List<int> Options { get; set; } = [];
    [CloudField("selected_option")] public int SelectedOption { get; set; }
}

/// <summary>An unfinished run at the forge, which can continue after a restart.</summary>
public sealed class PlayerDungeonRing
{
    /// <summary>
    /// Level of the ring without the bonus of the heroes on the forge's bench. Old saves without <see cref="ChosenLevel"/> use this level instead.
    /// </summary>
    [CloudField("current_level")] public int CurrentLevel { get; set; }
    /// <summary>Level that the player has chosen, which sets the strength of the foes.</summary>
    [CloudField("chosen_level")] public int ChosenLevel { get; set; }
    [CloudField("current_floor")] public int CurrentFloor { get; set; } = DungeonConstant.RING_DUNGEON_DEFAULT_FLOOR;
    /// <summary>Whether the floors are won without a battle.</summary>
    [CloudField("is_sweep")] public bool IsSweep { get; set; } = true;
    /// <summary>Number of times that this floor's cards were replaced.</summary>
    [CloudField("watch_ad_refresh_number")] public int WatchAdRefreshNumber { get; set; }
    /// <summary>Whether a card is chosen and its battle has begun.</summary>
    [CloudField("dungeon_ring_is_fighting")] public bool IsFighting { get; set; } = true;
    [CloudField("dungeon_ring_selecting_card")] public RingDungeonCardData? SelectingRingDungeonCard { get; set; }
    [CloudField("ring_creating")] public PlayerRing RingCreating { get; set; } = new();
    /// <summary>Effects that help the hero until the run ends.</summary>
    [CloudField("dungeon_ring_temp_buff")] public List<EffectDataSave> RingTempBuff { get; set; } = [];
    [CloudField("dungeon_ring_card_list")] public List<RingDungeonCardData> RingDungeonCards { get; set; } = [];
    [CloudField("card_tracking")] public List<RingTrackingData> RingTracking { get; set; } = [];

    /// <summary>Effects forged into the ring, and those that the cards offer for it.</summary>
    public IEnumerable<EffectDataSave> ForRing => RingCreating.RingEffects.Concat(
        RingDungeonCards.Append(SelectingRingDungeonCard).OfType<RingDungeonCardData>()
            .Where(card => card.CardType == RingDungeonEnhanceType.enhance_reward).Select(card => card.CardEffect));

    public bool CanUpgradeRingRarity => RingCreating.Rarity < RarityEnum.exotic;

    internal void Mend(DungeonRingConfigData table)
    {
        CurrentLevel = Math.Max(DungeonConstant.DEFAULT_LEVEL, CurrentLevel);
        ChosenLevel = ChosenLevel > 0 ? ChosenLevel : CurrentLevel;
        CurrentFloor = Math.Clamp(CurrentFloor, DungeonConstant.RING_DUNGEON_DEFAULT_FLOOR, DungeonConstant.RING_DUNGEON_MAX_FLOOR);
        RingCreating.Rarity = (RarityEnum)Math.Clamp((int)RingCreating.Rarity, (int)RarityEnum.common, (int)RarityEnum.exotic);
        RingCreating.RingEffects.RemoveAll(IsUnknown);
        RingTempBuff.RemoveAll(IsUnknown);
        RingDungeonCards.RemoveAll(card => !card.IsValid);
        if (RingDungeonCards.Count == 0) RingDungeonCards = table.GenerateRingDungeonCards(ChosenLevel, CanUpgradeRingRarity);
        if (SelectingRingDungeonCard is { IsValid: false }) SelectingRingDungeonCard = null;
        IsFighting &= SelectingRingDungeonCard != null;

        static bool IsUnknown(EffectDataSave effect) => !Enum.IsDefined(effect.EffectType);
    }
}
