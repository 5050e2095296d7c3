/*
 * Shows one of two point boards at a time and lets the player learn its nodes or reset it. Show
 * switches the page; Reload and ShowSelected then redraw the view, the detail and the buttons from
 * the board's state. Learning and resetting go through PointBoard, whose Learned and Emptied
 * messages come back to the handlers that HangUp subscribed. The field _shown is the page that the
 * buttons act on, so it has to be set before a redraw.
 */
using Boards;

namespace Mastery;

/// <summary>The boards of mastery, on a wall, and of ascension, in the sky.</summary>
public sealed class SheetMasteryUI : RoomFrame
{
    const float Top = 272, ClothTop = 1346;

    /// <summary>A board, with all that differs between the two boards.</summary>
    /// <param name="Source">Text about where the board's points come from.</param>
    sealed record Page(PointBoard Board, Func<BoardView> Hang, string Name, string Land, string Question, string Source, Widget Way)
    {
        /// <summary>
        /// Hung at the first read and then kept, so HangUp subscribes once for each page, and the
        /// ascension board is not built until it is first shown.
        /// </summary>
        public BoardView View => field ??= Hang();
    }

    readonly MasteryService _service = PlayerService.MasteryService;
    readonly Sign _sign = new("", 68);
    readonly BoardDetail _buffDetail = new();
    readonly CostButton _resetBtn = new CostButton(ButtonLook.Secondary, GetLocalizedString("begin_again")).Named("reset");
    readonly CostButton _enhanceBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("learn")).Named("enhance");
    readonly LearnPlaceholder _learnPlaceholder = new();
    readonly Page _mastery, _ascension;
    readonly Image _lockAscension = new("icons/lock");
    Page _shown;

    public SheetMasteryUI() : base("wall-wood", ClothTop)
    {
        // The lambda reads _mastery on a click, when the field has long been assigned, hence the
        // null-forgiving mark.
        _mastery = MakePage(_service.Mastery, "mastery", "wall-wood", "confirm_reset_mastery",
            WayTo("icons/medal", "mastery_page", NotificationType.mastery_normal, () => Show(_mastery!)));
        _ascension = MakePage(_service.Ascension, "ascension", "zodiac", "confirm_reset_ascension",
            WayTo("icons/star", "ascension_page", NotificationType.mastery_ascension, LookUp));
        _ascension.Way.Add(_lockAscension.Anchored(1, 0, 56, 56, -8, 20));
        _shown = _mastery;
        Picture.Add(_sign.Tied(0.5f, 1, 0, -240));

        Cloth.Add(_buffDetail.At(24, 24, 1032, 190));
        AddButtons((_resetBtn, 1), (_enhanceBtn, 1.46f));
        Cloth.Add(_learnPlaceholder.Anchored(0.5f, 0, 598, 134, 217, 105));
        // The result of Learn tells the held button whether another level can follow.
        _enhanceBtn.WhileHeld(Learn);
        _resetBtn.OnClick += OnClickReset;
    }

    public override Task WillEnter(object?[] args)
    {
        // Looked up again at each entry, since ascension may have opened after this view was
        // built.
        _lockAscension.Visible = !_service.HasAscension;
        Show(_mastery);
        return Task.CompletedTask;
    }

    Page MakePage(PointBoard board, string name, string land, string question, Widget way)
    {
        Picture.Add(way);
        return new Page(board, () => HangUp(board), GetLocalizedString(name), land, question,
            GetLocalizedString($"{name}_points", HeroConstant.MASTERY_LEVEL_MAX), way);
    }

    BoardView HangUp(PointBoard board)
    {
        var view = Picture.Add(new BoardView(board).At(0, Top, Canvas.Width, ClothTop - Top));
        // The board is behind the sign and the button that leads to the other board.
        view.Object.SiblingIndex = 0;
        view.SelectedChanged += ShowSelected;
        // Reload redraws the shown page, which is the one that Learn has just acted on.
        this.Sub(board.Learned, Reload);
        // Reset publishes this after it has restored the points and cleared the levels, so
        // Suggested is already worked out from the empty board.
        this.Sub(board.Emptied, () =>
        {
            view.AnimateReset();
            view.GoTo(board.Suggested);
        });
        return view;
    }

    static FeatureButton WayTo(string icon, string name, NotificationType mark, Action go)
    {
        var way = new FeatureButton(Art.Sprite(icon), GetLocalizedString(name)).Named(name).At(966, 212, 96, 96);
        way.OnClick += go;
        way.Add(new NotificationObserver(mark));
        return way;
    }

    void LookUp()
    {
        if (_service.HasAscension) Show(_ascension);
        else UIService.ShowToastNotification(GetLocalizedString("ascension_closed", HeroConstant.MASTERY_LEVEL_MAX));
    }

    void Show(Page page)
    {
        // Hiding comes before showing, because both may concern the same page: WillEnter can call
        // this with the page that is already shown, which must end up visible.
        _shown.View.Visible = false;
        _shown = page;
        page.View.Visible = true;
        (_mastery.Way.Visible, _ascension.Way.Visible) = (page != _mastery, page != _ascension);
        Scenery.Land!.Picture = Art.Sprite($"lands/{page.Land}");
        _sign.Name = page.Name;
        Reload();
        page.View.GoTo(page.Board.Suggested);
    }

    void Reload()
    {
        _shown.View.Reload();
        ShowSelected();
    }

    void ShowSelected()
    {
        var (board, node) = (_shown.Board, _shown.View.Selected);
        // The text about where points come from replaces the node's own only if points are all
        // that is missing: an open node that costs 3 shows it while the player has 2.
        _buffDetail.Show(board, node, NameOf,
            board.IsOpen(node) && !board.CanPay(node) ? _shown.Source : GetLocalizedString(MasteryConfigData.InfoKey(node.horizontalLine)));
        _learnPlaceholder.Show(board, node);
        _enhanceBtn.Visible = board.IsOpen(node);
        _enhanceBtn.SetPrice(Art.Sprite("icons/medal"), $"{board.Points} / {node.cost}", board.CanPay(node));
        _enhanceBtn.SetNoti(board.CanLearn(node));
        _resetBtn.Show(board.ResetPrice, isOffered: board.CanReset);
    }

    static string NameOf(BoardNode node) =>
        $"{GetLocalizedString(MasteryConfigData.NameKey(node.horizontalLine))}: {node.effect.GetShortName()}";

    /// <returns>Whether the node has another level that the player can pay for.</returns>
    bool Learn()
    {
        var (board, node) = (_shown.Board, _shown.View.Selected);
        // Refuses returns true for a failed result, and the false returned then ends the learning.
        if (UIService.Refuses(board.Learn(node))) return false;
        AudioUtil.PlaySfx(AudioClipName.equip);
        _shown.View.Celebrate(node);
        return board.CanLearn(node);
    }

    void OnClickReset()
    {
        // Kept in a local, so that the yes resets the board that the question was about, whatever
        // _shown is by then.
        var page = _shown;
        if (!page.Board.CanReset)
        {
            UIService.ShowToastNotification(GetLocalizedString("nothing_begun"));
            return;
        }
        // The price is checked before the question, so a player who cannot pay is not asked in
        // vain. Reset takes the payment itself.
        if (UIService.Refuses(page.Board.ResetPrice.Check())) return;
        UIService.OpenModalPopupConfirm(() =>
        {
            // A quick tap after the yes can ask again before the board is reset.
            if (page.Board.CanReset) UIService.Refuses(page.Board.Reset());
        }, GetLocalizedString(page.Question)).Forget();
    }
}
