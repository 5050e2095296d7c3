namespace Workshop;

/// <summary>
/// Gives the player everything at its highest level, to check that the game stays fast after months of play. Each wing adds its share in its
/// Wiring.cs:
/// <code>RichPlayer.AddWealth(() => PlayerService.RelicService.Relics.GetAll());</code>
/// </summary>
public sealed class RichPlayer
{
    readonly List<Action> _wealth = [];

    public static void AddWealth(Action wealth) => Singleton.Of<RichPlayer>()._wealth.Add(wealth);

    public static void GetAll() => Singleton.Of<RichPlayer>()._wealth.ForEach(wealth => wealth());
}
