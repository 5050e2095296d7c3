namespace Battle;

/// <summary>Where bodies stand in the physics. Enemies strike on the player's layer, the hero on that of the mob.</summary>
public static class LayerConstant
{
    public const int Player = 9;
    public const int Mob = 10;
    public const int PlayerLayer = 1 << Player;
    public const int MobLayer = 1 << Mob;
}
