namespace Workshop;

/// <summary>
/// Owns all there is, at its highest level, to see that the game stays fast for those who have played it for months. Each wing adds in its
/// Wiring.cs what can be had from it:
/// <code>RichPlayer.AddWealth(() => PlayerService.KettleService.AddLevels(StatType.attack, 100));</code>
/// </summary>
public sealed class RichPlayer
{
    readonly List<Action> _wealth = [];

    public static void AddWealth(Action wealth) => Singleton.Of<RichPlayer>()._wealth.Add(wealth);

    public static void GetAll() => Singleton.Of<RichPlayer>()._wealth.ForEach(wealth => wealth());
}
