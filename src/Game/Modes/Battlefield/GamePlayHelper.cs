namespace Modes;

/// <summary>Takes fighters, effects and damage numbers from the pools.</summary>
public static class GamePlayHelper
{
    /// <summary>Lowest and highest force with which a fighter jumps forwards.</summary>
    public static readonly Vector2 PlayerRangeForceX = new(2.5f, 2.5f);
    /// <summary>Lowest and highest force with which a fighter jumps upwards.</summary>
    public static readonly Vector2 MobRangeForceY = new(10, 12);
    /// <summary>Force with which a new fighter jumps into the battle.</summary>
    public static readonly Vector2 StartForce = new(6, 2);

    public static IAgent AsyncSpawnPlayer(Vector2 position, int heroType) => SpawnAgent(GameplayConstant.Hero(heroType), position);

    public static IAgent AsyncSpawnEnemy(Vector2 position, string enemyType) => SpawnAgent(GameplayConstant.Enemy(enemyType), position);

    /// <summary>Returns an inactive fighter, which gets its data before it is activated.</summary>
    public static IAgent SpawnAgent(string key, Vector2 position) =>
        Spawn(key, position)?.Get<IAgent>() ?? throw new InvalidOperationException($"No fighter can be made from the template '{key}'.");

    /// <summary>Returns null if no pet has this id.</summary>
    public static IAgent? AsyncSpawnPet(Vector2 position, int petId) => Spawn(GameplayConstant.Pet(petId), position)?.Get<IAgent>();

    /// <summary>Starts an effect, which returns to its pool when it is over.</summary>
    public static void AsyncSpawn(string key, SeenPlace place)
    {
        if (key != "" && Spawn(key, place.Point) is { } spawned) spawned.Active = true;
    }

    public static void SpawnSpeedEffect(SeenPlace heroPosition) => AsyncSpawn(GameplayConstant.SPEED_EFFECT, heroPosition);

    /// <summary>Shows damage above the fighter. Quick blows add up in one number.</summary>
    public static void ShowHpTextInGame(IAgent fighter, in BigNumber value, bool isCritical)
    {
        var number = TextHpInGame.Find(fighter.InstanceId) ?? PoolUtil.Rent(GameplayConstant.TEXT_HP_IN_GAME)?.Get<TextHpInGame>();
        number?.InitData(fighter, value, isCritical);
    }

    static SceneObject? Spawn(string key, Vector2 position)
    {
        if (PoolUtil.Rent(key) is not { } spawned) return null;
        spawned.Position = position;
        spawned.Scale = Vector2.One;
        return spawned;
    }
}
