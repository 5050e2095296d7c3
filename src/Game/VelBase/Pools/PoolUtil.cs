namespace VelBase.Pools;

/// <summary>
/// Keeps what battles make and drop all the time - fighters, bullets, effects, numbers - for the next use. An object belongs to the
/// pool of its name, which is the key of its template: <see cref="Templates"/> says how it is made.
/// </summary>
public static class PoolUtil
{
    /// <summary>An object that is switched off: place it, then switch it on. Nothing for a key without a template.</summary>
    public static SceneObject? Rent(string source) => SingleBehaviour.Of<PoolService>().Rent(source);

    /// <summary>Switches the object off and keeps it for the next use. Returning it twice is harmless.</summary>
    public static void ReturnGO(SceneObject instance) => SingleBehaviour.Of<PoolService>().DeSpawn(instance);

    /// <summary>Whatever is in use and was not given another parent.</summary>
    public static void ReturnAll() => SingleBehaviour.Of<PoolService>().DeSpawnAll();
}
