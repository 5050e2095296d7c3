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
    /// <summary>Real time at which a chapter that the player left may begin again.</summary>
    readonly Dictionary<TutorialFeatureType, double> _rests = [];
    /// <summary>Key of the last text heard in each chapter's current step. Not saved, so Maren repeats the text after a restart.</summary>
    readonly Dictionary<TutorialFeatureType, string> _heard = [];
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
    public TutorialFeatureType? Current { get; private set; }
    public TutorialStepCsv? CurrentStep { get; private set; }

    /// <summary>Whether the current step, if it only speaks, can be skipped.</summary>
    public bool IsNoLongerNeeded => Current is { } chapter && _table.Chapters[chapter].IsNoLongerNeeded(RecordOf(chapter).Step);

    /// <summary>Whether the opening story is still to be shown. Only a new player sees it.</summary>
    public bool IsStoryDue => Boot.Application.Options is { HasLessons: true, Stage: null }
        && !Collection.IsPlayStoryGame && Collection.Tutorials.Count == 0 && !_table.Chapters.Values.First().IsKnown;

    public bool IsTutorialCompleted(TutorialFeatureType chapter) =>
        Collection.Tutorials.GetValueOrDefault(chapter) is { TutorialState: TutorialState.done };

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        Leave();
        if (_isTeaching) InitTutorials();
    }

    void InitTutorials()
    {
        if (Boot.Application.Options is not { HasLessons: true } options) return;
        _isTeaching = true;
        _rests.Clear();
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

    void OpenChapters()
    {
        if (!_isTeaching) return;
        foreach (var (name, chapter) in _table.Chapters)
        {
            if (RecordOf(name) is not { TutorialState: TutorialState.not_open } record || !TutorialGoals.Hold(chapter.Opens)) continue;
            record.TutorialState = chapter.IsKnown ? TutorialState.done : TutorialState.doing;
        }
        SavePlayerCollection();
        GoOn();
    }

    /// <summary>Skips a waiting chapter's step if the player has already reached its goal.</summary>
    void SkipReachedSteps()
    {
        if (!_isTeaching) return;
        foreach (var name in _table.Chapters.Keys)
            if (name != Current && RecordOf(name) is { TutorialState: TutorialState.doing } record
                && _table.GetStep(name, record.Step) is { } step && TutorialGoals.IsReached(step)) GoTo(record, record.Step + 1);
        GoOn();
    }

    /// <summary>Continues the current chapter, or else the first open one that the player can follow now.</summary>
    public void GoOn()
    {
        if (Current is { } on && IsDue(on)) Begin(RecordOf(on));
        else if (_table.Chapters.Keys.Cast<TutorialFeatureType?>().FirstOrDefault(chapter => IsDue(chapter!.Value)) is { } next) Begin(RecordOf(next));
        else
        {
            Leave();
            SingleBehaviour.Of<TutorialStepUpdater>().Stop();
        }
    }

    bool IsDue(TutorialFeatureType chapter) => RecordOf(chapter) is { TutorialState: TutorialState.doing } record
        && _rests.GetValueOrDefault(chapter) <= Loop.RealTime
        && (_table.GetStep(chapter, record.Step) is not { } step || TutorialGoals.IsReached(step) || TutorialGoals.IsWithinReach(step));

    void Leave() => (Current, CurrentStep) = (null, null);

    void Begin(PlayerTutorial record)
    {
        if (_table.GetStep(record.TutorialFeatureType, record.Step) is not { } step)
        {
            // The chapter had more steps when the record was saved.
            GoTo(record, record.Step);
            GoOn();
            return;
        }
        if (ReferenceEquals(step, CurrentStep)) return;
        (Current, CurrentStep) = (record.TutorialFeatureType, step);
        SingleBehaviour.Of<TutorialStepUpdater>().InitData(step, _heard.GetValueOrDefault(record.TutorialFeatureType));
        if (record.LogTracking) return;
        record.LogTracking = true;
        SavePlayerCollection();
        Log(null);
    }

    /// <summary>Remembers a text as heard, so that Maren doesn't repeat it.</summary>
    public void OnHeard(string text)
    {
        if (Current is { } chapter) _heard[chapter] = text;
    }

    /// <summary>For developers and screenshots: gives a chapter again, and marks all others as done.</summary>
    /// <returns>The step, or null if there is none of that number.</returns>
    public TutorialStepCsv? Teach(TutorialFeatureType chapter, int step = TutorialConstant.DEFAULT_FIRST_STEP)
    {
        if (_table.GetStep(chapter, step) is not { } row) return null;
        foreach (var other in Collection.Tutorials.Values) other.TutorialState = TutorialState.done;
        _rests.Clear();
        var record = RecordOf(chapter);
        (record.TutorialState, record.Step, record.LogTracking, CurrentStep) = (TutorialState.doing, step, false, null);
        _heard.Remove(chapter);
        Begin(record);
        return row;
    }

    public void OnCompleteStep()
    {
        if (Current is not { } chapter) return;
        var record = RecordOf(chapter);
        Log($"{CurrentStep?.Type}");
        GoTo(record, record.Step + 1);
        if (chapter == TutorialFeatureType.first_tutorial && IsTutorialCompleted(chapter)) AppsFlyerService.LogEventCompleteFirstTutorial();
        GoOn();
    }

    /// <summary>Leaves the current chapter for a while, or for good after a few times, since the player is doing other things.</summary>
    public void GiveUp()
    {
        if (Current is not { } chapter) return;
        var record = RecordOf(chapter);
        _rests[chapter] = Loop.RealTime + Rest;
        if (_heard.TryGetValue(chapter, out string? heard) && heard == (CurrentStep!.There ?? CurrentStep.Says)) GoTo(record, record.Step + 1);
        else if (++record.Left < Chances) SavePlayerCollection();
        else GoTo(record, _table.Chapters[chapter].Steps.Length + 1);
        GoOn();
    }

    void GoTo(PlayerTutorial record, int step)
    {
        (record.Step, record.LogTracking) = (step, false);
        _heard.Remove(record.TutorialFeatureType);
        bool isOver = _table.GetStep(record.TutorialFeatureType, step) == null;
        if (isOver) record.TutorialState = TutorialState.done;
        SavePlayerCollection();
        if (isOver) this.Pub(MessageId.tutorial_completed, record.TutorialFeatureType);
    }

    void Log(string? done) => Analytics.Log("tutorial",
        () => [("tutorial_type", (long)Current!.Value), ("step_id", (long)RecordOf(Current.Value).Step), ("step_name", done ?? "")]);
}
