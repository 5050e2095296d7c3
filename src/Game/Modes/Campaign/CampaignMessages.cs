namespace Campaign;

/// <summary>What happens on the road, for those who show it.</summary>
public enum RoadMessage
{
    /// <summary>A victory has led into another land. Behind the clouds, before its first wave is announced.</summary>
    land_reached,
}

/// <summary>The boss is coming.</summary>
public readonly record struct FightBossMessage(int HeroType, string EnemyType);

/// <summary>An enemy left gold where it fell.</summary>
public readonly record struct GoldDropMessage(BigNumber goldEarn, SeenPlace startPos);

/// <summary>The boss is there, in whatever mode.</summary>
public readonly record struct BossInstanceIdMessage(GameplayMode gameplayMode, int bossInstanceId);
