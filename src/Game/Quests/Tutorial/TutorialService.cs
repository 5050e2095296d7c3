using System.Diagnostics.CodeAnalysis;

namespace Tutorial;

/// <summary>
/// Gives the lessons, one chapter at a time. None holds the player up: reached goals are skipped, and a player who doesn't follow is soon left alone.
/// </summary>
public sealed class TutorialService : PlayerServiceBase<PlayerTutorialCollection>
{
    /// <summary>Number of times that a chapter is begun for a player who leaves it.</summary>
    const int Chances = 3;
    /// <summary>Seconds until a chapter that the player left may begin again.</summary>
    const float Rest = 600;

    readonly TutorialDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<TutorialDataConfig>();
    /// <summary>Keys of the texts that Maren need not repeat. Not saved, so a restart brings back those of the current step.</summary>
    readonly HashSet<string?> _heard = [];
    /// <summary>Progress in the chapter that is being taught, if any.</summary>
    PlayerTutorial? _current;
    bool _isTeaching;

    public TutorialService()
    {
        CreateOrLoadPlayerCollection();
        this.Sub(MessageId.can_play_game, InitTutorials);
        this.Sub(MessageId.on_main_quest_new_created, OpenChapters);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, OpenChapters);
        this.Sub(MessageId.unlock_feature_told, OpenChapters);
        this.Sub(MessageId.tutorial_completed, OpenChapters);
        this.Sub(MessageId.on_enter_game_mode, SkipReachedSteps);
    }

    /// <summary>Things that the player has seen or done once. The caller saves changes.</summary>
    public PlayerTutorialCollection Flags => Collection;

    /// <summary>The chapter that is being taught, if any.</summary>
    public TutorialFeatureType? Current => _current?.TutorialFeatureType;
    public TutorialStepCsv? CurrentStep => _current == null ? null : StepOf(_current);

    /// <summary>Whether the player has reached the current step's goal or, if it only speaks, has heard it or no longer needs it.</summary>
    public bool IsStepOver => CurrentStep is { } step && (step.HasGoal ? TutorialGoals.IsReached(step)
        : IsHeard(step.Says) && IsHeard(step.There) || _table.Chapters[_current!.TutorialFeatureType].IsNoLongerNeeded(_current.Step));

    /// <summary>Whether the opening story is still to be shown. Only a new player sees it.</summary>
    public bool IsStoryDue => Boot.Application.Options is { HasLessons: true, Stage: null }
        && !Collection.IsPlayStoryGame && Collection.Tutorials.Count == 0 && !_table.Chapters.Values.First().IsKnown;

    public bool IsTutorialCompleted(TutorialFeatureType chapter) =>
        Collection.Tutorials.GetValueOrDefault(chapter) is { TutorialState: TutorialState.done };

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        _current = null;
        if (_isTeaching) InitTutorials();
    }

    void InitTutorials()
    {
        if (Boot.Application.Options is not { HasLessons: true } options) return;
        _isTeaching = true;
        // If a journey begins far along the road, the chapters that are open there count as known.
        if (options.Stage != null && Collection.Tutorials.Count == 0)
            foreach (var (name, chapter) in _table.Chapters)
                if (TutorialGoals.Hold(chapter.Opens)) RecordOf(name).TutorialState = TutorialState.done;
        OpenChapters();
    }

    PlayerTutorial RecordOf(TutorialFeatureType chapter)
    {
        if (!Collection.Tutorials.TryGetValue(chapter, out var record))
            Collection.Tutorials[chapter] = record = new PlayerTutorial { TutorialFeatureType = chapter };
        return record;
    }

    TutorialStepCsv? StepOf(PlayerTutorial record) => _table.GetStep(record.TutorialFeatureType, record.Step);

    void OpenChapters()
    {
        if (!_isTeaching) return;
        foreach (var (name, chapter) in _table.Chapters)
        {
            var record = RecordOf(name);
            if (record.TutorialState == TutorialState.not_open && TutorialGoals.Hold(chapter.Opens))
                record.TutorialState = chapter.IsKnown ? TutorialState.done : TutorialState.doing;
            // The chapter had more steps when the record was saved.
            if (record.TutorialState == TutorialState.doing && StepOf(record) == null) GoTo(record, record.Step);
        }
        SavePlayerCollection();
        GoOn();
    }

    /// <summary>Skips a waiting chapter's step if the player has already reached its goal.</summary>
    void SkipReachedSteps()
    {
        if (!_isTeaching) return;
        foreach (var record in _table.Chapters.Keys.Select(RecordOf))
            if (record != _current && record.TutorialState == TutorialState.doing
                && StepOf(record) is { } step && TutorialGoals.IsReached(step)) Complete(record, step);
        GoOn();
    }

    /// <summary>Continues the current chapter, or else the first open one that the player can follow now.</summary>
    public void GoOn() =>
        Begin(_current != null && IsDue(_current) ? _current : _table.Chapters.Keys.Select(RecordOf).FirstOrDefault(IsDue));

    bool IsDue(PlayerTutorial record) => record.TutorialState == TutorialState.doing && record.RestsUntil <= Loop.RealTime
        && StepOf(record) is { } step && (TutorialGoals.IsReached(step) || TutorialGoals.IsWithinReach(step));

    /// <summary>Begins the step that a chapter has come to. Without a chapter, the lessons pause.</summary>
    void Begin(PlayerTutorial? record)
    {
        // The beginning of this step was already reported, so the step goes on.
        if (record == _current && record is { LogTracking: true }) return;
        _current = record;
        SingleBehaviour.Of<TutorialStepUpdater>().InitData();
        if (record != null) ReportBeginning(record);
    }

    public bool IsHeard([NotNullWhen(false)] string? text) => text == null || _heard.Contains(text);

    /// <summary>Remembers a text as heard, so that Maren doesn't repeat it.</summary>
    public void OnHeard(string text) => _heard.Add(text);

    /// <summary>For developers and screenshots: gives a chapter again, and marks all others as done.</summary>
    /// <returns>The step, or null if there is none of that number.</returns>
    public TutorialStepCsv? Teach(TutorialFeatureType chapter, int step = TutorialConstant.DEFAULT_FIRST_STEP)
    {
        if (_table.GetStep(chapter, step) is not { } row) return null;
        foreach (var other in Collection.Tutorials.Values) (other.TutorialState, other.RestsUntil) = (TutorialState.done, 0);
        var record = RecordOf(chapter);
        (record.TutorialState, record.Step, record.LogTracking) = (TutorialState.doing, step, false);
        _heard.Clear();
        Begin(record);
        return row;
    }

    public void OnCompleteStep()
    {
        if (_current is not { } record) return;
        Complete(record, CurrentStep!);
        GoOn();
    }

    void Complete(PlayerTutorial record, TutorialStepCsv step)
    {
        ReportBeginning(record);
        Log(record, $"{step.Type}");
        GoTo(record, record.Step + 1);
    }

    /// <summary>Leaves the current chapter for a while, or for good after a few times, since the player is doing other things.</summary>
    public void GiveUp()
    {
        if (_current is not { } record) return;
        record.RestsUntil = Loop.RealTime + Rest;
        // The player has heard everything about the step, so it needs no other chance.
        if (_heard.Contains(CurrentStep!.There ?? CurrentStep.Says)) GoTo(record, record.Step + 1);
        else if (++record.Left < Chances) SavePlayerCollection();
        else GoTo(record, _table.Chapters[record.TutorialFeatureType].Steps.Length + 1);
        GoOn();
    }

    void GoTo(PlayerTutorial record, int step)
    {
        (record.Step, record.LogTracking) = (step, false);
        bool isOver = StepOf(record) == null;
        if (isOver) record.TutorialState = TutorialState.done;
        SavePlayerCollection();
        if (!isOver) return;
        if (record.TutorialFeatureType == TutorialFeatureType.first_tutorial) AppsFlyerService.LogEventCompleteFirstTutorial();
        this.Pub(MessageId.tutorial_completed, record.TutorialFeatureType);
    }

    /// <summary>Reports once that the chapter's current step begins.</summary>
    void ReportBeginning(PlayerTutorial record)
    {
        if (record.LogTracking) return;
        record.LogTracking = true;
        SavePlayerCollection();
        Log(record, "");
    }

    /// <param name="done">Kind of the step that the player has completed, or nothing if the step begins.</param>
    static void Log(PlayerTutorial record, string done) => Analytics.Log("tutorial",
        () => [("tutorial_type", (long)record.TutorialFeatureType), ("step_id", (long)record.Step), ("step_name", done)]);
}
