namespace Setting;

/// <summary>Words that a player's name may not contain, in lower case.</summary>
public sealed class BannedWordConfigData
{
    public List<string> bannedWords { get; init; } = [];
}
