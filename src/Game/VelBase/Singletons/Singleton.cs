/*
 * Makes an instance of a class on the first request and keeps it in a static field per type, until
 * StaticState.Reset empties the field.
 */
namespace VelBase.Singletons;

/// <summary>The one instance of a plain class, made on first use. Main thread only.</summary>
public static class Singleton
{
    public static T Of<T>() where T : class, new() => Single<T>.s_instance ??= Create<T>();

    static T Create<T>() where T : class, new()
    {
        if (Single<T>.s_isBeingMade)
            throw new InvalidOperationException($"{typeof(T)} cannot be created: its constructor uses something that needs {typeof(T)}.");
        // Lets a constructor that asks for its own type fail with a clear message instead of
        // recursing endlessly.
        Single<T>.s_isBeingMade = true;
        try
        {
            var instance = new T();
            StaticState.OnReset(() => Single<T>.s_instance = null);
            return instance;
        }
        finally
        {
            Single<T>.s_isBeingMade = false;
        }
    }

    static class Single<T> where T : class
    {
        public static T? s_instance;
        public static bool s_isBeingMade;
    }
}
