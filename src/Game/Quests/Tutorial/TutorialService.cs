namespace Tutorial;

/// <summary>Remembers what the player has been shown or has done once.</summary>
public sealed class TutorialService : PlayerServiceBase<PlayerTutorialCollection>
{
    public TutorialService() => CreateOrLoadPlayerCollection();

    /// <summary>Whoever changes something there saves it.</summary>
    public PlayerTutorialCollection Flags => Collection;
}
