namespace Battle;

/// <summary>The physics layers of the fighters: Player for the hero, Mob for the enemies.</summary>
public static class LayerConstant
{
    public const int Player = 9;
    public const int Mob = 10;
    public const int PlayerLayer = 1 << Player;
    public const int MobLayer = 1 << Mob;
}
