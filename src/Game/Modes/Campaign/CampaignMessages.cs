namespace Campaign;

/// <summary>Messages of the campaign's battle, in addition to those in <see cref="MessageId"/>.</summary>
public enum RoadMessage
{
    /// <summary>A victory has led into another land. Published while the clouds are closed.</summary>
    land_reached,
}

/// <summary>Announces a boss, shortly before it is spawned.</summary>
public readonly record struct FightBossMessage(int HeroType, string EnemyType);

/// <summary>An enemy left gold where it fell.</summary>
public readonly record struct GoldDropMessage(BigNumber goldEarn, SeenPlace startPos);
