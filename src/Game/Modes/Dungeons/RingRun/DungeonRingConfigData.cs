using Ring;

namespace Dungeons;

/// <summary>Grade of a card at the forge. A better grade gives more, but its foes are stronger.</summary>
public enum RingEffectRarity { D, C, B, A, S }

public enum DungeonRingDifficultMode { hard, normal }

/// <summary>What a card improves: the hero for the rest of the run, or the ring.</summary>
public enum RingDungeonEnhanceType { enhance_fighter, enhance_reward }

/// <summary>Groups of hero rarities, which decide how much a hero improves the forge's ring.</summary>
public enum HeroPointType { a_s, ss }

/// <param name="rate">Weight of this grade when a card is drawn.</param>
/// <param name="proportionValue">Factor for the card's effect and for the strength of its foes.</param>
public sealed record RingDungeonRarityConfigCsv(
    RingEffectRarity ringEffectRarity, float rate, float proportionValue, DungeonRingDifficultMode difficultMode);

/// <summary>An effect that a card can give.</summary>
/// <param name="effect">Name of the effect in the section "effects" of curves.json.</param>
public sealed record RingOptionConfigCsv(
    RingDungeonEnhanceType cardType, string effect, float rate, float limitBaseValue, float limitLevelUp)
{
    public EffectData GetEffect(int dungeonLevel, float proportionValue) =>
        Curves.Effect(effect, (limitBaseValue + limitLevelUp * (dungeonLevel - 1)) * proportionValue);
}

/// <summary>A kind of floor at the forge.</summary>
/// <param name="enemies">Number of foes, which come all at once.</param>
/// <param name="light">Colour of the light in the forge.</param>
public sealed record DungeonRingModeDetailCsv(
    DungeonRingDifficultMode difficultyMode, int id, int enemies, string[] enemyTypes, string light)
{
    public string Name => GetLocalizedString(NameKey);
    public string NameKey => $"ring_dungeon_mode_name_{difficultyMode}_{id}";
    public Sprite Picture => LoadSpriteService.LoadRingDungeonModeImage(difficultyMode, id);
}

/// <summary>Bonus for the new ring if the heroes on the bench have at least this many points, on top of the bonuses for fewer points.</summary>
public sealed record DungeonRingPointBonusConfigCsv(int point, int level = 0, int rarity = 0);

public readonly record struct RingBonusValue(int level, int rarity);

public readonly record struct RingDungeonSpawnMessage(string enemyType, (BigNumber Health, BigNumber Attack) stats);

/// <summary>The forge's cards and foes, and the points of the heroes on its bench.</summary>
public sealed record DungeonRingConfigData : DungeonConfigData, ICheckedTable
{
    protected override GameplayMode Mode => GameplayMode.ring_dungeon;

    public RingDungeonRarityConfigCsv[] Rarities { get; init; } = [];
    public RingOptionConfigCsv[] Cards { get; init; } = [];
    public DungeonRingModeDetailCsv[] Modes { get; init; } = [];
    public Dictionary<HeroPointType, int> HeroPoints { get; init; } = [];
    public DungeonRingPointBonusConfigCsv[] Bonuses { get; init; } = [];

    /// <summary>Empty, since the forge pays with a ring.</summary>
    public override List<ResourceItem> GetRewards(int level) => [];

    /// <summary>Draws the cards that one floor offers.</summary>
    /// <param name="canHaveRarity">Whether the ring can still rise to a better rarity.</param>
    public List<RingDungeonCardData> GenerateRingDungeonCards(int dungeonLevel, bool canHaveRarity) =>
    [
        .. Enumerable.Range(0, DungeonConstant.RING_DUNGEON_CARD_NUMBER)
            .Select(_ => GetRandomRingDungeonCard(dungeonLevel, canHaveRarity)),
    ];

