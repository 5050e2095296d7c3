namespace Tutorial;

/// <summary>Runs one step of a lesson. If the player closes a view too early, the hand shows the way there again.</summary>
public sealed class TutorialStepUpdater : SceneComponent, IFindable
{
    const float SecondsBetweenChecks = 0.2f;
    /// <summary>Seconds between two searches for a lesson.</summary>
    const float SecondsBetweenSearches = 1;
    /// <summary>Seconds that the player can look at a new target before it is explained.</summary>
    const float Breath = 0.6f;
    /// <summary>Seconds of silence before Maren begins another topic, or repeats a text that wasn't heard.</summary>
    const float Calm = 5;
    /// <summary>Seconds after which a lesson gives up on a player who does other things.</summary>
    const float Patience = 150;
    /// <summary>Number of times that Maren says a text that the player doesn't hear out.</summary>
    const int Tries = 2;

    Widget? _seen;
    bool _isSpeaking;
    int _unheard;
    float _untilLook, _patience, _sinceSeen;
    /// <summary>The chapter in which Maren was heard last. She continues it without a pause.</summary>
    TutorialFeatureType? _topic;
    double _calmUntil;

    static TutorialService Lessons => PlayerService.TutorialService;

    /// <summary>Whether Maren is speaking, or the player is following what she said.</summary>
    public bool IsLeading => _isSpeaking || Lessons.CurrentStep is { } step && Lessons.IsHeard(step.Says);

    /// <summary>Removes what is shown for the last step. The service calls this when another step begins, or none.</summary>
    public void InitData()
    {
        if (_isSpeaking) Scene.Find<ActivityTutorialDialog>()?.End();
        TutorialHand.Hide(_seen);
        (_seen, _sinceSeen, _patience, _unheard) = (null, 0, Patience, 0);
    }

    protected override void OnUpdate(float seconds)
    {
        if ((_untilLook -= Loop.RealStep) > 0) return;
        var step = Lessons.CurrentStep;
        _untilLook = step == null ? SecondsBetweenSearches : SecondsBetweenChecks;
        if (Lessons.IsStepOver) Lessons.OnCompleteStep();
        else if (step != null && !MaySpeak) Pause();
        else if (step == null || !TutorialGoals.IsWithinReach(step)) Lessons.GoOn();
        else Lead(step);
    }

    /// <summary>Whether nothing else needs the player's attention. The pointing hand waits for this too.</summary>
    bool MaySpeak => !_isSpeaking && !UIService.IsAsleep && UIService.CanBeInterrupted && !UIService.IsGreeting;

    void Pause()
    {
        if (!_isSpeaking) TutorialHand.Hide(_seen);
        _sinceSeen = 0;
    }

    bool IsCalm => Lessons.Current == _topic || Loop.RealTime >= _calmUntil;

    void Lead(TutorialStepCsv step)
    {
        var target = FindTarget(step, out bool isThere);
        // During a fight away from the road, a target on the hub can wait, even though the hub is in sight.
        if (ManagerModeBase.Instance?.gameplayMode != GameplayMode.campaign
            && (target == null || target.Object.GetInParents<ActivityHubMainMenu>() != null)) return;
        bool isFollowing = Lessons.IsHeard(step.Says);
        if (isFollowing && !TutorialHelper.IsAway && (_patience -= SecondsBetweenChecks) <= 0)
        {
            Lessons.GiveUp();
            return;
        }
        if (!HasLookedAt(target)) return;
        var (text, isTime) = isFollowing ? (step.There, isThere) : (step.Says, target != null || step.Hand.Length == 0 && UIService.IsFree);
        if (!isTime || Lessons.IsHeard(text)) TutorialHand.ShowWay(target);
        else if (IsCalm) Speak(step, text, target).Forget();
    }

    /// <summary>Whether the target has been in sight long enough. The hand leaves an old target at once, so that nobody taps it twice.</summary>
    bool HasLookedAt(Widget? target)
    {
        _sinceSeen += SecondsBetweenChecks;
        if (target != _seen)
        {
            TutorialHand.Hide(_seen);
            (_seen, _sinceSeen) = (target, 0);
        }
        return _sinceSeen >= Breath;
    }

    /// <param name="isThere">Whether the widget is the step's own target, not one on the way there.</param>
    public static Widget? FindTarget(TutorialStepCsv step, out bool isThere)
    {
        var there = step.Hand.Select(TutorialHand.FindUsable).OfType<Widget>().ToList();
        isThere = there.Count > 0;
        return there.Find(each => each is not IPriced { IsPayable: false }) ?? there.FirstOrDefault()
            ?? step.Way.Select(TutorialHand.FindUsable).LastOrDefault(each => each != null);
    }

    async Task Speak(TutorialStepCsv step, string text, Widget? target)
    {
        _isSpeaking = true;
        var topic = Lessons.Current;
        bool isHeard = await TutorialHelper.ShowTutorialDialog(GetLocalizedString(text), target);
        _isSpeaking = false;
        (_topic, _calmUntil) = (isHeard ? topic : null, Loop.RealTime + Calm);
        if (IsDestroyed) return;
        // Another step may have begun meanwhile.
        if (isHeard || Lessons.CurrentStep == step && ++_unheard >= Tries) Lessons.OnHeard(text);
    }
}
