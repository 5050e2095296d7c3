namespace GiftCode;

/// <summary>The operator's gift-code server. Without a host, the codes in content/operator/gift_codes.json are used.</summary>
public sealed class GiftCodeConfigData : ApiUtilsConfig
{
    public int gameId;

    /// <summary>Code that toggles the cheat mode, and code that hides the interface over the battle, both in lower case.</summary>
    public string cheatGiftCode = "", turnOffUiGiftCode = "";
}
