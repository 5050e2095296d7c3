namespace VelBase.Singletons;

/// <summary>
/// Restores the state that all static fields had at the start of the process, so that tests do not see one another's services and records,
/// and a game without a window can quit and start again. Code that fills a static field registers here how the field is emptied.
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
