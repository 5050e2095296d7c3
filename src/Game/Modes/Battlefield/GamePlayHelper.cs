namespace Modes;

/// <summary>Takes fighters, effects and damage numbers from the pools.</summary>
public static class GamePlayHelper
{
    /// <summary>The lowest and highest push of a jump.</summary>
    public static readonly Vector2 PlayerRangeForceX = new(2.5f, 2.5f), MobRangeForceY = new(10, 12);
    /// <summary>The push with which a fighter comes in.</summary>
    public static readonly Vector2 StartForce = new(6, 2);

    /// <summary>Returns a hero that is still switched off, like an enemy: it is given its data before its life starts.</summary>
    public static IAgent AsyncSpawnPlayer(Vector2 position, int heroType) => SpawnAgent(GameplayConstant.Hero(heroType), position);

    public static IAgent AsyncSpawnEnemy(Vector2 position, string enemyType) => SpawnAgent(GameplayConstant.Enemy(enemyType), position);

    /// <summary>Returns a fighter by the key of its template, still switched off.</summary>
    public static IAgent SpawnAgent(string key, Vector2 position) =>
        Spawn(key, position)?.Get<IAgent>() ?? throw new InvalidOperationException($"No fighter can be made from the template '{key}'.");

    /// <summary>Returns null for a pet that cannot fight.</summary>
    public static IAgent? AsyncSpawnPet(Vector2 position, int petId) => Spawn(GameplayConstant.Pet(petId), position)?.Get<IAgent>();

    /// <summary>Starts an effect, which goes back to its pool by itself. An empty key does nothing.</summary>
    public static void AsyncSpawn(string key, SeenPlace place)
    {
        if (key != "" && Spawn(key, place.Point) is { } spawned) spawned.Active = true;
    }

    public static void SpawnSpeedEffect(SeenPlace heroPosition) => AsyncSpawn(GameplayConstant.SPEED_EFFECT, heroPosition);

    /// <summary>Shows the damage of a blow. If a number over the fighter still waits for further blows, it is added to that one.</summary>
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
