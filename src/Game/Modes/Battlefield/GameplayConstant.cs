using System.Globalization;

namespace Modes;

/// <summary>Keys of the templates that battles are made of.</summary>
public static class GameplayConstant
{
    public const string SPEED_EFFECT = "speed_effect";
    public const string TEXT_HP_IN_GAME = "text_hp_in_game";
    public const string GOLD_DROP = "GoldDrop";
    /// <summary>Enemy type of the boss that throws lights from its head.</summary>
    public const string ANGLER = "4405";
    /// <summary>Enemy type of the boss that sleeps while fighting.</summary>
    public const string HUSH = "4408";

    public static string GameplayModeKey(GameplayMode mode) => $"gameplay_mode_{mode}";
    public static string Hero(int heroId) => string.Create(CultureInfo.InvariantCulture, $"hero_{heroId}");
    public static string HeroDead(int heroId) => string.Create(CultureInfo.InvariantCulture, $"hero_{heroId}_dead");
    public static string Enemy(string enemyType) => $"Enemy{enemyType}";
    /// <summary>Key of the angry figure that a boss shows at low health.</summary>
    public static string Angry(string enemyType) => $"Enemy{enemyType}_angry";
    public static string EnemyDead(string enemyType) => $"Enemy{enemyType}Dead";
    public static string Pet(int petId) => string.Create(CultureInfo.InvariantCulture, $"Pet{petId}");
    public static string Map(int number) => string.Create(CultureInfo.InvariantCulture, $"bg{number}");
}
