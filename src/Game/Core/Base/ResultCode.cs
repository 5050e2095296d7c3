namespace Base;

/// <summary>The outcome of a rule, which returns the <see cref="Base.LogicCode"/>: success, or the reason of the refusal.</summary>
public record ResultCode(int LogicCode)
{
    public bool IsSuccess => LogicCode == Base.LogicCode.SUCCESS;

    /// <summary>Currency of which the player has too little.</summary>
    public MoneyType? Missing { get; init; }

    /// <summary>Time until the action is possible, for a text that says so.</summary>
    public TimeSpan Wait { get; init; }

    public static implicit operator ResultCode(int code) => new(code);
}

/// <summary>The outcome of a rule that pays out one thing.</summary>
public sealed record ResultCodeWithReward(int LogicCode, ResourceItem? Reward = null) : ResultCode(LogicCode);
