namespace GiftCode;

/// <summary>The operator's gift-code server. Without a host, the codes in content/operator/gift_codes.json are used.</summary>
public sealed class GiftCodeConfigData : ApiUtilsConfig
{
    public int gameId;

    /// <summary>
    /// Code that switches the cheat mode on and off, and code that hides the interface over the battle. Write both in lower case, to which the
    /// player's input is converted.
    /// </summary>
    public string cheatGiftCode = "", turnOffUiGiftCode = "";
}
