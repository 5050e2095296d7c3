using System.Globalization;

namespace RateUs;

/// <summary>The moments at which the player may be asked to rate the game. <see cref="claim_main_quest"/> is not in use.</summary>
public enum RateUsConditionType
{
    summon_item_rarity, pass_map_campaign, play_continuously, claim_main_quest,
}

/// <summary>
/// The rarity to summon, the stage to pass and the seconds to play before the player is asked to rate the game. Moments without a valid value are
/// skipped.
/// </summary>
public sealed class RateUsConfigData : ICheckedTable
{
    public Dictionary<RateUsConditionType, string> Conditions { get; init; } = [];

    public RarityEnum? Rarity => Read<RarityEnum>(RateUsConditionType.summon_item_rarity, Enum.TryParse);
    public int? Stage => Read<int>(RateUsConditionType.pass_map_campaign, (string text, out int stage) => int.TryParse(text, CultureInfo.InvariantCulture, out stage));
    public float? Seconds => Read<float>(RateUsConditionType.play_continuously, (string text, out float seconds) => float.TryParse(text, CultureInfo.InvariantCulture, out seconds));

    public void Check(TableCheck check)
    {
        const string Place = "misc.rateUs";
        check.Require(Rarity != null && Stage != null && Seconds != null, Place, "the value of a moment is missing or invalid");
    }

    delegate bool Reader<T>(string text, out T value);

    T? Read<T>(RateUsConditionType type, Reader<T> read) where T : struct
    {
        if (!Conditions.TryGetValue(type, out string? text)) return null;
        if (read(text, out var value)) return value;
        LogHelper.LogError($"[RATE US] '{text}' is no valid value for {type}, so the player is not asked at that moment.");
        return null;
    }
}
