namespace Quests;

/// <summary>
/// A kind of task: what counts for it, and how the player is told of it and led there. The wing that has the feature enters it in its
/// Wiring.cs. What is counted begins anew with each task; what is followed belongs to the player, who may have it already:
/// <code>
/// QuestKinds.Add(QuestType.enhance, QuestTarget.ring, new QuestKind("icons/ring").Count(MessageId.ring_enhanced));
/// QuestKinds.Add(QuestType.complete, QuestTarget.research, new QuestKind("icons/hammer") { Way = new Way().To(DirectionType.alchemy) }
///     .Follow(_ => PlayerService.AlchemyService.GetTotalLevel(), MessageId.research_buff_learned));
/// </code>
/// </summary>
/// <param name="picture">Of what is to be done.</param>
public sealed class QuestKind(Func<QuestData, Sprite> picture)
{
    readonly List<Action<BaseQuest>> _counters = [];
    Func<QuestData, double> _reached = _ => 0;

    public QuestKind(string picture) : this(_ => Art.Sprite(picture)) { }

    public Func<QuestData, Sprite> Picture => picture;

    /// <summary>Says what to do. It gets the number that is asked for, or how far the player is: 7/10.</summary>
    public Func<QuestData, string, string> Text { get; init; } = (quest, amount) => GetLocalizedString(quest.LocalizeKey, amount);

    public Func<int, string> Number { get; init; } = number => number.ToString("N0", PlayerCulture);

    /// <summary>Leads the player to where it is done, with the target's id. Much is done on the road.</summary>
    public Way Way { get; init; } = new Way().ToRoad();

    /// <summary>The player has that much already, whoever asks.</summary>
    public bool IsReached(QuestData quest) => _reached(quest) >= quest.requireNumber;

    /// <summary>Each of these messages counts for one.</summary>
    public QuestKind Count(MessageId message)
    {
        _counters.Add(quest => quest.Own(quest.Sub(message, () => quest.UpdateProgress(1))));
        return this;
    }

    /// <param name="amount">How much such a message counts for a task; 0 when it has nothing to do with it.</param>
    public QuestKind Count<TMessage>(MessageId message, Func<QuestData, TMessage, double> amount)
    {
        _counters.Add(quest => quest.Own(quest.Sub<TMessage>(message, told => quest.UpdateProgress(amount(quest.QuestData, told)))));
        return this;
    }

    /// <summary>What was done before the task began counts as well: one would have to wait until it can be done again.</summary>
    public QuestKind CountBefore(Func<QuestData, double> amount)
    {
        _counters.Add(quest => quest.UpdateProgressBefore(amount(quest.QuestData)));
        return this;
    }

    /// <param name="reached">How far the player is, all told.</param>
    /// <param name="changes">The messages after which it may be farther.</param>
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

/// <summary>The kinds of tasks that the wings have. What nobody has entered is asked of nobody.</summary>
public static class QuestKinds
{
    static readonly Dictionary<(QuestType, QuestTarget), QuestKind> s_kinds = [];

    public static void Add(QuestType type, QuestTarget target, QuestKind kind) => s_kinds.Enter((type, target), kind, "kind of task");

    public static QuestKind? Find(in QuestData quest) => s_kinds.GetValueOrDefault((quest.questType, quest.questTarget));
}
