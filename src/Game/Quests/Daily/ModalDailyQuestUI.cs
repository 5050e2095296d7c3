/*
 * Shows the daily tasks as a list under a picture of the road, and passes claims to
 * DailyQuestService. ReloadData redraws the list, lamps, figure and countdown together from the
 * service's current state. It runs on opening, on a new day, when a task becomes claimable and
 * after a claim, so the window keeps no progress of its own.
 */
namespace Quests;

/// <summary>The tasks of the day. Each finished task lights a lamp on the road, and Wick walks under the next lamp.</summary>
public sealed class ModalDailyQuestUI : ModalFrame
{
    const float RoadHeight = 300, LongestList = 1270, LampPitch = 89, LampZoom = 1.25f, Sword = 110;

    readonly Lamps _lamps = new(LampPitch - 48 * LampZoom, LampZoom);
    readonly FigureImage _wick = new("hero_101") { Zoom = 0.54f };
    readonly TimePill _time = new(isPressing: false);
    readonly ScrollView _scrollRect;
    readonly QuestListUI _list = new(Quests.Quests);

    public ModalDailyQuestUI() : base(GetLocalizedString("daily_quest"))
    {
        var road = Body.Add(new PictureWindow("bg11", zoom: 0.5f, top: 260).Sized(Width, RoadHeight));
        road.Inside.Add(_lamps.Anchored(0.5f, 1, Width, 90, 0, -45));
        road.Inside.Add(_wick);
        road.Add(_time);
        _scrollRect = Body.Add(new ScrollView());
        _scrollRect.SetContent(new Stack()).Add(_list.Sized(Width, 0));
        _list.Claimed += HandleOnClaimQuest;
    }

    static DailyQuestService Quests => PlayerService.QuestService.DailyQuestService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, ReloadData);
        // Unfinished tasks change only their own row, which updates itself.
        this.Sub<int>(MessageId.on_daily_quest_update, questId =>
        {
            if (Quests.Quests.Find(questId) is { IsClaimable: true }) ReloadData();
        });
    }

    public override Task Initialize(object?[] args)
    {
        ReloadData();
        return Task.CompletedTask;
    }

    void ReloadData()
    {
        var quests = Quests.GetDailyQuests();
        _list.Show(quests);
        // The view is as high as the list up to 1270; a longer list has to scroll inside it.
        _scrollRect.Sized(Width, Math.Min(_list.SizeDelta.Y, LongestList));
        // Counts claimable tasks as well as claimed ones, so claiming lights no further lamp.
        int done = quests.Count(quest => quest.QuestState != QuestState.doing);
        _lamps.Show(quests.Count, done);
        // Measured from the middle of the row of lamps. With 5 tasks and 2 done it is (2 - 2) * 89
        // = 0, the third lamp. With all 5 done, Math.Min keeps him at the last lamp, 178 to the
        // right.
        float place = (Math.Min(done, quests.Count - 1) - (quests.Count - 1) / 2f) * LampPitch;
        _wick.StandOnEdge(0.5f, Math.Min(place, Width / 2 - Sword), 9);
        // The countdown stands on the side where Wick isn't.
        int side = place > 0 ? 0 : 1;
        _time.Tied(side, 0, 135 - 270 * side, 46);
        _wick.Puppet.Play(done < quests.Count ? "run" : "idle", loop: true);
        _time.Start(TimeService.GetTimeRemainEndOfDay());
    }

    void HandleOnClaimQuest(int questId, TaskRow row)
    {
        // Show runs at once for a plain task, but for an advertisement only after it has paid;
        // otherwise nothing is redrawn.
        if (Quests.IsDailyQuestAd(questId)) Quests.ClaimByAd(questId, Show);
        else Show(Quests.ClaimOneQuest(questId));

        void Show(ResultCode claim)
        {
            QuestListUI.ShowClaim(claim, row);
            ReloadData();
        }
    }
}
