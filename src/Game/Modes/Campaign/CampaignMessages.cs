namespace Campaign;

/// <summary>The boss is coming.</summary>
public readonly record struct FightBossMessage(int HeroType, string EnemyType);

/// <summary>An enemy left gold where it fell.</summary>
public readonly record struct GoldDropMessage(BigNumber goldEarn, SeenPlace startPos);

/// <summary>The boss is there, in whatever mode.</summary>
public readonly record struct BossInstanceIdMessage(GameplayMode gameplayMode, int bossInstanceId);
