/*
 * Covers the page from Show until a place is chosen or the choice is cancelled. PlaceUI publishes
 * the chosen place, and the board equips the remembered id there. It needs a kind whose Placing
 * isn't null.
 */
namespace Collectibles;

/// <summary>Shows the item for which the player is choosing a place, and shakes it.</summary>
public abstract class PlacingBoard : Widget, IFindable
{
    const float ShakeSeconds = 0.5f, ShakeStrength = 14;

    readonly CollectibleKind _kind;
    readonly PlacingMessages _messages;
    readonly Widget _seeker;
    readonly Action<int> _draw;
    int _id;

    /// <param name="seeker">Widget that shows the item.</param>
    /// <param name="draw">Shows the item with the given id in that widget.</param>
    protected PlacingBoard(CollectibleKind kind, Widget seeker, Action<int> draw)
    {
        (_kind, _messages, _seeker, _draw) = (kind, kind.Places.Placing!, seeker, draw);
        Add(Pieces.Panel().Fill());
        Add(Pieces.Text(Styles.Name, GetLocalizedString("choose_place"), Align.Center).Across(24, 50, 40, 40));
        Add(seeker.Tied(0.5f, 0.5f, up: 10)).TakesTouches = false;
        seeker.Object.Scale = new Vector2(1.5f);
        var cancel = Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("cancel")).Anchored(0.5f, 0, 380, 96, 0, 78));
        cancel.Named("cancel").OnClick += Cancel;
    }

    protected override void OnCreated() => this.Sub<int>(_messages.Choose, Choose);

    public void Show(int id)
    {
        _draw(_id = id);
        Visible = true;
    }

    public void Cancel()
    {
        // Hides first, because the page reloads on this message and would cancel a visible board
        // again.
        Visible = false;
        this.Pub(_messages.Cancel);
    }

    /// <returns>Whether the player was choosing a place.</returns>
    public static bool CancelOpen()
    {
        var open = Scene.Find<PlacingBoard>();
        open?.Cancel();
        return open != null;
    }

    void Choose(int place)
    {
        if (!Visible) return;
        // Hidden before equipping, or a reload caused by the change would treat the choice as
        // cancelled.
        Visible = false;
        if (!UIService.Refuses(_kind.Places.Equip(_id, place))) AudioUtil.PlaySfx(AudioClipName.equip);
    }

    protected override void OnUpdate(float seconds)
    {
        // Runs from 0 to 2 each second, so the strength falls from 1 to 0 and rises again. After
        // 0.025 seconds time is 0.05, the strength 0.95 and the sine 1, which gives a rotation of
        // 13.3.
        float time = (float)(Loop.RealTime % (2 * ShakeSeconds)) / ShakeSeconds;
        float strength = Math.Abs(time - 1);
        _seeker.Object.Rotation = ShakeStrength * strength * MathF.Sin(time * 5 * MathF.Tau);
    }
}
