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
    /// <summary>Times that a booster has to be taken for the next level.</summary>
    public const int NUMBER_REQUIRE_PER_LEVEL = 2;
}
