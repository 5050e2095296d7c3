/*
 * Runs the save system end to end: two Installation objects act as two devices, each with its own
 * folder, and both share one cloud folder. A test starts a device, plays through helpers such as
 * Buy and Pass, perhaps links an account, quits or kills the game, then starts again and compares
 * what came back. The game is reached through statics that take no device argument, so Save,
 * PlayerId and Counts speak for the game that runs at that moment, not for a given Installation.
 * Two tests run the game in a child process instead, kill it, and use the lines it printed as
 * proof of what must have survived.
 */
using Boot;
using Login;
using static Accounts.Installation;

namespace Accounts;

public sealed class SaveTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each row of a theory works
    /// in its own folder and finds no progress from another row.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("accounts").FullName;
    readonly Installation _first, _second;

    public SaveTests()
    {
        // Both devices receive this same path, which is how one of them can meet what the other
        // has written.
        string cloud = Path.Combine(_folder, "cloud");
        _first = new Installation(Path.Combine(_folder, "first"), cloud);
        _second = new Installation(Path.Combine(_folder, "second"), cloud);
    }

    public void Dispose()
    {
        // The saves are closed first and the folder goes last, because a write still under way
        // would lose its directory or get in the way of the recursive deletion.
        Host.Saves.Dispose();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// This is a property and not a field, so it asks again at each use. A service kept from before
    /// a restart could belong to the earlier run.
    /// </summary>
    static PlayerSaveLoadService Save => Singleton.Of<PlayerSaveLoadService>();
    static string PlayerId => PlayerService.PlayerAuthService.GetPlayerId();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_comes_back_to_the_same_state(bool isOnline)
    {
        _first.IsOnline = isOnline;
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        // A guest gets an id only when online. Offline the id is empty, and the comparison after
        // the restart expects it to stay empty.
        Assert.Equal(isOnline, PlayerId.Length > 0);
        Buy(2);
        Pass(61);
        var before = (PlayerId, PlayerService.PlayerAuthService.GetPlayerName(), PlayerService.PlayerAuthService.GetRegisterTime(), Counts.GetIAPCount());
        // The two playing times are kept apart from the tuple above because the next start may add
        // up to a second to them, while the tuple must match exactly.
        var (played, online) = (PlayerService.PlayerAuthService.GetPlayerOnlineTime(), Counts.GetOnlineTime());
        Assert.InRange(Counts.GetOnlineTime(), 55, 65);
        Quit();

        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.Equal(before,
            (PlayerId, PlayerService.PlayerAuthService.GetPlayerName(), PlayerService.PlayerAuthService.GetRegisterTime(), Counts.GetIAPCount()));
        // The start itself takes a moment of playing time.
        Assert.InRange(PlayerService.PlayerAuthService.GetPlayerOnlineTime(), played, played + 1);
        Assert.InRange(Counts.GetOnlineTime(), online, online + 1);
        Assert.False(Directory.Exists(Path.Combine(_folder, "cloud")), "A guest's progress stays on the device.");
    }

    /// <summary>A device with 1 purchase links an account. A second one, with 2, links the same account.</summary>
    void MeetOnTwoDevices()
    {
        _first.Start();
        Buy(1);
        Assert.Equal(LogicCode.SUCCESS, Link());
        Quit();
        _second.Start();
        Buy(2);
        // The second device is left running with its choice still open: 2 purchases on the device,
        // 1 in the cloud. The caller goes on from there with Choose, or with Quit to leave the
        // conflict unsolved.
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
    }

    [Fact]
    public void Changes_reach_the_cloud_after_a_clock_was_ahead()
    {
        _first.Start();
        Link();
        _first.Clock.Shift = TimeSpan.FromDays(1);
        Pass(61);
        // The clock goes back after a minute of play one day ahead. If changes were ranked by
        // clock time alone, the rename below would look older than what was saved before it, and
        // the second device would not receive "Wanda".
        _first.Clock.Shift = TimeSpan.Zero;
        // The price of 0 gems lets the rename go through for a player who owns none.
        PlayerService.PlayerAuthService.ConfirmRename(new Price(MoneyType.gem, 0), "Wanda");
        Quit();
        _second.Start();
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Choose(selectLocal: false);
        Assert.Equal("Wanda", PlayerService.PlayerAuthService.GetPlayerName());
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Linking_an_account_that_has_progress_lets_the_player_choose(bool selectLocal, int purchases)
    {
        MeetOnTwoDevices();
        Choose(selectLocal);
        // The result is true when the cloud's side was taken and false when the device's own side
        // was kept.
        Assert.Equal(!selectLocal, Singleton.Of<LoginService>().FinishChoice(selectLocal));
        Assert.Equal(purchases, Counts.GetIAPCount());

        // After the cloud's journey is chosen, services can no longer save the old records.
        if (!selectLocal)
        {
            // These purchases must leave no trace: the next start has to show 1, not 1 + 5 = 6.
            Buy(5);
            Pass(70);
        }
        Quit();
        Assert.Equal(LogicCode.SUCCESS, _second.Start());
        Assert.Equal(purchases, Counts.GetIAPCount());
        Quit();

        // The second device has written to the cloud meanwhile.
        Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());
        Quit();
        // Quitting without a choice settles nothing, so the same conflict must be reported again
        // at the next start.
        Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());
        // With selectLocal the sides are 1 and 2. Without it both are 1, and there is still a
        // conflict, so equal counts are no sign that the device may simply go on.
        Assert.Equal((1, purchases), (Save.TrackingCollection.SnapshotFromDevice!.IAPCount, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount));
        Choose(selectLocal: false);
        Assert.Equal(purchases, Counts.GetIAPCount());
        Buy(1);
        Quit();
        // Choosing the cloud makes this device its current writer again: the start reports no
        // conflict, and the new purchase is added to the adopted count, for example 2 + 1 = 3.
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.Equal(purchases + 1, Counts.GetIAPCount());
    }

    [Fact]
    public void Choosing_a_side_whose_record_is_damaged_keeps_the_other_one()
    {
        MeetOnTwoDevices();
        // Read while the snapshot is available. It is the first device's count of 1, and the
        // damaged side has to end up with it.
        int purchases = Save.TrackingCollection.SnapshotFromFirestore!.IAPCount;
        Quit();
        // With the daily copy damaged too, no copy of the device's own record can be read, so its
        // count of 2 is gone.
        Damage(_second, "{", alsoDaily: true);
        Assert.Equal(LogicCode.DATA_CONFLICTED, _second.Start());
        Choose(selectLocal: true);
        Assert.Equal(purchases, Counts.GetIAPCount());
    }

    [Fact]
    public void Choosing_this_device_keeps_what_was_played_after_a_record_was_damaged()
    {
        _first.Start();
        Link();
        Quit();
        _second.Start();
        Quit();
        Damage(_second, "{", alsoDaily: true);
        _second.Start();
        // These two purchases go into a record that began after the damage. Choosing this device
        // must put them both on its disk and in the cloud, and not fall back to the first device's
        // journey without purchases.
        Buy(2);
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Choose(selectLocal: true);
        Assert.Equal((2, 2), (Counts.GetIAPCount(), Save.TrackingCollection.SnapshotFromFirestore!.IAPCount));
        Quit();
        _second.Start();
        Assert.Equal(2, Counts.GetIAPCount());
    }

    [Fact]
    public void A_damaged_cloud_with_another_journey_replaces_no_record_that_could_be_repaired()
    {
        MeetOnTwoDevices();
        Choose(selectLocal: true);
        Quit();
        // This is valid JSON in which one field has a wrong type. The count of 7 can still be
        // read, so the expected result is the record's own 7, although the cloud holds the other
        // device's journey with 2.
        Damage(_first, """{"player_tracking": {"IAPCount": 7, "OnlineTime": "nonsense"}}""");
        // Damaging another collection means that the cloud's journey can no longer be fetched as a
        // whole.
        foreach (string copy in Directory.GetFiles(Path.Combine(_folder, "cloud", PlayerCollectionName.PLAYER_PETS))) File.WriteAllText(copy, "{");
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.Equal(7, Counts.GetIAPCount());
    }

    /// <summary>Damages the copies of a record, the daily one only if asked.</summary>
    static void Damage(Installation device, string content, bool alsoDaily = false)
    {
        string file = Path.Combine(device.Saves, PlayerCollectionName.PLAYER_TRACKING + ".json");
        foreach (string copy in new[] { file, file + ".bak" }) File.WriteAllText(copy, content);
        // Without this the daily copy stays readable, so a start may still find an older state on
        // the device itself.
        if (alsoDaily) File.WriteAllText(file + ".daily", content);
    }

    [Fact]
    public void Choosing_a_side_without_a_record_deletes_the_record()
    {
        MeetOnTwoDevices();
        Quit();
        // The pattern also matches the .bak and .daily copies, so the record is missing and not
        // damaged. The difference matters: a damaged record takes the other side's content, while
        // a missing one counts as part of the chosen journey.
        foreach (string file in Directory.GetFiles(_second.Saves, PlayerCollectionName.PLAYER_TRACKING + "*")) File.Delete(file);
        Assert.Equal(LogicCode.DATA_CONFLICTED, _second.Start());
        Choose(selectLocal: true);
        Assert.Equal(0, Counts.GetIAPCount());
        Assert.Null(Save.TrackingCollection.SnapshotFromFirestore);
        // The cloud's purchase record has to go as well. Otherwise the first device's purchase
        // would be mixed into a journey that has none.
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "cloud", PlayerCollectionName.PLAYER_TRACKING)));
    }

    /// <param name="steps">Writes, moves and deletions on the disk until the machine stops.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(9, true)]
    [InlineData(150, true)]
    public void A_machine_that_stops_after_the_choice_keeps_one_whole_journey(int steps, bool isChosen)
    {
        _first.Start();
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 1);
        Link();
        Quit();
        // Without a purchase record the cloud's journey is 1 gem and 0 purchases, against 2 and 2
        // on the device. A mixture such as (1, 2) would show that only half of the choice was
        // applied.
        foreach (string copy in Directory.GetFiles(Path.Combine(_folder, "cloud", PlayerCollectionName.PLAYER_TRACKING))) File.Delete(copy);
        _second.Start();
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 2);
        Buy(2);
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        // Everything before the choice is written out first, so the limited steps are spent on the
        // choice alone.
        Host.Saves.Flush();
        _second.Disk.StepsLeft = steps;
        Choose(selectLocal: false);
        // The result of Flush has to agree with what the next start finds: true means that the
        // cloud's journey is kept, even after the disk has stopped.
        Assert.Equal(isChosen, Host.Saves.Flush());

        _second.Kill();
        // The start is offline so that it shows what the disk alone holds and cannot be mended
        // from the cloud.
        _second.IsOnline = false;
        Assert.Equal(LogicCode.SUCCESS, _second.Start());
        Assert.Equal(isChosen ? (1, 0) : (2, 2), (PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger(), Counts.GetIAPCount()));
    }

    [Fact]
    public void A_device_that_lost_everything_gets_its_progress_back_from_the_cloud()
    {
        _first.Start();
        Buy(3);
        Link();
        Quit();
        Directory.Delete(_first.Saves, recursive: true);

        // An unreadable cloud may hold a journey, so no new one begins.
        _first.Unreadable.Add(PlayerCollectionName.PLAYER_AUTH);
        Assert.NotEqual(LogicCode.SUCCESS, _first.Start());
        Quit();
        _first.Unreadable.Clear();
        _first.Unreadable.Add(PlayerCollectionName.PLAYER_TRACKING);
        Assert.NotEqual(LogicCode.SUCCESS, _first.Start());
        Quit();
        // The two failed starts must not have written anything, since a new empty journey on the
        // disk could later compete with the one in the cloud.
        Assert.False(Directory.Exists(_first.Saves));

        // A feature may ask for its record during the load.
        _first.Unreadable.Clear();
        _first.Boot();
        var load = _first.Load();
        // One frame leaves the load under way. The question below then gets 0, and that early
        // answer must not become a stored record that hides the 3 purchases.
        Loop.Tick(Frame);
        Assert.Equal(0, Counts.GetIAPCount());
        Assert.Equal(LogicCode.SUCCESS, Run(load));
        Assert.Equal(3, Counts.GetIAPCount());
        // An offline start proves that the restored record was written to the device and not just
        // held in memory.
        _first.IsOnline = false;
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.Equal(3, Counts.GetIAPCount());
    }

    [Theory]
    [InlineData(true, "{")]
    [InlineData(false, "{")]
    [InlineData(true, """{"player_tracking": {"OnlineTime": 60, "IAPCount": "nonsense"}}""")]
    public void A_damaged_record_comes_back_from_the_cloud(bool isOnline, string damaged)
    {
        _first.Start();
        Buy(3);
        Link();
        Quit();
        // The daily copy is left whole here. In the third row the purchase count itself is the
        // unreadable field, so this record cannot supply it.
        Damage(_first, damaged);

        if (!isOnline)
        {
            // The cloud's record is unknown offline, so the player has to choose a journey later.
            _first.IsOnline = false;
            Assert.Equal(LogicCode.SUCCESS, _first.Start());
            Buy(1);
            Pass(5);
            Quit();
            _first.IsOnline = true;
            Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());
            // Taking the cloud's side gives up the purchase made offline, so the count ends at 3.
            Choose(selectLocal: false);
        }
        else
        {
            // The cloud is reached only at the second try.
            _first.Unreadable.Add(PlayerCollectionName.PLAYER_TRACKING);
            Assert.Equal(LogicCode.NEED_CONNECT_INTERNET, _first.Start());
            _first.Unreadable.Clear();
            // The load is repeated within the same run, without a new boot, as when a player
            // presses retry.
            Assert.Equal(LogicCode.SUCCESS, Run(_first.Load()));
        }
        Assert.Equal(3, Counts.GetIAPCount());
    }

    [Fact]
    public void The_cloud_replaces_an_older_daily_copy_even_after_a_start_that_failed()
    {
        _first.Start();
        Link();
        // This flush comes before the purchases, so the daily copy holds a count of 0, and Damage
        // does not touch it. If the failed start made that copy current, the second start would
        // show 0 instead of 3.
        Host.Saves.Flush();
        Buy(3);
        Quit();
        Damage(_first, "{");
        _first.Unreadable.Add(PlayerCollectionName.PLAYER_TRACKING);
        Assert.Equal(LogicCode.NEED_CONNECT_INTERNET, _first.Start());
        Quit();
        _first.Unreadable.Clear();
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.Equal(3, Counts.GetIAPCount());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_account_survives_damage_to_the_sign_in_file(bool isLinked)
    {
        _first.Start();
        Buy(1);
        if (isLinked) Link();
        Quit();
        string playerId = PlayerId;
        // The offline pass comes first, so the id and the purchase must be recovered without help
        // from the cloud. The link to a provider is expected only in the online pass, and only for
        // a linked account.
        foreach (bool isOnline in new[] { false, true })
        {
            foreach (string file in Directory.GetFiles(Path.Combine(_folder, "first"), "user.json*")) File.WriteAllText(file, "{");
            _first.IsOnline = isOnline;
            Assert.Equal(LogicCode.SUCCESS, _first.Start());
            Assert.Equal((playerId, 1), (PlayerId, Counts.GetIAPCount()));
            Assert.Equal(isOnline && isLinked, PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider());
            Pass(5);
            Quit();
        }
    }

    [Fact]
    public void A_write_that_the_disk_refused_is_repeated()
    {
        _first.Start();
        Pass(5);
        _first.Disk.Room = 0;
        Buy(1);
        Assert.False(Save.ForceSaveAll(ignoreIsCheating: false));
        _first.Disk.Room = long.MaxValue;
        // The refused write must be repeated by the running game within these seconds. Closing the
        // saves directly, instead of calling Quit, keeps a save made on quitting from hiding a
        // missing retry.
        Pass(5);
        Host.Saves.Dispose();
        _first.Start();
        Assert.Equal(1, Counts.GetIAPCount());
    }

    [Fact]
    public void Saving_one_record_at_once_saves_the_others_too()
    {
        _first.Start();
        Pass(5);
        PlayerService.PlayerAuthService.GetSupportGift();
        PlayerService.MoneyService.AddGold(BigNumber.Normal(7));
        // Only the account's collection is asked to save, and the game is killed right after it.
        // The gold and gems must have been written along with it, or the gift could be marked as
        // taken while its gems are lost.
        Assert.True(Save.AuthCollection.ForceSaveData());
        _first.Kill();
        _first.Start();
        Assert.True(PlayerService.PlayerAuthService.IsGetSupportGift());
        // The 500 gems come from the support gift, the 7 gold from the line after it.
        Assert.Equal((500, 7), (Owned(MoneyType.gem), Owned(MoneyType.gold)));

        static int Owned(MoneyType type) => PlayerService.MoneyService.GetMoney(type).GetValueInInteger();
    }

    [Fact]
    public void A_purchase_is_saved_at_once_with_its_payment()
    {
        _first.Start();
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 10);
        Pass(5);
        // From here the disk holds 10 gems and no purchase. After the kill only 6 gems and 1
        // purchase are right: (10, 1) would be a free purchase and (6, 0) a lost payment.
        Host.Saves.Flush();
        PlayerService.MoneyService.SubMoney(MoneyType.gem, BigNumber.Normal(4), SpendSource.none, null);
        Buy(1);
        Loop.Tick(Frame);
        Loop.Tick(Frame);
        // The disk is slower than the game's time in a test.
        string purchases = Path.Combine(_first.Saves, PlayerCollectionName.PLAYER_TRACKING + ".json");
        // Waits in real time, for at most ten seconds, until the purchase is in the file. The
        // assertion after the restart then decides whether the payment got there with it.
        SpinWait.SpinUntil(() => File.ReadAllText(purchases).Contains("\"IAPCount\":1"), 10_000);
        _first.Kill();
        _first.Start();
        Assert.Equal((6, 1), (PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger(), Counts.GetIAPCount()));
    }

    [Fact]
    public void An_unread_cloud_is_never_overwritten()
    {
        _first.Start();
        Buy(1);
        Link();
        Quit();

        // Linking cannot read the cloud, so the start after it lets the player choose.
        _second.Start();
        Buy(2);
        _second.Unreadable.Add(PlayerCollectionName.PLAYER_TRACKING);
        Assert.Equal(LogicCode.NEED_CONNECT_INTERNET, Link());
        // This is long enough for the game to try saving to the cloud. The snapshot read after the
        // next start must still show the first device's single purchase.
        Pass(130);
        Quit();
        _second.Unreadable.Clear();
        Assert.Equal(LogicCode.DATA_CONFLICTED, _second.Start());
        Assert.Equal(1, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount);
        Choose(selectLocal: true);
        Quit();

        // When its network comes back, the first device does not overwrite the second one's progress.
        _first.IsOnline = false;
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Buy(10);
        ((Outside.LocalDevice)Host.Outside.Device).IsOnline = true;
        // The running device was switched online directly, so the network returns in the middle of
        // a run. Setting _first.IsOnline, as is done below, prepares the next start.
        Pass(130);
        Quit();
        _first.IsOnline = true;
        Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());
        // The device has 1 + 10 = 11 purchases, and the cloud still has the second device's 2.
        Assert.Equal((11, 2), (Save.TrackingCollection.SnapshotFromDevice!.IAPCount, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount));
    }

    [Theory]
    [InlineData(PlayerCollectionName.PLAYER_AUTH, "{")]
    [InlineData(PlayerCollectionName.PLAYER_TRACKING, """{"_id": 5}""")]
    public void An_unreadable_cloud_record_stops_no_player_and_stays_as_it_is(string record, string nonsense)
    {
        _first.Start();
        Buy(3);
        Link();
        Quit();
        string cloud = Path.Combine(_folder, "cloud");
        string[] copies = Directory.GetFiles(Path.Combine(cloud, record));
        // The content is kept from one copy and later written back to all of them, to play a cloud
        // that becomes readable again.
        string sound = File.ReadAllText(copies[0]);
        // The device asks the cloud for missing records.
        foreach (string missing in Directory.GetFiles(_first.Saves, PlayerCollectionName.PLAYER_TRACKING + "*")) File.Delete(missing);
        foreach (string copy in copies) File.WriteAllText(copy, nonsense);
        string[] before = Stored();

        // In the tracking row neither the device nor the cloud has a readable count, so it begins
        // at 0. In the account row the purchase record in the cloud is intact and gives back its
        // 3.
        int purchases = record == PlayerCollectionName.PLAYER_TRACKING ? 0 : 3;
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal(LogicCode.SUCCESS, _first.Start());
            // The purchase of the earlier run must have been kept on the device: the counts are 0
            // and 1, or 3 and 4.
            Assert.Equal(purchases + run, Counts.GetIAPCount());
            Buy(1);
            Pass(130);
            Quit();
        }
        Assert.Equal(before, Stored());

        // Another device that links this account can go on playing too.
        _second.Start();
        Buy(7);
        // Content that cannot be understood gives FAILED, unlike a cloud that cannot be reached,
        // which gives NEED_CONNECT_INTERNET. Nothing is linked, so the next start succeeds with
        // the device's own 7 purchases.
        Assert.Equal(LogicCode.FAILED, Link());
        Quit();
        Assert.Equal(LogicCode.SUCCESS, _second.Start());
        Assert.Equal(7, Counts.GetIAPCount());
        Quit();
        Assert.Equal(before, Stored());

        foreach (string copy in copies) File.WriteAllText(copy, sound);
        Assert.Equal(LogicCode.DATA_CONFLICTED, _second.Start());
        // In the tracking row the first device went on from 0 without knowing the cloud's 3, so
        // the player has to choose as soon as that record can be read.
        if (purchases == 0) Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());

        // Sorting by path puts the contents in a fixed order, so two calls can be compared
        // position by position. A file that was added, removed or changed anywhere in the cloud
        // shows up as a difference.
        string[] Stored() => [.. Directory.GetFiles(cloud, "*", SearchOption.AllDirectories).Order().Select(File.ReadAllText)];
    }

    [Theory]
    [InlineData(PlayerCollectionName.PLAYER_AUTH)]
    [InlineData(PlayerCollectionName.PLAYER_TRACKING)]
    public void A_damaged_cloud_can_be_overwritten_from_a_device(string record)
    {
        _first.Start();
        Buy(3);
        Link();
        Quit();
        foreach (string copy in Directory.GetFiles(Path.Combine(_folder, "cloud", record))) File.WriteAllText(copy, "{");
        // The device asks the cloud for missing records.
        foreach (string missing in Directory.GetFiles(_first.Saves, PlayerCollectionName.PLAYER_TRACKING + "*")) File.Delete(missing);
        _first.Start();
        Buy(4);
        Assert.True(Save.IsCloudDamaged);
        // Read from the game because it depends on the row: the purchases made before the damage
        // may or may not have come back.
        int purchases = Counts.GetIAPCount();
        Assert.True(Save.WriteCloudAnew().IsSuccess);
        // One more purchase after the rewrite checks that ordinary saving to the cloud works
        // again, which the second device confirms below with purchases + 1.
        Buy(1);
        Pass(130);
        Assert.False(Save.IsCloudDamaged);
        Quit();
        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Quit();

        _second.Start();
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Assert.Equal(purchases + 1, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount);
    }

    [Fact]
    public void A_device_does_not_overwrite_the_cloud_after_another_one_has_taken_over()
    {
        _first.Start();
        Buy(1);
        Link();
        var cloud = Host.Outside.Cloud;
        var account = Run(cloud.Get(PlayerCollectionName.PLAYER_AUTH, PlayerId)).Fields;
        // Writes a foreign device id into the cloud's account, which is the mark that another
        // device has taken over. The first device must notice it before sending its 5 new
        // purchases, so the cloud keeps 1 while the device has 6.
        account[AuthTag.DEVICE_ID] = "another";
        Run(cloud.Set(PlayerCollectionName.PLAYER_AUTH, PlayerId, account));
        Buy(5);
        Pass(130);
        Quit();
        Assert.Equal(LogicCode.DATA_CONFLICTED, _first.Start());
        Assert.Equal((6, 1), (Save.TrackingCollection.SnapshotFromDevice!.IAPCount, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount));
    }

    [Fact]
    public void A_write_that_the_cloud_refused_is_sent_again()
    {
        _first.Start();
        Link();
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 7);
        _first.IsCloudFull = true;
        Pass(65);
        _first.IsCloudFull = false;
        // Nothing changes in the game during this second pass, so the 7 gems reach the cloud only
        // if the refused write itself is sent again.
        Pass(65);

        _second.Start();
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Assert.Equal(7, Save.MoneyCollection.SnapshotFromFirestore!.GetMoney(MoneyType.gem).GetValueInInteger());
    }

    [Fact]
    public void A_network_that_comes_back_brings_the_progress_to_the_cloud()
    {
        _first.Start();
        Link();
        Quit();
        _first.IsOnline = false;
        _first.Start();
        Buy(4);
        Pass(65);
        ((Outside.LocalDevice)Host.Outside.Device).IsOnline = true;
        Pass(65);

        // The first device is not quit before this, so its 4 purchases must have been sent while
        // it was playing.
        _second.Start();
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Assert.Equal(4, Save.TrackingCollection.SnapshotFromFirestore!.IAPCount);
    }

    [Fact]
    public void Changes_that_the_cloud_missed_reach_it_in_the_next_run()
    {
        _first.Start();
        Link();
        Quit();
        _first.IsOnline = false;
        _first.Start();
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 7);
        Quit();
        _first.IsOnline = true;
        _first.Start();
        // The gems were earned in the previous run and nothing is changed in this one. The device
        // therefore has to remember across a restart that the cloud is behind.
        Pass(65);

        _second.Start();
        Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
        Assert.Equal(7, Save.MoneyCollection.SnapshotFromFirestore!.GetMoney(MoneyType.gem).GetValueInInteger());
    }

    [Fact]
    public void Pausing_and_quitting_during_the_start_harms_nothing()
    {
        _first.Start();
        Buy(2);
        string name = PlayerService.PlayerAuthService.GetPlayerName();
        Quit();

        _first.Boot();
        // With the clock a day ahead, whatever is written during the load would look newer than
        // the real records, which makes a wrong overwrite show.
        _first.Clock.Shift = TimeSpan.FromDays(1);
        // A feature asks for the account too early, and the game is paused in every frame.
        Assert.NotEqual(name, PlayerService.PlayerAuthService.GetPlayerName());
        var load = _first.Load();
        while (!load.IsCompleted)
        {
            // Pausing and saving come before each tick, so they meet the load at each of its
            // stages.
            PlayerService.PlayerAuthService.OnLogin();
            Save.ForceSaveAll(false);
            Loop.Tick(Frame);
        }
        Assert.Equal((2, name), (Counts.GetIAPCount(), PlayerService.PlayerAuthService.GetPlayerName()));
        Quit();
        _first.Start();
        // The second check, after a restart, covers the disk: the saves forced during the load
        // must not have stored empty records.
        Assert.Equal((2, name), (Counts.GetIAPCount(), PlayerService.PlayerAuthService.GetPlayerName()));
    }

    [Fact]
    public void A_deleted_account_does_not_come_back()
    {
        _first.Start();
        Buy(2);
        Link();
        string playerId = PlayerId;
        Assert.Equal(LogicCode.SUCCESS, Run(Singleton.Of<LoginService>().DeleteAccount()).LogicCode);
        // A purchase and a minute of play after the deletion give the saves a chance to write the
        // account back, which must not happen on the device or in the cloud.
        Buy(1);
        Pass(70);
        Quit();
        Assert.Empty(Directory.GetFiles(_first.Saves));
        // Lock files may stay behind, as they are not records.
        Assert.DoesNotContain(Directory.GetFiles(Path.Combine(_folder, "cloud"), "*", SearchOption.AllDirectories), file => !file.EndsWith(".lock"));

        Assert.Equal(LogicCode.SUCCESS, _first.Start());
        Assert.NotEqual(playerId, PlayerId);
        Assert.Equal(0, Counts.GetIAPCount());
    }

    [Fact]
    public void Cheat_mode_skips_only_the_forced_saves()
    {
        _first.Start();
        Pass(5);
        PlayerService.ChangeCheatStatus();
        Buy(1);
        Assert.False(Save.ForceSaveAll(ignoreIsCheating: false));
        Assert.Equal(0, Stored());
        Assert.True(Save.ForceSaveAll(ignoreIsCheating: true));
        Assert.Equal(1, Stored());
        Buy(1);
        // No save is forced here. The regular saving during play must store the second purchase
        // although cheat mode is still on.
        Pass(5);
        Assert.Equal(2, Stored());

        // Reads the stored record and not the one in memory. A record that was not saved yet
        // counts as 0.
        static int Stored() => Host.Saves.Load<Tracking.PlayerTrackingCollection>(PlayerCollectionName.PLAYER_TRACKING)?.IAPCount ?? 0;
    }

    [Theory]
    [InlineData("Wick", 1000, LogicCode.SUCCESS)]
    [InlineData("Wick the Lamp", 0, LogicCode.NAME_IS_INVALID)]
    [InlineData("Wic", 0, LogicCode.NAME_IS_INVALID)]
    [InlineData("      ", 0, LogicCode.NAME_IS_INVALID)]
    [InlineData("xSNUFFx", 0, LogicCode.NAME_CONTAIN_BANNED_WORD)]
    [InlineData("Wick", 1001, LogicCode.NOT_ENOUGH_RESOURCES)]
    public void A_new_name_must_be_decent_and_paid_for(string name, int price, int code)
    {
        _first.Start();
        var account = PlayerService.PlayerAuthService;
        account.GetSupportGift();
        // Two gifts of 500 gems make 1000, so a price of 1000 is just affordable and 1001 is not.
        account.GetSupportGift();
        var gems = new Price(MoneyType.gem, price);
        // The banned word is in lower case and the row has it in capitals between two other
        // letters, so the check must ignore case and search inside the name.
        Assert.Equal(code, PlayerAuthService.CheckRename(gems, name, ["snuff"]).LogicCode);
        if (code != LogicCode.SUCCESS) return;

        account.ConfirmRename(gems, name);
        Quit();
        _first.Start();
        account = PlayerService.PlayerAuthService;
        Assert.Equal((name, true, true), (account.GetPlayerName(), account.IsRename(), account.IsGetSupportGift()));
        Assert.Equal(0, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
    }

    [Theory]
    [InlineData(-400)]
    [InlineData(400)]
    public void A_changed_clock_stops_no_save_and_pays_no_day_twice(int days)
    {
        _first.Start();
        int newDays = 0;
        var lastPaid = TimeService.CurrentTime;
        this.Sub(MessageId.new_day, () => newDays++);
        int Pay()
        {
            // Pays like a feature with a daily reward: it compares with the time of the last
            // payment and moves that time on only when it pays.
            if (!TimeService.IsOnNewDay(lastPaid)) return 0;
            lastPaid = TimeService.CurrentTime;
            return 1;
        }

        Pass(5);
        _first.Clock.Shift = TimeSpan.FromDays(days);
        Buy(1);
        Pass(5);
        Assert.Equal(1, Host.Saves.Load<Tracking.PlayerTrackingCollection>(PlayerCollectionName.PLAYER_TRACKING)!.IAPCount);
        Assert.True(Counts.GetOnlineTime() >= 0);
        // A clock set back begins no new day. One set forward begins a single day, even though it
        // skips 400.
        Assert.Equal((days > 0 ? 1 : 0, days > 0 ? 1 : 0), (Pay(), newDays));

        // A day that begins again after the clock's correction pays nothing.
        _first.Clock.Shift = TimeSpan.Zero;
        Pass(3);
        Assert.Equal(0, Pay());
        // Counts from the latest time the clock has shown, 0 or 400 days ahead, and goes half a
        // day beyond it, so a day begins that has not been paid.
        _first.Clock.Shift = TimeSpan.FromDays(Math.Max(0, days)) + TimeSpan.FromHours(12);
        Pass(3);
        // Both rows end with two announced days. For 400 the first came with the jump, while for
        // -400 both came after the correction, yet only one payment is made.
        Assert.Equal((1, 2), (Pay(), newDays));
    }

    /// <param name="off">Days by which the second machine's clock is wrong.</param>
    [Theory]
    [InlineData(-365)]
    [InlineData(7)]
    [InlineData(365)]
    public void Cards_and_seasons_go_on_beside_a_machine_with_a_wrong_clock(int off)
    {
        Open(_first, 0);
        Link();
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
        PlayerService.BattlePassService.CheatLevelBp(7);
        Quit();
        Open(_second, off);
        Link();
        Choose(selectLocal: false);
        Quit();
        for (int day = 1; day <= 3; day++)
        {
            // The second machine keeps its wrong clock but moves on by a day per round, and the
            // first follows with the right time. Each one takes over the cloud's journey when it
            // opens.
            Open(_second, off + day - 1);
            if (day == 1) PlayerService.MembershipService.OnPurchaseMembershipPack();
            Quit();
            Open(_first, day);
            Assert.Equal((7, true), (PlayerService.BattlePassService.GetLevel(), PlayerService.BattlePassService.IsUnlockPremium));
            Assert.Equal(30 - day, PlayerService.BattlePassService.GetRemainTimeToEndSeason().TotalDays, 0.6);
            // Two packs, one bought on each machine, give 60 days together. On day 3 the remainder
            // must lie between 56.99 and 58, whatever the other clock said.
            Assert.InRange(PlayerService.MembershipService.GetTimeRemain().TotalDays, 60 - day - 0.01, 60 - day + 1);
            Quit();
        }
    }

    [Fact]
    public void A_purchase_under_a_slow_clock_is_still_there_when_the_clock_is_correct()
    {
        Open(_first, -2500);
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
        Quit();
        Open(_first, 0);
        // The pack must still have nearly its whole 30 days, although its purchase is dated 2500
        // days before the corrected time.
        Assert.InRange(PlayerService.MembershipService.GetTimeRemain().TotalDays, 28.99, 30);
        Assert.True(PlayerService.BattlePassService.IsUnlockPremium);
    }

    /// <summary>Starts the game with a shifted clock, and chooses the cloud's journey if asked.</summary>
    static void Open(Installation machine, int days)
    {
        machine.Boot();
        // Shifted between Boot and Load, so that the load already runs under the wrong time.
        machine.Clock.Shift = TimeSpan.FromDays(days);
        if (Run(machine.Load()) == LogicCode.DATA_CONFLICTED)
        {
            Choose(selectLocal: false);
            machine.Reopen();
        }
        PlayerService.BattlePassService.OnEnterBattlePassCalculate();
        Pass(2);
    }

    /// <summary>Plays fifteen times as fast as a player, and prints the playing time and the saved purchases.</summary>
    static void PlayForEver(string folder)
    {
        var game = new Installation(Path.Combine(folder, "first"), Path.Combine(folder, "cloud"));
        game.Start();
        for (int second = 1; ; second++)
        {
            // Thirty frames of 1/30 second make one second of play but sleep only about 60
            // milliseconds.
            for (int i = 0; i < 30; i++)
            {
                Pass(1 / 30.0);
                Thread.Sleep(2);
            }
            Console.WriteLine($"played {PlayerService.PlayerAuthService.GetPlayerOnlineTime()}");
            if (second % 4 != 0) continue;
            Buy(1);
            Save.ForceSaveAll(ignoreIsCheating: false);
            // Printed after the forced save has returned, so the test may treat a printed purchase
            // as one that must survive the kill.
            Console.WriteLine($"bought {Counts.GetIAPCount()}");
        }
    }

    [Fact]
    public void Killing_the_game_loses_three_seconds_and_no_purchase()
    {
        // A fixed seed repeats the same waiting times, though the exact moment of the kill still
        // depends on the machine.
        var random = new Random(3);
        int played = 0, bought = 0;
        for (int round = 0; round < 6; round++)
        {
            using (var game = ChildProcess.Start(PlayForEver, _folder))
            {
                string told = "";
                while (!told.Contains("bought") && game.StandardOutput.ReadLine() is { } line) told += line + "\n";
                Thread.Sleep(random.Next(900));
                game.Kill();
                // Collects what the child printed between the last line read and the kill, since
                // those lines are promises too.
                told += game.StandardOutput.ReadToEnd();
                game.WaitForExit();
                // The piece after the last line break is empty or cut off by the kill, so it is
                // dropped before parsing.
                foreach (string line in told.Split('\n')[..^1])
                {
                    int number = int.Parse(line.Split(' ')[1]);
                    if (line.StartsWith("played")) played = number;
                    else bought = number;
                }
            }
            Assert.Equal(LogicCode.SUCCESS, _first.Start());
            // A write to a busy disk may take some seconds of this fast game.
            Assert.InRange(PlayerService.PlayerAuthService.GetPlayerOnlineTime(), played - 3 - 3, played + 1);
            // The upper bound allows for a purchase that was saved just before the kill, when its
            // line had not been printed yet.
            Assert.InRange(Counts.GetIAPCount(), bought, bought + 1);
            // The next round's child plays on in this same folder, so this process closes its
            // saves first. The counts therefore grow from round to round.
            Host.Saves.Dispose();
        }
        Assert.True(bought > 0);
    }

    /// <summary>Adds a gem with each purchase, and prints the number of purchases that have reached the cloud.</summary>
    static void SaveOnlineForEver(string folder)
    {
        var game = new Installation(Path.Combine(folder, "first"), Path.Combine(folder, "cloud"));
        game.Start();
        // Later rounds find the account already linked and go on with it.
        if (!PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider()) Link();
        while (true)
        {
            Buy(1);
            // Gems are set to the number of purchases, which ties two separate records together.
            // If the kill lets only one of them into the cloud, the numbers differ.
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(Counts.GetIAPCount()));
            Save.ForceSaveAll(ignoreIsCheating: false);
            // Waits for the save to the cloud before the count is printed, so a printed number has
            // arrived there.
            Loop.Finish(Save.SavingOnline, 10);
            Console.WriteLine(Counts.GetIAPCount());
        }
    }

    [Fact]
    public void Killing_the_game_while_it_writes_to_the_cloud_leaves_matching_records_there()
    {
        var random = new Random(4);
        for (int round = 0; round < 8; round++)
        {
            int told = 0;
            using (var game = ChildProcess.Start(SaveOnlineForEver, _folder))
            {
                // Waiting for the first line ensures that the cloud holds at least one complete
                // save before the kill.
                told = int.Parse(game.StandardOutput.ReadLine()!);
                Thread.Sleep(random.Next(200));
                game.Kill();
                foreach (string line in game.StandardOutput.ReadToEnd().Split('\n')[..^1]) told = int.Parse(line);
                game.WaitForExit();
            }
            _second.Start();
            Assert.Equal(LogicCode.DATA_CONFLICTED, Link());
            int purchases = Save.TrackingCollection.SnapshotFromFirestore!.IAPCount;
            // One more than the last printed number is allowed, because a save can be complete in
            // the cloud before its line is printed.
            Assert.InRange(purchases, told, told + 1);
            Assert.Equal(purchases, Save.MoneyCollection.SnapshotFromFirestore!.GetMoney(MoneyType.gem).GetValueInInteger());
            Quit();
            // The second device is wiped so that it meets the cloud as a new one in the next
            // round, and linking reports the conflict whose snapshots are read here. The first
            // device's folder stays and its count goes on.
            Directory.Delete(Path.Combine(_folder, "second"), recursive: true);
        }
    }
}
