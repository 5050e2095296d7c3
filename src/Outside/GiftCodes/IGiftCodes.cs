namespace Outside;

/// <summary>Codes that the operator gives away, each good for one gift a player.</summary>
public interface IGiftCodes
{
    /// <summary>What a claim would answer now. The code stays unused.</summary>
    Task<GiftCodeAnswer> Check(string playerId, string code);

    /// <summary>Uses the code up for this player.</summary>
    Task<GiftCodeAnswer> Claim(string playerId, string code);
}

/// <param name="Code">0, or why there is no gift.</param>
/// <param name="Data">What is in it, as JSON.</param>
public readonly record struct GiftCodeAnswer(int Code, string? Data = null)
{
    public const int Success = 0, Fail = 1, NotImplemented = 3, InvalidInput = 5, NotFound = 50, AlreadyUsed = 51, Expired = 52;

    /// <summary>It speaks of the code itself. Other errors do not tell what became of a claim.</summary>
    public bool IsRefusal => Code is >= 50 and < 60 or >= 80 and < 90;
}
