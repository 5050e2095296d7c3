namespace Booster;

public enum BoosterType
{
    gold = 1,
    attack,
    skill_cool_down,
}

public static class BoosterConstant
{
    public const int DEFAULT_LEVEL = 1, MAX_LEVEL = 30;
    /// <summary>Times that one has to be taken until its level rises.</summary>
    public const int NUMBER_REQUIRE_PER_LEVEL = 2;
}
