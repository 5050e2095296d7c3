namespace Base;

/// <summary>Outcome of an action: success, or the reason for the refusal, as a code from <see cref="Base.LogicCode"/>.</summary>
public record ResultCode(int LogicCode)
{
    public bool IsSuccess => LogicCode == Base.LogicCode.SUCCESS;

    /// <summary>Currency of which the player has too little.</summary>
    public MoneyType? Missing { get; init; }

    /// <summary>Time until the action is possible.</summary>
    public TimeSpan Wait { get; init; }

    public static implicit operator ResultCode(int code) => new(code);
}

/// <summary>Outcome of an action that gives the player one reward.</summary>
public sealed record ResultCodeWithReward(int LogicCode, ResourceItem? Reward = null) : ResultCode(LogicCode);
