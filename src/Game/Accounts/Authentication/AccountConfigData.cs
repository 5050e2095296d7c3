namespace Authentication;

/// <summary>The account's table. All values are amounts of gems.</summary>
public sealed class AccountConfigData
{
    public int SupportGift { get; init; }
    /// <summary>Price of each renaming after the first, which is free.</summary>
    public int Rename { get; init; }
}
