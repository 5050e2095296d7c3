namespace Player;

public sealed partial class Stats
{
    public const string COLOR_FORMAT = "FFEB04";

    /// <summary>Returns a value as the player reads it: a factor, a percentage or a whole number.</summary>
    public static string TextOf(StatType statType, in BigNumber value) =>
        StatConstant.StatTypeViewByPercent.Contains(statType) ? value.GetValueTextInPercent()
        : value.GetValueTextInNormal(includeNormalType: statType == StatType.attack_speed);

    /// <summary>Text of an increase. Below ten, it is not rounded to a whole number.</summary>
    public static string TextOfGain(StatType statType, in BigNumber gain) =>
        gain < BigNumber.Normal(10) && !StatConstant.StatTypeViewByPercent.Contains(statType)
            ? gain.GetValueTextInNormal(includeNormalType: true) : TextOf(statType, gain);

    /// <summary>Returns one line for each stat, with its value as a percentage.</summary>
    public string GetStatDetailInTextWithColor() => Describe("", (_, value) => value.GetValueTextInPercent());

    /// <summary>Returns a list of all stats, with values as the player usually reads them.</summary>
    public string GetStatDetailInText() => Describe("- ", (type, value) => TextOf(type, value));

    string Describe(string mark, Func<StatType, BigNumber, string> textOf)
    {
        var lines = _allStats.Select(stat =>
            $"{mark}{GetLocalizedString(stat.Key.ToString())} <color=#{COLOR_FORMAT}>+{textOf(stat.Key, stat.Value)}</color>");
        return string.Join('\n', lines);
    }
}
