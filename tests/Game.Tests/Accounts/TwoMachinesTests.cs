/*
 * Plays one account on several machines by opening rooms one after another, each with its own save
 * folder and all with the same cloud folder. The number of gems tells the journeys apart: the
 * first machine has one, the second usually two. Most tests begin with LinkFirst, then open
 * another room, link it and answer the window that offers the journey of the device or of the
 * cloud. The helpers read static services and windows, which belong to the room that is open, so a
 * room is disposed before the next one is opened.
 */
using Boot;
using Outside;
using Views;

namespace Accounts;

/// <summary>One player with two machines and a cloud, tested through the game's windows.</summary>
[Collection("Game")]
public sealed class TwoMachinesTests : IDisposable
{
    /// <summary>
    /// Holds one save folder for each machine name and the shared cloud folder, besides the copies
    /// that a test makes.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("machines").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Read through PlayerService at the moment of the call, so the value is that of the room open
    /// now.
    /// </summary>
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    static string PlayerId => PlayerService.PlayerAuthService.GetPlayerId();
    static bool IsOnline { set => ((LocalDevice)Host.Outside.Device).IsOnline = value; }

    [Theory]
    [InlineData("device", 2, 2)]
    [InlineData("cloud", 1, 1)]
    public void Linking_a_second_machine_lets_the_player_choose_the_journey(string side, int here, int there)
    {
        // The id of the first machine's player, which the second machine must carry after the
        // choice, whichever journey it keeps.
        string player = LinkFirst();
        using (var second = Open("second"))
        {
            SetGems(2);
            Link(second);
            // Linking alone replaces nothing. The second machine keeps its own two gems until the
            // player has chosen.
            Assert.Equal(2, Gems);
            // Answering no closes only the question. The window with the two journeys has to stay,
            // so that the player can choose again.
            Choose(second, "device", "no");
            Assert.NotNull(Scene.Find<ActivitySelectDataConflict>());
            int quits = 0;
            Boot.Application.QuitAsked += () => quits++;
            Choose(second, side, "yes");
            Room.Run(2);
            Assert.Null(Scene.Find<ActivitySelectDataConflict>());
            // Taking the cloud's journey brings up one more message, and confirming it asks the
            // game to quit. Keeping the device's journey does neither.
            if (side == "cloud") Tap(second, Asked!, "yes");
            Assert.Equal(side == "cloud" ? 1 : 0, quits);
            second.Reopen();
            Assert.Equal((here, player), (Gems, PlayerId));
            Room.Run(61);
            Assert.Empty(second.Errors);
        }
        // The second machine has written to the cloud, so the first also asks for a choice.
        using var first = Open("first");
        Assert.NotNull(Scene.Find<ActivitySelectDataConflict>());
        Choose(first, "cloud", "yes");
        // A choice made at the start takes effect in the same run: the main menu appears and the
        // gems are right without Reopen.
        Room.Run(4);
        Assert.True(UIService.IsInMainMenu);
        Assert.Equal(there, Gems);
        Assert.Empty(first.Errors);
    }

    [Theory]
    [InlineData(1, "device")]
    [InlineData(-1, "cloud")]
    public void At_the_same_stage_the_journey_that_was_saved_last_is_in_the_light(int hoursLater, string side)
    {
        LinkFirst();
        using var second = Open("second");
        // The clock is shifted before the gems are set and the account is linked, so what this
        // machine saves from here on is an hour later or earlier than the first machine's journey.
        second.Clock.Shift = TimeSpan.FromHours(hoursLater);
        SetGems(2);
        Link(second);
        var journeys = Scene.Find<ActivitySelectDataConflict>()!.Object.GetAllInChildren<SelectDataElement>();
        // The device's journey comes first in the window and the cloud's second. Exactly one of
        // them may have the golden row.
        Assert.Equal([side == "device", side == "cloud"], journeys.Select(each => each.Object.GetInChildren<Image>()!.Sprite == Art.Sprite("ui/row-gold")));
        Assert.Empty(second.Errors);
    }