    RingDungeonCardData GetRandomRingDungeonCard(int dungeonLevel, bool canHaveRarity)
    {
        var rarity = Chance.Pick(Rarities, row => row.rate);
        var options = Cards.Select(row => (row, effect: row.GetEffect(dungeonLevel, rarity.proportionValue)))
            .Where(option => canHaveRarity || option.effect.effectType != EffectType.ring_rarity_up).ToArray();
        var (row, effect) = Chance.Pick(options, option => option.row.rate);
        var card = new RingDungeonCardData
        {
            CardType = row.cardType, CardEffectRarity = rarity.ringEffectRarity,
            CardModeId = Chance.Pick(ModesOf(rarity.difficultMode)).id,
        };
        card.CardEffect.InitData(effect);
        return card;
    }

    /// <summary>Returns the kind of floor on which the player fights for this card.</summary>
    public DungeonRingModeDetailCsv GetDungeonRingModeDetail(RingDungeonCardData card)
    {
        var modes = ModesOf(GetRarity(card).difficultMode);
        return Array.Find(modes, mode => mode.id == card.CardModeId) ?? modes[0];
    }

    public List<RingDungeonSpawnMessage> GetEnemySpawnData(RingDungeonCardData card, int level)
    {
        var (mode, factor) = (GetDungeonRingModeDetail(card), GetRarity(card).proportionValue);
        var (health, attack) = GetSpawnStat(level);
        return [.. Enumerable.Range(0, mode.enemies).Select(_ =>
            new RingDungeonSpawnMessage(Chance.Pick(mode.enemyTypes), (health * factor, attack * factor)))];
    }

    public int GetHeroPoint(HeroRarityType rarity) =>
        HeroPoints[rarity >= HeroRarityType.SS ? HeroPointType.ss : HeroPointType.a_s];

    public RingBonusValue GetDungeonRingPointBonusConfig(int point)
    {
        var reached = Array.FindAll(Bonuses, bonus => bonus.point <= point);
        return new(reached.Sum(bonus => bonus.level), reached.Sum(bonus => bonus.rarity));
    }

    public void Check(TableCheck check)
    {
        check.Require(Enum.GetValues<RingEffectRarity>().All(rarity => Rarities.Count(row => row.ringEffectRarity == rarity) == 1),
            "dungeons.ring.rarities", "each grade needs exactly one row");
        check.Require(Array.Exists(Cards, row => row.GetEffect(1, 1).effectType != EffectType.ring_rarity_up),
            "dungeons.ring.cards", "at least one card must not raise the rarity, or a ring of the best rarity gets none");
        check.Require(!Array.Exists(Cards, row => row.cardType == RingDungeonEnhanceType.enhance_reward
            && row.GetEffect(1, 1).effectCalculation == CalculationType.multiply_add), "dungeons.ring.cards", RingConfigData.OldCalculationMessage);
        foreach (var effect in Cards.Select(row => row.GetEffect(1, 1)))
        {
            check.Text("dungeons.ring.cards", effect.NameKey);
            check.Text("dungeons.ring.cards", effect.ShortNameKey);
            check.Require(effect.effectTarget != EffectTarget.self, "dungeons.ring.cards", "needs a target: only a ring's own gift has none");
        }
        foreach (var rarity in Rarities)
            check.Require(ModesOf(rarity.difficultMode).Length > 0, "dungeons.ring.modes", $"there is no floor of the difficulty {rarity.difficultMode}");
        foreach (var mode in Modes)
        {
            check.Text("dungeons.ring.modes", mode.NameKey);
            check.Sprite("dungeons.ring.modes", $"ring_dungeon/{mode.difficultyMode}_{mode.id}");
        }
        foreach (var bonus in Bonuses) check.Text("dungeons.ring.bonuses", BonusKey(bonus.point));
    }

    public static string BonusKey(int point) => $"ring_dungeon_point_{point}_buff_info";

    RingDungeonRarityConfigCsv GetRarity(RingDungeonCardData card) =>
        Array.Find(Rarities, row => row.ringEffectRarity == card.CardEffectRarity)!;

    DungeonRingModeDetailCsv[] ModesOf(DungeonRingDifficultMode difficulty) =>
        Array.FindAll(Modes, mode => mode.difficultyMode == difficulty);
}
