namespace Gacha;

/// <summary>Static data of the summons: the member "summons" of curves.json.</summary>
public sealed class GachaConfigData : ICheckedTable
{
    public sealed record Size(int Items, int Gems)
    {
        public Price Price => new(MoneyType.gem, Gems);
    }

    public Size Normal { get; init; } = new(1, 0);
    public Size Premium { get; init; } = new(1, 0);

    /// <summary>Items from the first advertisement. Each later one brings one more, up to <see cref="GachaService.MAX_GACHA_AD_LEVEL"/>.</summary>
    public int AdItems { get; init; }
    public int AdsPerDay { get; init; }

    /// <summary>Number of items to summon from one level to the next, by the level reached. The first is 0.</summary>
    public int[] LevelStep { get; init; } = [0];

    /// <summary>Weights of the rarities at each level, from common to exotic.</summary>
    public float[][] Rates { get; init; } = [[1]];

    /// <summary>Number of items in each kind of chest.</summary>
    public Dictionary<GachaChestType, int> Chests { get; init; } = [];

    public int MaxLevel => LevelStep.Length;

    public float[] GetRates(int level) => Rates[Math.Clamp(level, 1, Rates.Length) - 1];

    /// <summary>Extra items of a large summon, compared with small ones for the same gems.</summary>
    public int Present => Premium.Items - Premium.Gems * Normal.Items / Math.Max(1, Normal.Gems);

    public void Check(TableCheck check)
    {
        check.Require(LevelStep is [0, ..], "summons.levelStep", "must begin with 0, for the first level");
        check.Require(Rates.Length == LevelStep.Length, "summons.rates", $"needs one row for each of the {LevelStep.Length} levels");
        for (int i = 0; i < Rates.Length; i++)
        {
            bool isWhole = Rates[i].Length == (int)RarityEnum.exotic + 1 && MathF.Abs(Rates[i].Sum() - 100) < 0.001f;
            check.Require(isWhole, $"summons.rates[{i}]", "each rarity needs a rate, and they must add up to 100");
        }
        foreach (var chest in Enum.GetValues<GachaChestType>())
            check.Require(Chests.GetValueOrDefault(chest) > 0, "summons.chests", $"the chest '{chest}' is missing or empty");
    }
}
