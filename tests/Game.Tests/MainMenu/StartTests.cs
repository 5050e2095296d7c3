/*
 * Starts the game under different conditions and checks that the player reaches the main menu with
 * everything that was saved. Most tests open several Rooms on the same save folder one after
 * another, and between them delete, lock or keep files to create the situation. PlayerService and
 * the singletons are static, so a test reads them directly and gets the state of the game that is
 * running at that moment.
 */
using Login;
using Views;

namespace MainMenu;

/// <summary>From the loading screen to the running battle.</summary>
[Collection("Game")]
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// A new folder for each test, since xUnit creates one instance per test. Rooms that get this
    /// path find what earlier ones saved.
    /// </summary>
    readonly string _saves = Directory.CreateTempSubdirectory("lanternway").FullName;

    /// <summary>
    /// Runs after the test method, whose using variables have closed their rooms by then, so that
    /// no game still writes into the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_saves, recursive: true);

    [Fact]
    public void A_new_player_can_buy_within_ten_seconds_and_finds_everything_again()
    {
        using var room = new Room();
        Assert.True(UIService.IsInMainMenu);
        Assert.True(ManagerModeBase.Instance.IsAlive());
        while (!CanPay() && Loop.RealTime < 9) Room.Run(0.1);
        // The wait ends with enough gold or after nine seconds. In the second case the tap can't
        // buy anything and the next assertion fails.
        Tap(room, "critical_chance");
        Assert.Equal(2, PlayerService.PlayerStatsService.GetStatLevel(Player.StatType.critical_chance));
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(77));
        room.Reopen();
        Assert.Equal(2, PlayerService.PlayerStatsService.GetStatLevel(Player.StatType.critical_chance));
        Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 77));
        Assert.Empty(room.Errors);

        static bool CanPay() => PlayerService.MoneyService.GetMoney(MoneyType.gold)
            >= PlayerService.PlayerStatsService.GetCostEnhance(Player.StatType.critical_chance).Amount;
    }

    [Fact]
    public void A_developer_can_start_with_a_chosen_stage_gifts_and_view()
    {
        // The function gets the usual launch options and returns a copy with these three changed.
        using var room = new Room(saves: _saves, ask: options => options with
        {
            Stage = 10405,
            Gifts = [RewardKey.Read("skill_104", 3)!, RewardKey.Read("gem", 5000)!],
            OpenView = nameof(SheetType.sheet_skill),
        });
        Assert.Equal(10405, PlayerService.CampaignService.GetCurrentStage());
        Assert.Equal(3, PlayerService.SkillService.GetSkillFragmentOwned(104));
        Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 5000));
        Assert.True(Scene.Find<Skills.SheetSkillUI>()!.Object.ActiveInHierarchy);
        // Features that are unlocked by the chosen stage are not announced.
        Assert.Null(Room.Modals.Current);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void Quitting_while_the_game_starts_loses_nothing()
    {
        // This room closes at the end of the statement, so the gems are saved before the first
        // hasty quit.
        using (new Room(saves: _saves)) PlayerService.MoneyService.AddMoney(MoneyType.gem, 77);
        // Twenty starts end after 0, 3, 6 and up to 57 frames, which is almost a second. They
        // share one folder, so a loss in any of them would remain visible at the end.
        for (int frames = 0; frames < 60; frames += 3) Leave(frames);
        using var room = new Room(saves: _saves);
        Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 77));
        Assert.Empty(room.Errors);

        void Leave(int after)
        {
            // Goes without a Room in order to quit at an exact frame, even before the first one.
            Boot.Application.Start(new Boot.LaunchOptions { ContentFolder = Boot.LaunchOptions.FindContent(), SaveFolder = _saves, IsSilent = true });
            for (int i = 0; i < after; i++) Loop.Tick(1 / 60.0);
            Boot.Application.Quit();
            // The next start happens in the same process and must not find the loop or the static
            // state of this one.
            Loop.Reset();
            StaticState.Reset();
        }
    }

    [Fact]
    public void An_unreadable_save_file_can_be_tried_again_until_it_is_readable()
    {
        new Room(saves: _saves).Dispose();
        // The first room has created the files. Held open without sharing, they can't be opened by
        // the game until they are released.
        FileStream[] held = [.. Directory.GetFiles(_saves, "player_auth*").Select(Hold)];

        using var room = new Room(saves: _saves);
        var asked = ModalContainer.Find(UiConstant.MODAL_PREVIEW)!;
        // Two failed attempts show that the question comes back. Current is read anew each time,
        // because every attempt may show another popup.
        for (int i = 0; i < 2; i++)
        {
            Assert.IsType<ModalPopUpConfirm>(asked.Current);
            Assert.False(Singleton.Of<PlayerSaveLoadService>().IsStart);
            room.Tap(Room.Named(asked.Current!, "yes"));
            Room.Run(1);
        }
        foreach (var file in held) file.Dispose();
        room.Tap(Room.Named(asked.Current!, "yes"));
        Room.Run(3);
        Assert.True(UIService.IsInMainMenu);
        Assert.True(Singleton.Of<PlayerSaveLoadService>().IsStart);

        static FileStream Hold(string file) => File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }

    [Fact]
    public void A_feature_that_fails_at_the_start_gets_another_try()
    {
        int tries = 0;
        // The added step fails at the first and second try. Opening the room makes the first, each
        // "yes" another, so two errors are expected.
        using var room = new Room(prepare: () => PlayerService.AddToStart(StartOrder.endless_treasure, () =>
        {
            if (++tries < 3) throw new InvalidOperationException("not yet");
        }));
        var asked = ModalContainer.Find(UiConstant.MODAL_PREVIEW)!;
        for (; tries < 3; Room.Run(3)) room.Tap(Room.Named(asked.Current!, "yes"));
        // Repeating the start must not leave a second screen or the loading view behind.
        Assert.Single(ScreenContainer.Find(UiConstant.SCREENS)!.Views);
        Assert.Null(Scene.Find<ActivityStartGame>());
        Assert.True(ManagerModeBase.Instance.IsAlive());
        Assert.Equal(2, room.Errors.Count);
    }

    [Fact]
    public void A_cloud_folder_among_the_saves_is_moved_out_and_still_restores_them()
    {
        string cloud = _saves + "-cloud";
        using (new Room(saves: _saves))
        {
            // The bond with the account has to exist before the gems change. Forget doesn't wait
            // for it, so the game runs for a second.
            Singleton.Of<LoginService>().Bind(AuthMethod.BINDING_GOOGLE).Forget();
            Room.Run(1);
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(77));
        }
        // Without the local file, the 77 gems can only come from the cloud folder.
        foreach (string money in Directory.GetFiles(_saves, "player_moneys*")) File.Delete(money);
        using (var room = new Room(saves: _saves, ask: options => options with { CloudFolder = null }))
        {
            Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 77));
            Assert.Empty(room.Errors);
        }
        Assert.False(Directory.Exists(Path.Combine(_saves, "cloud")));
        // Dispose deletes only the saves. This call throws if the folder is missing, so it also
        // proves that the cloud folder now lies beside them.
        Directory.Delete(cloud, recursive: true);
    }

    [Fact]
    public void The_player_continues_the_chosen_one_of_two_journeys()
    {
        using (new Room(saves: _saves))
        {
            Singleton.Of<LoginService>().Bind(AuthMethod.BINDING_GOOGLE).Forget();
            Room.Run(1);
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(77));
        }
        // Without these files, the game takes this machine for another one.
        foreach (string money in Directory.GetFiles(_saves, "player_moneys*")) File.Delete(money);
        foreach (string name in Directory.GetFiles(Path.Combine(_saves, "outside"), "installation*")) File.Delete(name);
        using (var room = new Room(saves: _saves))
        {
            // Declining the confirmation must lead back to the choice, from which the other side
            // can still be taken.
            Choose("device", "no");
            Assert.False(UIService.IsInMainMenu);
            Choose("cloud", "yes");
            Room.Run(3);
            Assert.Null(Scene.Find<ActivityStartGame>());
            Assert.True(HasGems(77));
            Assert.Empty(room.Errors);

            // Taps one side of the conflict, waits until the confirmation is there, and answers
            // it.
            void Choose(string side, string answer)
            {
                room.Tap(Room.Named(Scene.Find<ActivitySelectDataConflict>()!, side));
                Room.Run(1.2);
                room.Tap(Room.Named(ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current!, answer));
                Room.Run(0.5);
            }
        }
        // The decision is saved: the next start goes straight to the main menu without asking
        // again.
        using var next = new Room(saves: _saves);
        Assert.True(UIService.IsInMainMenu && HasGems(77));

        static bool HasGems(int count) => PlayerService.MoneyService.GetMoney(MoneyType.gem) == BigNumber.Normal(count);
    }

    /// <summary>
    /// Finds the row of the stat first, because each row has its own "upgrade" button.
    /// </summary>
    static void Tap(Room room, string stat) => room.Tap(Room.Named(Room.Named(Scene.Find<ScreenMainMenu>()!, stat), "upgrade"));
}
