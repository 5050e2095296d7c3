namespace VelBase.Singletons;

/// <summary>Returns the only component of a type: the one that is already in the scene, or a new one.</summary>
public static class SingleBehaviour
{
    public static T Of<T>() where T : SceneComponent, IFindable, new() =>
        Single<T>.s_instance is { IsDestroyed: false } living ? living : Find<T>();

    static T Find<T>() where T : SceneComponent, IFindable, new()
    {
        var instance = Scene.Find<T>(alsoInactive: true) ?? new SceneObject("", Scene.Root).Add<T>();
        instance.Object.Name = $"[Singleton] {typeof(T).Name}";
        return Single<T>.s_instance = instance;
    }

    static class Single<T>
    {
        public static T? s_instance;
    }
}
