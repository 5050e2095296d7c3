/*
 * Joins the diary's bookmarks, one open page and the gift bar in a window over DiaryService. The
 * constructor makes the bookmarks, then Initialize closes an empty diary or opens a page through
 * OpenDay. ReloadData restyles the bookmarks and refreshes the counts and gifts, both after a page
 * turn and when the service reports a claim, a finished task or a changed diary. The page fills
 * its own list, so ReloadData doesn't touch it.
 */
namespace Quests;

/// <summary>Wick's diary: a bookmark for each day, the page of one day, and the gifts for claimed tasks.</summary>
public sealed class ModalDiary : ModalFrame
{
    const float PageTop = 84, Bookmark = 60, BookmarkHeight = 124, Pitch = 63, Raised = 24, Turning = 0.25f;

    readonly Widget _book;
    /// <summary>
    /// Filled only in the constructor; ReloadData restyles these entries but adds none, so a window
    /// left open keeps the days it began with.
    /// </summary>
    readonly List<(int Day, BaseButtonUI Button, Label Number)> _bookmarks = [];
    readonly Label _questCompletedTxt = Pieces.Text(Styles.Name);
    readonly TimePill _timeRemainUI = new();
    readonly GiftBar _gifts;
    DiaryPage? _page;

    public ModalDiary() : base(GetLocalizedString("diary"))
    {
        _book = Body.Add(new Widget().Sized(Width, PageTop + DiaryPage.Height));
        var days = Diary.GetDayIndexs();
        // The list's count is the place of the next bookmark, because AddBookmark appends to it.
        // Ten days take 10 * 63 = 630, and half of the remaining width goes on the left.
        foreach (int day in days) AddBookmark(day, (Width - Pitch * days.Count) / 2 + Pitch * _bookmarks.Count);

        var state = Body.Add(new Widget().Sized(Width, 56));
        state.Add(_questCompletedTxt.Fill(4, 0, 260));
        state.Add(_timeRemainUI.Tied(1, 0.5f, -115));

        _gifts = Body.Add(new GiftBar(Diary.Gifts, "gift_for_x_tasks").Sized(Width, 160));
    }

    static DiaryService Diary => PlayerService.DiaryService;

    public static string LineKey(int day) => $"diary_day_{day + 1}";

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_claim_diary_quest, ReloadData);
        // Unfinished tasks change only their own row, which updates itself.
        this.Sub<int>(MessageId.on_diary_quest_update, questId =>
        {
            if (Diary.Quests.Find(questId) is { IsClaimable: true }) ReloadData();
        });
        this.Sub(MessageId.on_update_diary, ReloadData);
    }

    public override Task Initialize(object?[] args)
    {
        // Outside its month, the diary has no pages.
        if (_bookmarks.Count == 0) Object.Destroy();
        else
        {
            _timeRemainUI.Start(Diary.GetTimeRemain(), Close);
            // After the last page's day, the last page opens: with 10 bookmarks, day 12 gives page
            // 9. This relies on the days being numbered from 0 without gaps.
            OpenDay(Math.Min(Diary.GetDayIndex(), _bookmarks.Count - 1));
        }
        return Task.CompletedTask;
    }

    void AddBookmark(int day, float left)
    {
        var button = _book.Add(new BaseButtonUI("diary/day-off").At(left, 0, Bookmark, BookmarkHeight).Named($"day_{day + 1}"));
        button.OnClick += () => OpenDay(day);
        var number = button.Add(Pieces.Text(Styles.Body with { Weight = Weight.Bold }, $"{day + 1}", Align.Center).Across(14, 40));
        _bookmarks.Add((day, button, number));
    }

    /// <summary>Turns to the page of a day, unless the day is still to come.</summary>
    void OpenDay(int day)
    {
        // On day 3, a tap on day 5 gives 2: a message appears and the open page stays. Past days
        // give a negative number and open normally.
        int wait = day - Diary.GetDayIndex();
        if (wait > 0) UIService.ShowToastNotification(GetLocalizedString(wait == 1 ? "page_tomorrow" : "page_in_x_days", wait));
        if (wait > 0 || _page?.Day == day) return;
        var old = _page;
        _page = _book.Add(new DiaryPage(day).Across(PageTop, DiaryPage.Height));
        if (old != null)
        {
            // The new page was added after the old one, so the old one is moved to the end to stay
            // on top while it narrows to nothing. It is destroyed only when the turn ends; _page
            // already holds the new page.
            old.Object.SetAsLastSibling();
            Tween.Run(old, "turn", Turning, t => old.Object.Scale = new Vector2(1 - t, 1), Ease.QuadIn, realTime: true).Then(old.Object.Destroy);
        }
        ReloadData();
    }

    void ReloadData()
    {
        int today = Diary.GetDayIndex();
        foreach (var (day, button, number) in _bookmarks)
        {
            bool isOpen = day == _page?.Day, isToCome = day > today;
            // A day to come is tested first, so it looks closed in every case.
            button.SetSprite(Art.Sprite($"diary/day-{(isToCome ? "off" : isOpen ? "now" : "on")}"));
            number.Color = isToCome || isOpen ? Palette.Text : Palette.OnGold;
            number.Across(isOpen ? 24 : 14, 40).Object.Scale = new Vector2(isOpen ? 1.25f : 1);
            // The open page itself shows its finished tasks.
            button.SetNoti(!isOpen && Diary.IsQuestsInDayClaimable(day));
            // Only Y changes, so the place in the row is kept: -62 for the open bookmark and -86
            // for the others, which therefore sit 24 lower.
            button.AnchoredPosition = button.AnchoredPosition with { Y = -BookmarkHeight / 2 - (isOpen ? 0 : Raised) };
        }
        _questCompletedTxt.Text = GetLocalizedString("quest_claimed_x_y", Diary.GetQuestCompleted(), Diary.GetQuestCount());
        _gifts.Reload();
    }
}
