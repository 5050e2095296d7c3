namespace GiftCode;

/// <summary>The operator's gift-code server. Without a host the codes count that come with the game.</summary>
public sealed class GiftCodeConfigData : ApiUtilsConfig
{
    public int gameId;

    /// <summary>Typed in small letters, they switch the cheat mode on and off, and hide the buttons over the battle.</summary>
    public string cheatGiftCode = "", turnOffUiGiftCode = "";
}
