namespace Authentication;

/// <summary>The member "account" of the economy, in gems.</summary>
public sealed class AccountConfigData
{
    public int SupportGift { get; init; }
    /// <summary>For every name after the first that the player chooses.</summary>
    public int Rename { get; init; }
}
