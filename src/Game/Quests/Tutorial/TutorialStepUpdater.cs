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

    TutorialStepCsv? _step;
    /// <summary>Keys of the texts still to be said: one at once, one at the place of the step.</summary>
    string? _says, _there;
    Widget? _seen;
    bool _isSpeaking;
    int _unheard;
    float _untilLook, _patience, _sinceSeen;
    /// <summary>The chapter in which Maren was heard last. She continues it without a pause.</summary>
    TutorialFeatureType? _topic;
    double _calmUntil;

    static TutorialService Lessons => PlayerService.TutorialService;

    /// <summary>Whether Maren is speaking, or the player is following what she said.</summary>
    public bool IsLeading => _isSpeaking || _step != null && _says == null;

    /// <param name="heard">Key of the last text heard in this step, if any.</param>
    public void InitData(TutorialStepCsv step, string? heard)
    {
        Stop();
        (_step, _says, _there) = (step, heard == null ? step.Says : null, heard == step.There ? null : step.There);
        (_patience, _sinceSeen, _unheard) = (Patience, 0, 0);
    }

    public void Stop()
    {
        _step = null;
        if (_isSpeaking) Scene.Find<ActivityTutorialDialog>()?.End();
        TutorialHand.Hide(_seen);
        _seen = null;
    }

    protected override void OnUpdate(float seconds)
    {
        if ((_untilLook -= Loop.RealStep) > 0) return;
        _untilLook = _step == null ? SecondsBetweenSearches : SecondsBetweenChecks;
        if (_step == null) Lessons.GoOn();
        else if (IsDone(_step)) Lessons.OnCompleteStep();
        else if (!MaySpeak) Pause();
        else if (!TutorialGoals.IsWithinReach(_step)) Lessons.GoOn();
        else Lead(_step);
    }

    bool IsDone(TutorialStepCsv step) =>
        step.HasGoal ? TutorialGoals.IsReached(step) : _says == null && _there == null || Lessons.IsNoLongerNeeded;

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
        if (_says == null && !TutorialHelper.IsAway && (_patience -= SecondsBetweenChecks) <= 0)
        {
            Lessons.GiveUp();
            return;
        }
        if (!HasLookedAt(target)) return;
        string? text = _says != null && (target != null || step.Hand.Length == 0 && UIService.IsFree) ? _says : isThere ? _there : null;
        if (text == null) TutorialHand.ShowWay(target);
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
        isThere = true;
        Widget? tooDear = null;
        foreach (string place in step.Hand)
        {
            if (TutorialHand.FindUsable(place) is not { } found) continue;
            if (found is not IPriced { IsPayable: false }) return found;
            tooDear ??= found;
        }
        if (tooDear != null) return tooDear;
        isThere = false;
        for (int i = step.Way.Length - 1; i >= 0; i--)
            if (TutorialHand.FindUsable(step.Way[i]) is { } found) return found;
        return null;
    }

    async Task Speak(TutorialStepCsv step, string text, Widget? target)
    {
        _isSpeaking = true;
        var topic = Lessons.Current;
        bool isHeard = await TutorialHelper.ShowTutorialDialog(GetLocalizedString(text), target);
        _isSpeaking = false;
        (_topic, _calmUntil) = (isHeard ? topic : null, Loop.RealTime + Calm);
        // Another step may have begun meanwhile, or the game is being closed.
        if (_step != step || IsDestroyed) return;
        if (!isHeard && ++_unheard < Tries) return;
        if (text == _says) _says = null;
        else _there = null;
        Lessons.OnHeard(text);
    }
}
