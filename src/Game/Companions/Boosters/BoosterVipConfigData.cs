namespace Booster;

/// <summary>The permanent bonus for all advertisements ever watched: the member "vip" of curves.json.</summary>
public sealed class BoosterVipConfigData : ICheckedTable
{
    /// <summary>Total number of advertisements for each level, from level 1 on.</summary>
    public int[] AdsRequired { get; init; } = [];
    /// <summary>Number of further advertisements for each level beyond <see cref="AdsRequired"/>.</summary>
    public int NumberUp { get; init; }
    /// <summary>Value of each effect by level, under the effect's short name.</summary>
    public Dictionary<string, Curve> Bonus { get; init; } = [];

    public int GetNumberAdsRequired(int level) =>
        level <= AdsRequired.Length ? AdsRequired[level - 1]
        : AdsRequired is [.., var last] ? last + NumberUp * (level - AdsRequired.Length) : int.MaxValue;

    public void Check(TableCheck check)
    {
        check.Require(AdsRequired.Length > 0 && NumberUp > 0, "vip", "adsRequired must not be empty, and numberUp must be above 0");
        for (int i = 1; i < AdsRequired.Length; i++)
            check.Require(AdsRequired[i] > AdsRequired[i - 1], $"vip.adsRequired[{i}]", "must be more than for the level before");
    }
}