    [Fact]
    public void A_choice_at_the_start_that_is_confirmed_twice_counts_once()
    {
        LinkFirst();
        using (var second = Open("second"))
        {
            SetGems(2);
            Link(second);
            Choose(second, "device", "yes");
            Room.Run(62);
        }
        using var first = Open("first");
        var fork = Scene.Find<ActivitySelectDataConflict>()!;
        Tap(first, fork, "cloud");
        Room.Run(1);
        // While the question closes, another tap asks it again.
        first.Tap(Room.Named(Asked!, "yes"));
        // The room's own Tap is used here because the helper of that name lets time pass after it,
        // and the question would have closed before this second tap.
        first.Tap(Room.Named(fork, "cloud"));
        Room.Run(1);
        Tap(first, Asked!, "yes");
        Room.Run(4);
        // A second load of the cloud's journey would bring back its two gems, so seven gems after
        // the restart show that the choice counted once.
        SetGems(7);
        first.Reopen();
        Assert.Equal(7, Gems);
        Assert.Empty(first.Errors);
    }

    [Fact]
    public void A_run_through_the_mine_and_a_turn_of_the_light_continue_on_the_second_machine()
    {
        string left;
        using (var first = Open("first"))
        {
            Mine.OnEnterArea(2);
            Mine.Pocket.Gold = 1000;
            Mine.WinLevel();
            // The purchases and the new offers change gold, tools, supplies and prices, so that
            // the comparison has something to lose. A step that fails stops the chain and the
            // test.
            Assert.True(Mine.Buy(0) && Mine.ReRoll() && Mine.Buy(1));
            Assert.True(Wheel.SpinFree());
            // Taken before linking, while the run is paused and the wheel's reward has not been
            // claimed.
            left = Things();
            Link(first);
        }
        using var second = Open("second");
        Link(second);
        Choose(second, "cloud", "yes");
        Room.Run(2);
        second.Reopen();
        Assert.Equal(left, Things());
        Assert.Equal((2, 2), (Mine.PausedRun?.AreaId, Mine.Level));
        Assert.True(Mine.EnterLevel().Things.Count > 0 && Mine.WinLevel() == null);
        // The spin was made on the first machine, and its reward is claimed on this one.
        Assert.NotNull(Wheel.ClaimReward());
        Assert.Empty(second.Errors);

        // Joins the state into one text, in the order of the lists, so a changed order fails as
        // well as a changed value.
        static string Things() => string.Join(' ', [$"{Wheel.Target} {Mine.Pocket.Gold} {Mine.ReRollCost}", .. Mine.Pocket.Tools, .. Mine.Pocket.Supplies,
            .. Mine.MerchantItems.Values.Select(offer => $"{offer.Item} {offer.Cost} {offer.IsBuy}")]);
    }

    static Miner.MinerService Mine => PlayerService.MinerService;
    static Roulette.RouletteService Wheel => PlayerService.RouletteService;

    [Fact]
    public void A_choice_that_was_left_open_is_asked_again()
    {
        LinkFirst();
        using var second = Open("second");
        SetGems(2);
        Link(second);
        second.Reopen();
        Assert.NotNull(Scene.Find<ActivitySelectDataConflict>());
        // The network fails before the player has chosen.
        IsOnline = false;
        // Without a network this choice must not count: the gems stay, and after the restart the
        // window has to appear again.
        Choose(second, "device", "yes");
        Room.Run(4);
        Assert.Equal(2, Gems);
        second.Reopen();
        // The cloud still has the first machine's journey.
        Assert.NotNull(Scene.Find<ActivitySelectDataConflict>());
        Choose(second, "cloud", "yes");
        Room.Run(4);
        Assert.Equal(1, Gems);
        Assert.Empty(second.Errors);
    }

