namespace Views;

/// <summary>A finger that knows nothing but red marks: each leads it to something that can be done, and goes when that is done.</summary>
[Collection("Game")]
public sealed class MarkTests : IDisposable
{
    const int FewTaps = 6;

    /// <summary>What gives each mark a reason. A wing that enters one adds its line.</summary>
    static readonly Dictionary<NotificationType, Action> s_reasons = new()
    {
        [NotificationType.skill_enhance] = () => PlayerService.SkillService.OnEarnSkill(104, 20),
        [NotificationType.skill_slot_1] = () => PlayerService.SkillService.OnEarnSkill(105, 1),
        [NotificationType.skill_slot_2] = () => PlayerService.SkillService.OnEarnSkill(106, 1),
        [NotificationType.skill_slot_3] = () => PlayerService.SkillService.OnEarnSkill(107, 1),
        [NotificationType.skill_slot_4] = () => PlayerService.SkillService.OnEarnSkill(108, 1),
        [NotificationType.skill_slot_5] = () => PlayerService.SkillService.OnEarnSkill(109, 1),
        [NotificationType.skill_slot_6] = () => PlayerService.SkillService.OnEarnSkill(110, 1),
    };

    /// <summary>Entered before the view in which it is to be seen.</summary>
    static readonly NotificationType[] s_toCome = [NotificationType.enhance_hero_notification];

    readonly Room _room = new();

    static NotificationService Marks => PlayerService.NotificationService;

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Every_mark_leads_to_something_to_do_and_goes_when_it_is_done()
    {
        Gates.OpenAll();
        foreach (var mark in Marks.Entered.Except(s_toCome).Order().ToArray())
        {
            Assert.True(s_reasons.TryGetValue(mark, out var reason), $"Nobody knows what gives {mark} a reason.");
            reason();
            Room.Run(0.2);
            Assert.True(IsLit(mark), $"{mark} has a reason and is dark.");
            Follow(mark);
            while (!UIService.IsInMainMenu || Room.Modals.Current != null)
            {
                Touch.GoBack();
                Room.Run(0.5);
            }
            Assert.Empty(Marked());
        }
    }

    void Follow(NotificationType mark)
    {
        var tapped = new HashSet<Button>();
        while (IsLit(mark))
        {
            var next = Marked().LastOrDefault(button => !tapped.Contains(button));
            Assert.True(next != null && tapped.Count < FewTaps, $"{mark} leads nowhere after {string.Join(", ", tapped.Select(each => each.Object.Name))}.");
            tapped.Add(next);
            _room.Tap(next);
            Room.Run(0.5);
        }
    }

    static bool IsLit(NotificationType mark) => Marks.CheckCanShowNotification(mark) != ShowNotificationType.none;

    /// <summary>The buttons that wear a mark, the nearest to the player last.</summary>
    static List<Button> Marked() => [.. Boot.Application.Canvas.Object.GetAllInChildren<Badge>()
        .Where(badge => badge.Object.ActiveInHierarchy).Select(badge => badge.Object.GetInParents<Button>()!)];
}
