namespace UI;

/// <summary>The hand that shows the player what to tap. It follows its target and disappears with it; touches pass through.</summary>
public sealed class TutorialHand : Widget, IFindable
{
    const float Width = 130;

    readonly Image _picture;
    Widget? _target;
    float _secondsLeft;

    public TutorialHand()
    {
        TakesTouches = false;
        this.Anchored(0, 0, Width, Width);
        _picture = Add(new Image("ui/hand") { KeepShape = true }.Fill());
    }

    /// <summary>Points at a named part of an open view. Answers whether both are there.</summary>
    /// <param name="view">The key of the view; a part inside of a part is written "cell_3/upgrade".</param>
    public static bool PointAt(string view, string target)
    {
        var place = Scene.FindAll<View>().LastOrDefault(each => each.ResourcePath == view && each.Object.ActiveInHierarchy)?.Object;
        foreach (string name in target.Split('/')) place = place == null ? null : FindNamed(place, name);
        if (place?.Widget is not { } found) return false;
        PointAt(found);
        return true;
    }

    /// <param name="seconds">Of the game, after which it goes by itself.</param>
    public static void PointAt(Widget target, float seconds = float.PositiveInfinity)
    {
        if (Hand is not { } hand) return;
        (hand._target, hand._secondsLeft) = (target, seconds);
        hand.Visible = true;
        hand.Follow();
    }

    public static void Hide()
    {
        if (Hand is { } hand) hand.Visible = false;
    }

    static TutorialHand? Hand => Scene.Find<TutorialHand>(alsoInactive: true);

    protected override void OnUpdate(float seconds)
    {
        _secondsLeft -= seconds;
        Follow();
    }

    void Follow()
    {
        if (_secondsLeft <= 0 || !_target.IsAlive() || !_target.Object.ActiveInHierarchy)
        {
            Visible = false;
            return;
        }
        // What opens over the target hides the hand as well.
        _picture.Visible = _target.IsWithinTouch;
        // The finger's tip touches the middle; at the right edge the hand comes from the left.
        var middle = _target.CanvasRect.Center;
        bool comesFromLeft = middle.X > Canvas.Width * 0.75f;
        float beat = 14 * MathF.Abs(MathF.Sin((float)Loop.RealTime * 4));
        _picture.FlipX = comesFromLeft;
        AnchoredPosition = middle + new Vector2((Width * 0.18f + beat) * (comesFromLeft ? -1 : 1), -Width * 0.44f - beat);
    }

    static SceneObject? FindNamed(SceneObject place, string name)
    {
        foreach (var child in place.Children)
            if ((child.Name == name ? child : FindNamed(child, name)) is { } found) return found;
        return null;
    }
}
