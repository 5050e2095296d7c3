namespace Base;

/// <summary>The outcome of a rule: 0 for success, else the reason of the refusal (<see cref="Base.LogicCode"/>).</summary>
public class ResultCode
{
    public int LogicCode { get; set; }

    public ResultCode WithLogicCode(int code)
    {
        LogicCode = code;
        return this;
    }
}

/// <summary>The outcome of a rule that pays out one thing.</summary>
public class ResultCodeWithReward
{
    public int LogicCode { get; set; }

    public ResourceItem? Reward { get; set; }

    public ResultCodeWithReward WithLogicCode(int code, ResourceItem? reward)
    {
        LogicCode = code;
        Reward = reward;
        return this;
    }
}

/// <summary>The outcome of a rule that pays out a list.</summary>
public class ResultCodeWithRewards
{
    public int LogicCode { get; set; }

    public List<ResourceItem> Rewards { get; set; } = [];

    public ResultCodeWithRewards WithLogicCode(int code, List<ResourceItem> rewards)
    {
        LogicCode = code;
        Rewards = rewards;
        return this;
    }
}
