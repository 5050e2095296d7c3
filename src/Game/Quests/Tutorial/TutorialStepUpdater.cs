namespace Tutorial;

/// <summary>
/// Runs one step of a lesson. It looks a few times a second at what the player has open, lets Maren speak when that fits, and points at the
/// next thing to tap. What was closed in the middle is simply pointed at again.
/// </summary>
public sealed class TutorialStepUpdater : SceneComponent, IFindable
{
    /// <summary>Seconds between two looks, and before the first: what is celebrated comes before what is explained.</summary>
    const float LooksEvery = 0.2f, Breath = 0.6f;
    /// <summary>Seconds that the hand stays, and how long it rests then.</summary>
    const float HandStays = 3, HandRests = 6;
    /// <summary>Seconds after which a player who does other things is left alone, and when one has put the game aside.</summary>
    const float Patience = 150, Absent = 20;

    TutorialStepCsv? _step;
    ActivityTutorialDialog? _dialog;
    Widget? _pointed;
    bool _isHeard, _isSpeaking;
    float _untilLook, _patience, _sincePointed;

    static TutorialService Lessons => PlayerService.TutorialService;

    public void InitData(TutorialStepCsv step)
    {
        Stop();
        (_step, _isHeard, _patience, _untilLook) = (step, step.Says == null, Patience, Breath);
    }

    public void Stop()
    {
        if (_dialog.IsAlive()) _dialog.Close(isHeard: false);
        if (_pointed != null && TutorialHand.Target == _pointed) TutorialHand.Hide();
        (_step, _dialog, _pointed, _isSpeaking) = (null, null, null, false);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_step == null || (_untilLook -= Loop.RealStep) > 0) return;
        _untilLook = LooksEvery;
        Look(_step);
    }

    void Look(TutorialStepCsv step)
    {
        if (TutorialGoals.IsReached(step) || _isHeard && step.Type == TutorialType.show_dialog)
        {
            Lessons.OnCompleteStep();
            return;
        }
        if (_isSpeaking || UIService.IsAsleep || UIService.IsShowOn || !TutorialGoals.Hold(step.When)) return;
        var target = FindTarget(step, out bool isLast);
        if (target == null && !UIService.IsFree) return;
        if (Loop.RealTime - Touch.LastUsed < Absent && (_patience -= LooksEvery) <= 0) Lessons.GiveUp();
        else if (!_isHeard && (isLast || target != null && step.Type == TutorialType.show_dialog)) Speak(step, target).Forget();
        else if (target != null) Point(target);
    }

    /// <summary>The last of its places that can be tapped now.</summary>
    static Widget? FindTarget(TutorialStepCsv step, out bool isLast)
    {
        isLast = step.Hand.Length == 0;
        for (int i = step.Hand.Length - 1; i >= 0; i--)
        {
            if (TutorialHand.FindUsable(step.Hand[i]) is not { } found) continue;
            isLast = i == step.Hand.Length - 1;
            return found;
        }
        return null;
    }

    async Task Speak(TutorialStepCsv step, Widget? target)
    {
        _isSpeaking = true;
        var shown = await TutorialHelper.ShowTutorialDialog(GetLocalizedString(step.Says!), target, isHeard =>
        {
            if (_step != step) return;
            (_isSpeaking, _dialog, _isHeard) = (false, null, isHeard);
        });
        if (_step == step && _isSpeaking) (_dialog, _isSpeaking) = (shown, shown != null);
        // Something else has begun meanwhile.
        else if (_step != step) shown?.Close(isHeard: false);
    }

    /// <summary>At once where something new is to be tapped, else now and then. Others may use the hand too.</summary>
    void Point(Widget target)
    {
        _sincePointed += LooksEvery;
        if (target == _pointed && _sincePointed < HandStays + HandRests || TutorialHand.Target is { } other && other != _pointed) return;
        (_pointed, _sincePointed) = (target, 0);
        TutorialHand.PointAt(target, HandStays);
    }
}
