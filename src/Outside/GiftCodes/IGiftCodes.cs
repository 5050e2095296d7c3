namespace Outside;

/// <summary>Codes that the operator gives away. Each player can use a code once.</summary>
public interface IGiftCodes
{
    /// <summary>Returns what <see cref="Claim"/> would return, without using the code up; if the server can't tell, success without a gift.</summary>
    Task<GiftCodeAnswer> Check(string playerId, string code);

    /// <summary>Uses the code up for this player.</summary>
    Task<GiftCodeAnswer> Claim(string playerId, string code);
}

/// <param name="Code">0 for success, or the reason why there is no gift.</param>
/// <param name="Data">The gift as JSON.</param>
public readonly record struct GiftCodeAnswer(int Code, string? Data = null)
{
    public const int Success = 0, Fail = 1, NotImplemented = 3, InvalidInput = 5, NotFound = 50, AlreadyUsed = 51, Expired = 52;

    /// <summary>Whether the code itself was refused. After other errors, a claim may have used it up.</summary>
    public bool IsRefusal => Code is >= 50 and < 60 or >= 80 and < 90;
}
