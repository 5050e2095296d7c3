/*
 * Builds the whole window at once with a loading picture, then fills it when the board has
 * arrived. DidPushEnter starts LoadPlayers, which asks LeaderboardService for the board and ends
 * in either an EmptyNote or ShowData. ShowData hands the sorted rows to the three milestones, the
 * player's own row and the recycling list. The list's cells read _topPlayers and _currentPlayer
 * whenever they are filled, so both fields must be set before the list is reloaded.
 */
using Campaign;

namespace Leaderboard;

/// <summary>The leaderboard: the best three players in front of the land that the first has reached, and a list of all.</summary>
public sealed class ModalLeaderboard : ModalFrame
{
    const float WindowHeight = 620, ListHeight = 790;

    readonly PictureWindow _land = new("bg11", zoom: 0.8f, top: 240);
    /// <summary>
    /// Ordered by place, because ShowData pairs them with the sorted rows. Neighbours overlap: the
    /// second spans 35 to 329 and the first begins at 317.
    /// </summary>
    readonly LeaderboardTopPlayerUI[] _topThreePlayers = [new(1, 317, 361), new(2, 35, 421), new(3, 599, 451)];
    readonly RecyclingList _scrollRect;
    readonly LeaderboardItemUI _currentPlayerUi = new();
    readonly Widget _list, _loadingObj;
    readonly Label _note = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Center);

    List<LeaderboardPlayerData> _topPlayers = [];
    LeaderboardPlayerData? _currentPlayer;

    public ModalLeaderboard() : base(GetLocalizedString("leaderboard"))
    {
        Body.Add(_land.Sized(Width, WindowHeight));
        // The first place is added last, to be drawn in front.
        foreach (var milestone in _topThreePlayers.Reverse()) _land.Inside.Add(milestone);
        _land.AddBefore(new LeaderboardRewardUI().Anchored(1, 1, 96, 96, -84, -68));

        _list = Body.Add(new Widget().Sized(Width, ListHeight));
        _scrollRect = _list.Add(new RecyclingList
        {
            CellHeight = _currentPlayerUi.SizeDelta.Y,
            Gap = 12,
            MakeCell = () => new LeaderboardItemUI(),
            FillCell = (cell, row) => ((LeaderboardItemUI)cell).SetData(row, _topPlayers[row], _topPlayers[row] == _currentPlayer),
        }.Fill());
        _loadingObj = _list.Add(new Image("icons/lantern") { Pivot = new(0.5f, 0.95f) }.Anchored(0.5f, 0.5f, 180, 180, 0, 90));
        _loadingObj.Object.Add(new Swing());
        // The player's row and the note have their space from the start, so that the frame doesn't grow later.
        Body.Add(new Widget().Sized(Width, _currentPlayerUi.SizeDelta.Y)).Add(_currentPlayerUi.Fill()).Visible = false;
        // A player who can be listed gets no note. The label then stays outside the body, and text
        // given to it is not seen.
        if (!LeaderboardService.CanBeListed) Body.Add(_note.Sized(Width, 44));
    }

    static LeaderboardService Service => PlayerService.LeaderboardService;

    /// <summary>
    /// Doesn't wait for the board, so the window is open while it loads.
    /// </summary>
    public override void DidPushEnter(object?[] args) => LoadPlayers().Forget();

    async Task LoadPlayers()
    {
        var board = await Service.LoadLeaderboardData();
        // The window may have been closed during the wait, and its widgets must not be touched
        // then.
        if (IsDestroyed) return;
        _loadingObj.Visible = false;
        // A board that could not be read is null and gives an empty list, but the two cases get
        // different texts below.
        _topPlayers = board?.GetTopPlayers() ?? [];
        if (board == null || _topPlayers.Count == 0)
            _list.Add(new EmptyNote(Art.Sprite("features/leader_board"), GetLocalizedString(board == null ? "leaderboard_failed" : "leaderboard_empty")).Tied(0.5f, 0.5f));
        else ShowData(board);
    }

    void ShowData(LeaderboardCollection board)
    {
        // For a listed player this is the same object as in _topPlayers. The list's highlight and
        // IndexOf below compare references, so a copy would match no row.
        _currentPlayer = Service.GetCurrentPlayer(board, out bool isListed);
        // Index 0 exists because LoadPlayers comes here only with at least one row.
        _land.Picture = Art.Sprite($"lands/{CampaignConfigData.GetBackground(_topPlayers[0].CurrentStage)}");
        // Zip stops at the shorter side: with two players, the third milestone stays low and
        // empty.
        foreach (var (milestone, player) in _topThreePlayers.Zip(_topPlayers)) milestone.SetData(player);
        // IndexOf gives -1 for a player who isn't on the board, which SetData accepts.
        _currentPlayerUi.SetData(_topPlayers.IndexOf(_currentPlayer), _currentPlayer, isPlayer: true).Visible = true;
        _scrollRect.Reload(_topPlayers.Count);
        _scrollRect.JumpTo(0);
        if (!isListed) ShowNote(Service.GetPlaceWaiting(_topPlayers));
    }

    /// <summary>Shows what would bring the player onto the board, and at which place.</summary>
    void ShowNote(int place)
    {
        // Equal rows count as ahead, so behind 100 rows that are as good or better the place is
        // 101 and no note appears.
        if (place > LeaderboardCollection.MAX_TOP_PLAYER) return;
        bool isLinked = PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider(), hasBought = PlayerService.TrackingService.GetIAPCount() > 0;
        // Names only what is missing: a linked account without a purchase gets "leaderboard_buy",
        // a purchase without a link "leaderboard_sign_in".
        _note.Text = GetLocalizedString(isLinked ? "leaderboard_buy" : hasBought ? "leaderboard_sign_in" : "leaderboard_sign_in_and_buy", place);
    }
}
