namespace Authentication;

/// <summary>Static data of the account: amounts of gems.</summary>
public sealed class AccountConfigData
{
    public int SupportGift { get; init; }
    /// <summary>Price of each renaming after the first, which is free.</summary>
    public int Rename { get; init; }
}
