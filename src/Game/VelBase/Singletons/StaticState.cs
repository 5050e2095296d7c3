namespace VelBase.Singletons;

/// <summary>
/// Puts the process back to the state in which it started: tests do not see one another's services and records, and whoever plays without
/// a window can quit and come back.
/// Whoever fills a static field says here how it is emptied.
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
