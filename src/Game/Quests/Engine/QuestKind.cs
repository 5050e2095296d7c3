namespace Quests;

/// <summary>
/// A kind of task: what counts for it, its text, and the way to where it is done. Each feature registers its own in its Wiring.cs.
/// <see cref="Count(MessageId)"/> begins at 0 with each task; <see cref="Follow"/> reads a total that the player may have already:
/// <code>
/// QuestKinds.Add(QuestType.defeat_enemy, QuestTarget.enemy_campaign, new QuestKind("icons/sword").Count(MessageId.enemy_campaign_die));
/// QuestKinds.Add(QuestType.complete, QuestTarget.research, new QuestKind("icons/hammer") { Way = new Way().To(DirectionType.alchemy) }
///     .Follow(_ => PlayerService.AlchemyService.GetTotalLevel(), MessageId.research_buff_learned));
/// </code>
/// </summary>
/// <param name="picture">Picture of what is to be done.</param>
public sealed class QuestKind(Func<QuestData, Sprite> picture)
{
    readonly List<Action<BaseQuest>> _counters = [];
    Func<QuestData, double> _reached = _ => 0;

    public QuestKind(string picture) : this(_ => Art.Sprite(picture)) { }

    public Func<QuestData, Sprite> Picture => picture;

    /// <summary>Returns the text of a task, with the number that is asked for, or with the progress: 7/10.</summary>
    public Func<QuestData, string, string> Text { get; init; } = (quest, amount) => GetLocalizedString(quest.LocalizeKey, amount);

    public Func<int, string> Number { get; init; } = number => number.ToString("N0", PlayerCulture);

    /// <summary>The way to where the task is done. Its steps get the task's <see cref="QuestData.targetId"/>.</summary>
    public Way Way { get; init; } = new Way().ToRoad();

    /// <summary>Whether the player's total is enough for a task, even before the task begins. Always false without <see cref="Follow"/>.</summary>
    public bool IsReached(QuestData quest) => _reached(quest) >= quest.requireNumber;

    /// <summary>Adds 1 to the progress with each of these messages.</summary>
    public QuestKind Count(MessageId message)
    {
        _counters.Add(quest => quest.Own(quest.Sub(message, () => quest.UpdateProgress(1))));
        return this;
    }

    /// <param name="amount">Returns how much a message adds to a task's progress.</param>
    public QuestKind Count<TMessage>(MessageId message, Func<QuestData, TMessage, double> amount)
    {
        _counters.Add(quest => quest.Own(quest.Sub<TMessage>(message, told => quest.UpdateProgress(amount(quest.QuestData, told)))));
        return this;
    }

    /// <summary>Also counts what was done before the task began, for actions that the player can't repeat at once.</summary>
    public QuestKind CountBefore(Func<QuestData, double> amount)
    {
        _counters.Add(quest => quest.UpdateProgressBefore(amount(quest.QuestData)));
        return this;
    }

    /// <param name="reached">The player's total so far.</param>
    /// <param name="changes">The messages after which the total may have grown.</param>
    public QuestKind Follow(Func<QuestData, double> reached, params MessageId[] changes)
    {
        _reached = reached;
        _counters.Add(quest =>
        {
            foreach (var change in changes) quest.Own(quest.Sub(change, Read));
            Read();

            void Read() => quest.UpdateProgressCustom(reached(quest.QuestData));
        });
        return this;
    }

    internal void Begin(BaseQuest quest) => _counters.ForEach(count => count(quest));
}

/// <summary>The kinds of tasks that features have registered. Tasks of other kinds are never given.</summary>
public static class QuestKinds
{
    static readonly Dictionary<(QuestType, QuestTarget), QuestKind> s_kinds = [];

    public static void Add(QuestType type, QuestTarget target, QuestKind kind) => s_kinds.Register((type, target), kind, "kind of task");

    public static QuestKind? Find(in QuestData quest) => s_kinds.GetValueOrDefault((quest.questType, quest.questTarget));
}
