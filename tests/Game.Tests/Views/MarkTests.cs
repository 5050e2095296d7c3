namespace Views;

/// <summary>A finger that knows nothing but red marks: each leads it to something that can be done, and goes when that is done.</summary>
[Collection("Game")]
public sealed class MarkTests : IDisposable
{
    const int FewTaps = 6;
    const double LongestWait = 12;

    /// <summary>What gives each mark a reason. A wing that enters one adds its line.</summary>
    /// <param name="Give">Nothing for what there is every day.</param>
    /// <param name="Button">What the last mark leads to, where that is the one great button of its view and needs no mark.</param>
    sealed record Reason(Action? Give = null, string? Button = null);

    static readonly Dictionary<NotificationType, Reason> s_reasons = new()
    {
        [NotificationType.roulette] = new(Button: "spin"),
        [NotificationType.skill_enhance] = Skill(104, 20),
        [NotificationType.skill_slot_1] = Skill(105),
        [NotificationType.skill_slot_2] = Skill(106),
        [NotificationType.skill_slot_3] = Skill(107),
        [NotificationType.skill_slot_4] = Skill(108),
        [NotificationType.skill_slot_5] = Skill(109),
        [NotificationType.skill_slot_6] = Skill(110),
    };

    /// <summary>Entered before the view in which it is to be seen.</summary>
    static readonly NotificationType[] s_toCome = [NotificationType.enhance_hero_notification];

    readonly Room _room = new();

    static NotificationService Marks => PlayerService.NotificationService;

    static Reason Skill(int id, int copies = 1) => new(() => PlayerService.SkillService.OnEarnSkill(id, copies));

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Every_mark_leads_to_something_to_do_and_goes_when_it_is_done()
    {
        Gates.OpenAll();
        foreach (var mark in Marks.Entered.Except(s_toCome).Order().ToArray())
        {
            Assert.True(s_reasons.TryGetValue(mark, out var reason), $"Nobody knows what gives {mark} a reason.");
            reason.Give?.Invoke();
            Room.Run(0.2);
            Assert.True(IsLit(mark), $"{mark} has a reason and is dark.");
            Follow(mark, reason.Button);
            while (!UIService.IsInMainMenu || Room.Modals.Current != null)
            {
                Touch.GoBack();
                Room.Run(0.5);
            }
            Assert.Empty(Marked());
        }
    }

    void Follow(NotificationType mark, string? last)
    {
        var tapped = new HashSet<Button>();
        while (IsLit(mark))
        {
            var next = Marked().LastOrDefault(button => !tapped.Contains(button));
            if (next == null && last != null) next = (Button)Room.Named(Room.Modals.Current!, last);
            Assert.True(next != null && tapped.Count < FewTaps, $"{mark} leads nowhere after {string.Join(", ", tapped.Select(each => each.Object.Name))}.");
            tapped.Add(next);
            _room.Tap(next);
            for (double end = Loop.RealTime + (next.Object.Name == last ? LongestWait : 0.5); IsLit(mark) && Loop.RealTime < end;) Room.Run(0.1);
        }
    }

    static bool IsLit(NotificationType mark) => Marks.CheckCanShowNotification(mark) == ShowNotificationType.dot;

    /// <summary>The buttons that wear a mark, the nearest to the player last.</summary>
    static List<Button> Marked() => [.. Boot.Application.Canvas.Object.GetAllInChildren<Badge>()
        .Where(badge => badge.Object.ActiveInHierarchy).Select(badge => badge.Object.GetInParents<Button>()!)];
}
