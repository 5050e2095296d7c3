/*
 * Checks the mailbox: when letters arrive, return and expire, and that each pays once. The tests
 * use their own table of letters and read the box both through the service and through the open
 * window. Pass moves the clock and lets the game run so that it notices, Reach announces a new
 * quest, and the gem balance shows which letters have paid.
 */
using Boot;
using Mail;
using Outside;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class MailTests : IDisposable
{
    /// <summary>
    /// Each reward is a different power of ten, so the digits of the gem total tell which letters
    /// were paid and how often: 1011 means letters 1, 2 and 4, once each.
    /// </summary>
    static readonly MailConfigData s_letters = new()
    {
        Loop =
        [
            new() { Id = 1, Reset = MailResetType.daily, Rewards = Gem(1) },
            new() { Id = 2, Reset = MailResetType.daily, Type = MailType.ad, Rewards = Gem(10) },
            new() { Id = 3, Reset = MailResetType.weekly, Rewards = Gem(100) },
            new() { Id = 4, Reset = MailResetType.custom, Seconds = 36 * 3600, Rewards = Gem(1000) },
        ],
        Quest = [new() { Id = 1, Quest = 10, Days = 2, Rewards = Gem(10_000) }],
    };

    readonly Room _room = new(prepare: () =>
    {
        Gates.OpenAll();
        Tables.Add(() => s_letters);
        // The film succeeds at once, so a letter of the ad type pays as soon as its film is asked
        // for.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
    });

    public void Dispose() => _room.Dispose();

    static MailService Post => PlayerService.MailService;
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    /// <summary>
    /// The keys of the letters in their order, without the prefix: mail_loop_1 becomes loop_1. An
    /// empty box gives an empty string.
    /// </summary>
    static string Box => string.Join(' ', Post.GetMails().Select(letter => letter.Key.Replace("mail_", "")));
    static ShowNotificationType Mark => PlayerService.NotificationService.CheckCanShowNotification(NotificationType.mail);
    static bool IsOnline { set => ((LocalDevice)Host.Outside.Device).IsOnline = value; }

    static List<ResourceItem> Gem(int count) => [new(ResourceType.money, (int)MoneyType.gem, count)];

    void Reach(int quest) => this.Pub(MessageId.on_main_quest_new_created, quest);

    /// <summary>
    /// The run after the shift is needed, because the game has to notice the new time before the
    /// box is read.
    /// </summary>
    void Pass(TimeSpan time)
    {
        _room.Clock.Shift += time;
        Room.Run(2);
    }

    /// <summary>
    /// The button is looked up within its letter, since buttons of the same name occur in several
    /// letters.
    /// </summary>
    void Tap(string letter, string button)
    {
        _room.Tap(Room.Named(Room.Named(Room.Modals.Current!, letter), button));
        Room.Run(1);
    }

    /// <summary>
    /// Asks the open window, not the service, so it also proves that the window follows the box.
    /// </summary>
    static bool IsShown(string letter) => Room.Modals.Current!.Object.GetAllInChildren<Widget>().Exists(widget => widget.Object.Name == letter);

    static void Open()
    {
        UIService.OpenModalAsync(ModalType.modal_mail).Forget();
        Room.Run(0.5);
    }

    [Fact]
    public void Regular_letters_return_at_their_own_intervals_and_the_badge_disappears_with_the_last()
    {
        // Letter 4 is due every 36 hours, but arrives only when a new day begins.
        string[] days = ["1 2 4", "1 2", "1 2 4", "1 2", "1 2 4", "1 2", "1 2 4", "1 2 3", "1 2 4"];
        // Letter 4, taken at hour 0, is due at hour 36 and shows up at hour 48, hence every second
        // day. Letter 3 is missing at first and comes after seven days.
        foreach (string day in days)
        {
            Assert.Equal(day, Box.Replace("loop_", ""));
            Assert.Equal(ShowNotificationType.dot, Mark);
            Post.ReceiveAllMails(out _);
            // Taking all leaves the film's letter behind, and the badge changes from the dot to
            // the sign for a film.
            Assert.Equal(("loop_2", ShowNotificationType.ad), (Box, Mark));
            // A second film for the same letter pays nothing.
            var film = Post.GetMails()[0];
            for (int i = 0; i < 2; i++)
            {
                Post.HandleOnViewAdMail(film, _ => { });
                Room.Run(1);
            }
            Assert.Equal(("", ShowNotificationType.none), (Box, Mark));
            Pass(TimeSpan.FromDays(1));
        }
        // Nine days with letters 1 and 2, five with letter 4 and one with letter 3 make 5,199. A
        // film paid twice would add 10.
        Assert.Equal(9 * 11 + 5 * 1000 + 100, Gems);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_clock_that_was_ahead_delays_no_letter()
    {
        Pass(TimeSpan.FromDays(300));
        Post.ReceiveAllMails(out _);
        // The receipts are now dated 300 days ahead. Daily letters must still return tomorrow, and
        // the slower ones within the week.
        _room.Reopen(TimeSpan.FromDays(-300));
        _room.Reopen(TimeSpan.FromDays(1));
        Assert.Equal("loop_1 loop_2", Box);
        _room.Reopen(TimeSpan.FromDays(6));
        Assert.Equal("loop_1 loop_2 loop_3 loop_4", Box);
    }

    [Fact]
    public void A_letter_for_a_quest_arrives_once_and_disappears_when_its_time_is_over()
    {
        // The letter belongs to quest 10 but comes when quest 11 is created, so the start of its
        // own quest must not bring it.
        Reach(10);
        Assert.DoesNotContain("quest", Box);
        Reach(11);
        Assert.EndsWith("quest_1", Box);

        Open();
        // The letter lives for two days. Looking one minute before the end and again at the end
        // pins down the limit while the window stays open.
        Pass(TimeSpan.FromDays(2) - TimeSpan.FromMinutes(1));
        Assert.True(IsShown("mail_quest_1"));
        Pass(TimeSpan.FromMinutes(1));
        Assert.False(IsShown("mail_quest_1"));

        // Neither a later quest nor a restart may bring back an expired letter.
        Reach(12);
        _room.Reopen();
        Assert.DoesNotContain("quest", Box);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Taking_all_letters_leaves_out_those_for_a_film_and_needs_a_network()
    {
        IsOnline = false;
        Assert.Equal(LogicCode.FAILED, Post.ReceiveAllMails(out _).LogicCode);
        Assert.Equal((ShowNotificationType.none, 0), (Mark, Gems));
        Open();
        Assert.False(IsShown("mail_loop_1"));
        IsOnline = true;

        // Kept from before the claim, so that the same letter can be handed in a second time below
        // and must then give nothing.
        var first = Post.GetMails()[0];
        Post.ReceiveAllMails(out var taken);
        // Letters 1 and 4 are merged into one reward of 1 + 1000; the 10 gems for the film are
        // missing.
        Assert.Equal([1001], taken.Select(reward => reward.Count));
        Post.ReceiveAllMails(out taken);
        Assert.Empty(taken);
        Assert.Empty(Post.HandleOnReceiveMail(first));
        // For a player without films, the film's letter is taken along with the others.
        PlayerService.AdsService.OnAddNewRemoveAd(1);
        Post.ReceiveAllMails(out taken);
        Assert.Equal((10, 1011), (taken[0].Count, Gems));
    }

    [Fact]
    public void Repeated_taps_claim_each_letter_once_until_the_box_is_empty()
    {
        Reach(11);
        Open();
        // The button is looked up once, as the letter may be gone after the first tap. The two
        // later taps must not pay again.
        var take = Room.Named(Room.Named(Room.Modals.Current!, "mail_quest_1"), "take");
        for (int i = 0; i < 3; i++) _room.Tap(take);
        Room.Run(1);
        Assert.Equal(10_000, Gems);

        Tap("mail_loop_2", "watch");
        Tap("mail_loop_1", "take");
        Assert.Equal(10_011, Gems);
        Assert.Equal("loop_4", Box);
        var all = Room.Named(Room.Modals.Current!, "receive_all");
        _room.Tap(all);
        Room.Run(1);
        // Letter 4 adds the last 1,000 gems, and with an empty box the button for taking all is
        // hidden.
        Assert.Equal((11_011, false), (Gems, all.Object.ActiveInHierarchy));
        Assert.Empty(_room.Errors);
    }
}
