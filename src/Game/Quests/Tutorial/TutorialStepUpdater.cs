using Campaign;

namespace Tutorial;

/// <summary>
/// Runs one step of a lesson. It looks a few times a second at what the player has open, lets Maren speak when that fits, and points at the
/// next thing to tap. What was closed in the middle is simply pointed at again.
/// </summary>
public sealed class TutorialStepUpdater : SceneComponent, IFindable
{
    const float LooksEvery = 0.2f;
    /// <summary>Seconds between two looks for something to teach.</summary>
    const float AsksEvery = 1;
    /// <summary>Seconds in which the player looks at what has just come into sight: what is celebrated comes before what is explained.</summary>
    const float Breath = 0.6f;
    /// <summary>Seconds after which the hand comes back, and twice as many each time that it was of no use.</summary>
    const float HandReturns = 7;
    /// <summary>Seconds after which a player who does other things is left alone: with a goal, and with a mere remark about a place.</summary>
    const float Patience = 150, ShortPatience = 20;
    /// <summary>Whoever has touched nothing for so long does no other things: he is away.</summary>
    const float Absent = 20;

    TutorialStepCsv? _step;
    /// <summary>What is still to be said, at once and where it is done.</summary>
    string? _says, _there;
    ActivityTutorialDialog? _dialog;
    Widget? _seen, _pointed;
    bool _isSpeaking;
    float _untilLook, _patience, _sinceSeen, _handRests;
    double _pointedAt;

    static TutorialService Lessons => PlayerService.TutorialService;

    /// <param name="heard">What was said last about it, maybe in an earlier run.</param>
    public void InitData(TutorialStepCsv step, string? heard)
    {
        Stop();
        (_step, _says, _there, _sinceSeen) = (step, heard == null ? step.Says : null, heard == step.There ? null : step.There, 0);
        _patience = step.HasGoal ? Patience : ShortPatience;
    }

    public void Stop()
    {
        _step = null;
        if (_dialog.IsAlive()) _dialog.Close(isHeard: false);
        HideHand();
        (_dialog, _isSpeaking, _pointed) = (null, false, null);
    }

    void HideHand()
    {
        if (_pointed != null && TutorialHand.Target == _pointed) TutorialHand.Hide();
    }

    protected override void OnUpdate(float seconds)
    {
        if ((_untilLook -= Loop.RealStep) > 0) return;
        _untilLook = _step == null ? AsksEvery : LooksEvery;
        if (_step != null) Look(_step);
        else Lessons.GoOn();
    }

    void Look(TutorialStepCsv step)
    {
        if (step.HasGoal ? TutorialGoals.IsReached(step) : _says == null && _there == null || Lessons.IsNeedless)
        {
            Lessons.OnCompleteStep();
            return;
        }
        if (_isSpeaking || UIService.IsAsleep || UIService.Showing.Count > 0 || UIService.IsGreeting && UIService.IsInMainMenu)
        {
            _sinceSeen = 0;
            return;
        }
        if (!TutorialGoals.IsWithinReach(step))
        {
            Lessons.GoOn();
            return;
        }
        var target = FindTarget(step, out bool isThere);
        if (!isThere && Lessons.IsBelated)
        {
            Lessons.PutOff();
            return;
        }
        // In a fight elsewhere he is busy, and what stays over every battle is still there on the road.
        if (ManagerModeBase.Instance?.gameplayMode != GameplayMode.campaign
            && (target == null || target.Object.GetInParents<ActivityHubMainMenu>() != null)) return;
        if (_says == null && Loop.RealTime - Touch.LastUsed < Absent && (_patience -= LooksEvery) <= 0)
        {
            if (step.HasGoal) Lessons.GiveUp();
            else Lessons.PutOff();
        }
        else if (!HasLookedAt(target)) return;
        else if (_says != null && (target != null || step.Hand.Length == 0 && UIService.IsFree)) SpeakInTurn(step, _says, target);
        else if (_there != null && isThere) SpeakInTurn(step, _there, target);
        else if (target is IPriced { IsPayable: false }) HideHand();
        else if (target != null) Point(target);
    }

    /// <summary>What is new in sight has had its moment. The hand leaves the old at once, or a quick finger would use that twice.</summary>
    bool HasLookedAt(Widget? target)
    {
        _sinceSeen += LooksEvery;
        if (target != _seen)
        {
            (_seen, _sinceSeen) = (target, 0);
            HideHand();
        }
        return _sinceSeen >= Breath;
    }

    /// <param name="isThere">It is what the step is about, not only the way there.</param>
    static Widget? FindTarget(TutorialStepCsv step, out bool isThere)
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

    void SpeakInTurn(TutorialStepCsv step, string text, Widget? target)
    {
        // Not into a busy finger, nor while a boss is being watched.
        if (Touch.IsRested(Loop.RealTime - _sinceSeen) && !(UIService.IsFree && PlayerService.CampaignService.CurrentWave == CampaignConstant.WAVE_BOSS))
            Speak(step, text, target).Forget();
    }

    async Task Speak(TutorialStepCsv step, string text, Widget? target)
    {
        _isSpeaking = true;
        var shown = await TutorialHelper.ShowTutorialDialog(GetLocalizedString(text), target, isHeard =>
        {
            if (_step != step) return;
            (_isSpeaking, _dialog) = (false, null);
            if (isHeard) OnHeard(text);
        });
        // Meanwhile something else may have begun, or she has been heard already.
        if (_step != step) shown?.Close(isHeard: false);
        else if (_isSpeaking) (_dialog, _isSpeaking) = (shown, shown != null);
    }

    void OnHeard(string text)
    {
        if (text == _says) _says = null;
        else _there = null;
        Lessons.OnHeard(text);
    }

    /// <summary>At once where something new is to be tapped, else now and then. Others may use the hand too, where they are in sight.</summary>
    void Point(Widget target)
    {
        if (TutorialHand.Target is { IsWithinTouch: true } other && other != _pointed) return;
        if (target == _pointed && Loop.RealTime < _pointedAt + _handRests) return;
        _handRests = target == _pointed ? 2 * _handRests : HandReturns;
        (_pointed, _pointedAt) = (target, Loop.RealTime);
        TutorialHand.PointBrieflyAt(target);
    }
}
