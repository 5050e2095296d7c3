namespace VelBase.Singletons;

/// <summary>
/// Restores the initial state of static fields, so that tests share no services, and a game without a window can start again. Code that fills a
/// static field registers here how the field is emptied.
/// </summary>
public static class StaticState
{
    static readonly List<Action> s_undo = [];

    public static void OnReset(Action undo) => s_undo.Add(undo);

    public static void Reset()
    {
        var undo = s_undo.ToArray();
        s_undo.Clear();
        foreach (var action in undo) action();
    }
}
