namespace Battle;

/// <summary>One hit on its way from the attacker to the target. A receiver that changes it changes only its own copy.</summary>
public struct DamageTransfer(
    in BigNumber damageStat,
    bool isCritical,
    IAgent sourceDamage,
    IAgent? specificTarget = null,
    Action<DamageTransfer>? onDealDamageAction = null,
    HitLevel hitLevel = HitLevel.None)
{
    public BigNumber damageStat = damageStat;
    public readonly bool isCritical = isCritical;
    public readonly IAgent sourceDamage = sourceDamage;
    /// <summary>The only fighter that the hit can hurt; null if it can hurt every opponent of the attacker.</summary>
    public IAgent? specificTarget = specificTarget;
    public HitLevel hitLevel = hitLevel;
    /// <summary>Number of further blows that each target takes after the hit, as long as it lives.</summary>
    public int moreBlows;

    /// <summary>Raised after each blow that a target has taken or dodged.</summary>
    public event Action<DamageTransfer>? OnDealDamageAction = onDealDamageAction;

    public void ChangeDamage(in BigNumber damageNew) => damageStat = damageNew;

    public readonly void InvokeDealDamageAction() => OnDealDamageAction?.Invoke(this);
}

/// <summary>An object that can be hit.</summary>
public interface IDamageable
{
    /// <returns>True when the hit was accepted.</returns>
    bool TakeDamage(in DamageTransfer transfer);
}