    [Fact]
    public void Without_a_network_nothing_is_linked_or_deleted_and_all_can_be_tried_again()
    {
        using var room = Open("first");
        SetGems(1);
        IsOnline = false;
        Link(room);
        Assert.False(IsLinked);
        IsOnline = true;
        // The account window is still open after the failed attempt, so the button can be tapped
        // again without going through the settings.
        TapIn(room, "google");
        Assert.True(IsLinked);
        Assert.False(Room.Named(Room.Modals.Current!, "google").Visible);
        IsOnline = false;
        // Deleting without a network must show no closing message and leave the account linked.
        Delete(room);
        Assert.Null(Asked);
        Assert.True(IsLinked);
        room.Reopen();
        Assert.Equal(1, Gems);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void A_deleted_account_is_gone_from_the_cloud_and_the_next_start_begins_a_new_journey()
    {
        string player = LinkFirst();
        using var room = Open("first");
        OpenAccount(room);
        int quits = 0;
        Boot.Application.QuitAsked += () => quits++;
        Delete(room);
        // However the player closes the last message, the game ends.
        Touch.GoBack();
        Room.Run(0.5);
        Assert.Equal(1, quits);
        room.Reopen();
        Assert.Equal(0, Gems);
        Assert.NotEqual(player, PlayerId);
        // Searches whole paths, so a folder that bears the player's id counts as well as a file
        // name.
        Assert.DoesNotContain(Directory.GetFiles(Cloud, "*.json", SearchOption.AllDirectories), file => file.Contains(player));
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void A_player_without_an_account_is_asked_to_sign_in()
    {
        // Built without Open, because this room has to start offline. The player therefore has no
        // account when the account button is tapped.
        using var room = new Room(saves: Path.Combine(_folder, "first"), ask: options => options with { CloudFolder = Cloud, IsOffline = true });
        SetGems(3);
        OpenAccount(room);
        Assert.IsType<ModalLogin>(Room.Modals.Current);
        IsOnline = true;
        TapIn(room, "google");
        Room.Run(1);
        Assert.IsNotType<ModalLogin>(Room.Modals.Current);
        Assert.True(IsLinked);
        // The cloud is still empty, so signing in leads to no choice and the gems stay.
        Assert.Equal(3, Gems);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void Closing_the_first_machine_does_not_overwrite_the_second_ones_journey()
    {
        string player = LinkFirst();
        // A copy of the cloud from before the second machine writes to it. Put back later, it lets
        // the first machine start without noticing the newer journey.
        string before = Keep("before"), taken = Path.Combine(_folder, "taken");
        using (var second = Open("second"))
        {
            SetGems(2);
            Link(second);
            Choose(second, "device", "yes");
            Room.Run(2);
        }
        Directory.Move(Cloud, taken);
        Directory.Move(before, Cloud);
        using (Open("first"))
        {
            Room.Run(61);
            // The newer cloud returns while the first machine is running. The gems set next give
            // that machine something to save when the block ends and closes it, and this must not
            // reach the cloud.
            Directory.Delete(Cloud, recursive: true);
            Directory.Move(taken, Cloud);
            SetGems(3);
        }
        using var again = Open("second");
        // Being in the main menu means that no choice is asked, so the cloud still agrees with the
        // second machine.
        Assert.True(UIService.IsInMainMenu);
        Assert.Equal((2, player), (Gems, PlayerId));
        Assert.Empty(again.Errors);
    }

    [Fact]
    public void An_account_that_was_deleted_elsewhere_can_be_linked_again_with_the_journey_of_this_machine()
    {
        string player = LinkFirst();
        // The function at the end of this test, not the one that taps through the account window.
        // It removes the files and leaves the empty folders.
        Delete(Path.Combine(Cloud, "player_*"));
        Delete(Path.Combine(Cloud, "accounts"));
        using (var first = Open("first"))
        {
            Room.Run(61);
            // The machine keeps its journey and its id and only loses the link. It must not put
            // the deleted files back by itself.
            Assert.Equal((1, player, false), (Gems, PlayerId, IsLinked));
            Assert.Empty(Directory.GetFiles(Cloud, "player_*.json", SearchOption.AllDirectories));
            Link(first);
            Assert.True(IsLinked);
            Assert.Empty(first.Errors);
        }
        using var third = Open("third");
        Link(third);
        Choose(third, "cloud", "yes");
        Room.Run(2);
        third.Reopen();
        Assert.Equal((1, player), (Gems, PlayerId));
        Assert.Empty(third.Errors);

        void Delete(string folders)
        {
            // The last part of the path is a search pattern and the part before it the folder to
            // search, so player_* matches the folders of all players.
            foreach (string folder in Directory.GetDirectories(Path.GetDirectoryName(folders)!, Path.GetFileName(folders)))
                foreach (string file in Directory.GetFiles(folder)) File.Delete(file);
        }
    }

    string Cloud => Path.Combine(_folder, "cloud");

    /// <summary>Copies the cloud, and returns the copy's folder.</summary>
    string Keep(string name)
    {
        string copy = Path.Combine(_folder, name);
        foreach (string file in Directory.GetFiles(Cloud, "*", SearchOption.AllDirectories))
        {
            // The path relative to the cloud keeps the subfolders. Copying does not overwrite, so
            // a name can be used only once in a test.
            string place = Path.Combine(copy, Path.GetRelativePath(Cloud, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place);
        }
        return copy;
    }

    static bool IsLinked => PlayerService.PlayerAuthService.IsAccountConnected(AuthBinding.google);

    /// <summary>
    /// The message on top of the preview container, or null if there is none. TapIn looks in a
    /// different place, Room.Modals.
    /// </summary>
    static Modal? Asked => ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current;

    /// <summary>
    /// The same name leads to the same saves, so opening a machine again continues its journey.
    /// </summary>
    Room Open(string machine) => new(saves: Path.Combine(_folder, machine), ask: options => options with { CloudFolder = Cloud });

    /// <summary>Links the first machine, whose journey has one gem. Returns the player's id.</summary>
    string LinkFirst()
    {
        using var first = Open("first");
        SetGems(1);
        Link(first);
        Assert.True(IsLinked);
        Assert.Empty(first.Errors);
        // The id is read before the room is disposed on the way out.
        return PlayerId;
    }

    static void SetGems(int count) => PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(count));

    static void OpenAccount(Room room)
    {
        Tap(room, Scene.Find<ActivityHubMainMenu>()!, "settings");
        TapIn(room, "account");
    }

    /// <summary>
    /// Needs the main menu. If the cloud holds another journey, the window with the choice is open
    /// afterwards.
    /// </summary>
    static void Link(Room room)
    {
        OpenAccount(room);
        TapIn(room, "google");
        Room.Run(1);
    }

    /// <summary>
    /// Needs the account window to be open. The second tap answers the question that has taken its
    /// place.
    /// </summary>
    static void Delete(Room room)
    {
        TapIn(room, "delete");
        Room.Run(1);
        TapIn(room, "yes");
        Room.Run(0.5);
    }

    /// <summary>
    /// Needs the window with the two journeys. The tap on a side only opens the question, which the
    /// answer then closes.
    /// </summary>
    static void Choose(Room room, string side, string answer)
    {
        Tap(room, Scene.Find<ActivitySelectDataConflict>()!, side);
        Room.Run(1);
        Tap(room, Asked!, answer);
    }

    static void TapIn(Room room, string name) => Tap(room, Room.Modals.Current!, name);

    /// <summary>
    /// Lets half a second pass after the tap, so that the window it opens or closes is ready for
    /// the next step.
    /// </summary>
    static void Tap(Room room, Widget view, string name)
    {
        room.Tap(Room.Named(view, name));
        Room.Run(0.5);
    }
}
