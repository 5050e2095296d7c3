using System.Text.Json.Nodes;
using Boot;
using Views;

namespace Accounts;

/// <summary>Whatever has happened to the save files, the game starts with all that can be rescued of the player's journey.</summary>
public sealed class DamageTests : IDisposable
{
    /// <summary>Approximate number of places that are damaged in each file.</summary>
    const int Places = 40;

    readonly string _saves = Directory.CreateTempSubdirectory("lanternway").FullName;

    public void Dispose() => Directory.Delete(_saves, recursive: true);

    /// <summary>Copies the save files of a version without checksums, with content in every record.</summary>
    void TakeFirstSaves(bool isInterrupted = false)
    {
        string first = Path.Combine(AppContext.BaseDirectory, "Accounts", "FirstSaves");
        foreach (string file in Directory.GetFiles(first, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(_saves, Path.GetRelativePath(first, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if (isInterrupted || !file.EndsWith(".write")) File.Copy(file, copy, overwrite: true);
        }
    }

    /// <param name="isInterrupted">Whether the game was killed while it wrote a purchase.</param>
    [Theory]
    [InlineData(false, 12800, 44, 8, 3)]
    [InlineData(true, 25645, 82, 12, 6)]
    public void The_first_saves_can_still_be_read(bool isInterrupted, int gems, int heroLevel, int skillLevel, int purchases)
    {
        TakeFirstSaves(isInterrupted);
        for (int start = 0; start < 2; start++)
        {
            using var room = new Room(saves: _saves);
            Assert.Equal("Wickwärts", PlayerService.PlayerAuthService.GetPlayerName());
            Assert.Equal(gems, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
            Assert.Equal((103, heroLevel), (PlayerService.HeroService.GetHeroUsing(), PlayerService.HeroService.GetHeroLevel(103)));
            Assert.Equal([101, 103, 107, 109], PlayerService.HeroService.GetAllHeroesOwned());
            Assert.Equal(skillLevel, PlayerService.SkillService.GetSkillLevel(104));
            Assert.Equal(315, PlayerService.PlayerStatsService.GetStatLevel(Player.StatType.attack));
            Assert.Equal(10401, PlayerService.CampaignService.GetMaxStage());
            // That version had no quests. They begin at the player's stage, and lock nothing that was in use.
            Assert.InRange(PlayerService.QuestService.GetCurrentMainQuestId(), 15, 18);
            Assert.True(PlayerService.SkillService.Skills.Places.IsOpen(1));
            Assert.False(PlayerService.SettingService.IsEnableBmg);
            Assert.Equal(purchases, Singleton.Of<TrackingService>().GetIAPCount());
            Assert.Equal("de", GetSelectedLocale().Code);
            Assert.Equal("54d43c6e50da4f63811ec21335c0a04e", Boot.Host.Outside.Device.InstallationId);
            Assert.Empty(room.Errors);
        }
        Assert.Empty(Directory.GetFiles(_saves, "*damaged*"));
        // From now on the files have checksums and copies.
        Assert.All(Directory.GetFiles(_saves, "*.json"), file =>
        {
            Assert.Contains("checksum", File.ReadAllText(file));
            Assert.Equal(File.ReadAllBytes(file), File.ReadAllBytes(file + ".bak"));
        });
    }

    [Fact]
    public void Every_record_survives_any_damage_to_its_file()
    {
        var whole = Play().ToDictionary(file => file, File.ReadAllBytes);
        var random = new Random(5);
        foreach (string file in whole.Keys)
        {
            string name = Path.GetFileNameWithoutExtension(file), expected = Load(name);
            foreach (byte[] damaged in Damages(whole[file], random).Concat(whole.Where(other => other.Key != file).Select(other => other.Value)))
            {
                File.WriteAllBytes(file, damaged);
                Assert.Equal(expected, Load(name));
                Assert.Equal(whole[file], File.ReadAllBytes(file));
                File.Delete(file + ".damaged-1");
            }
        }

        string Load(string name) => new SaveFolder(_saves, _ => { }, new FailingDisk(_saves)).Load<JsonObject>(name)!.ToJsonString();
    }

    [Fact]
    public void A_journey_goes_on_whole_if_both_newest_copies_of_every_record_are_damaged()
    {
        string[] files = Play();
        // On the next day, the daily copies are renewed.
        foreach (string file in files) File.SetLastWriteTimeUtc(file + ".daily", DateTime.UtcNow.AddDays(-1));
        string[] whole = LoadAll();
        foreach (string file in files)
            foreach (string copy in new[] { file, file + ".bak" }) File.WriteAllText(copy, "");
        Assert.Equal(whole, LoadAll());

        string[] LoadAll()
        {
            using var saves = new SaveFolder(_saves, _ => { });
            return [.. files.Select(file => saves.Load<JsonObject>(Path.GetFileNameWithoutExtension(file))!.ToJsonString())];
        }
    }

    [Fact]
    public void Lost_records_are_shown_once_and_by_name()
    {
        TakeFirstSaves();
        // One copy of the skills is left. The record of purchases has no title, so its loss is not shown.
        foreach (string file in new[] { "player_heroes.json", "player_heroes.json.bak", "player_skills.json", "player_tracking.json", "player_tracking.json.bak" })
        {
            if (file == "player_skills.json") File.Copy(Path.Combine(_saves, file), Path.Combine(_saves, file + ".bak"));
            File.WriteAllText(Path.Combine(_saves, file), "");
        }
        using (var room = new Room(saves: _saves))
        {
            Room.Run(1);
            string[] told = [.. Room.Modals.Current!.Object.GetAllInChildren<Label>().Select(label => label.Text)];
            Assert.Contains(GetLocalizedString("losses", GetLocalizedString("tab_hero")), told);
            room.Tap(Room.Named(Room.Modals.Current, "yes"));
            Room.Run(1);
            Assert.Null(Room.Modals.Current);
        }
        using var next = new Room(saves: _saves);
        Room.Run(1);
        Assert.Null(Room.Modals.Current);
    }

    /// <param name="taken">Files that are removed during the game; all if empty.</param>
    [Theory]
    [InlineData("")]
    [InlineData("player_moneys*")]
    public void Save_files_that_are_removed_during_play_are_written_again(string taken)
    {
        string[] before;
        string installation;
        // The first run creates most records, and the second one reads them.
        using (new Room(saves: _saves)) Play(4);
        using (new Room(saves: _saves))
        {
            installation = Host.Outside.Device.InstallationId;
            PlayerService.MoneyService.AddMoney(MoneyType.gem, 7);
            Play(4);
            before = Names();
            if (taken == "") Directory.Delete(_saves, recursive: true);
            else foreach (string file in Directory.GetFiles(_saves, taken)) File.Delete(file);
            Play(4);
            Assert.Equal(before, Names());
            Assert.Contains(Room.Modals.Current!.Object.GetAllInChildren<Label>(), label => label.Text.Contains(_saves));
        }
        using var next = new Room(saves: _saves);
        Assert.Equal((7, installation), (PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger(), Host.Outside.Device.InstallationId));
        Assert.Empty(next.Errors);

        string[] Names() => [.. Directory.GetFiles(_saves, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];

        static void Play(int seconds)
        {
            for (int second = 0; second < seconds; second++)
            {
                Room.Run(1);
                Host.Saves.Flush();
            }
        }
    }

    [Fact]
    public void A_notice_says_what_to_do_while_nothing_can_be_saved()
    {
        string saves = Directory.CreateDirectory(Path.Combine(_saves, new string('a', 99))).FullName;
        using var room = new Room(saves: saves);
        var line = Boot.Application.Canvas.Object.GetAllInChildren<SaveNotice>().Single().Object.GetAllInChildren<Label>().Single();
        Room.Run(1);
        Assert.Equal("", line.Text);
        // A running write must end first.
        Host.Saves.Flush();
        string inTheWay = Directory.CreateDirectory(Path.Combine(saves, "unfinished.write")).FullName;
        Save();
        Assert.EndsWith("aaaaa", line.Text);
        Assert.InRange(line.FullWidth, 1, line.Rect.Width);
        Directory.Delete(inTheWay);
        Save();
        Assert.Equal("", line.Text);

        static void Save()
        {
            Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false);
            Room.Run(0.1);
        }
    }

    /// <summary>
    /// Plays a journey in which everything is open and affordable, so that records of late features have content. Returns its files.
    /// </summary>
    string[] Play()
    {
        using (new Room(saves: _saves))
        {
            Gates.OpenAll();
            foreach (var money in Enum.GetValues<MoneyType>()) PlayerService.MoneyService.AddMoney(money, 100_000);
            foreach (int skill in new[] { 101, 104 }) PlayerService.SkillService.OnEarnSkill(skill, 20);
            for (int second = 0; second < 20; second++)
            {
                Room.Run(1);
                PatientPlayer.Act();
            }
            RichPlayer.GetAll();
            // Leaves a run through the forge unfinished.
            PlayerService.MoneyService.AddMoney(MoneyType.dungeon_ring_key, 1);
            PlayerService.DungeonService.OnEnterRingDungeon(heroPoint: 0, isSweep: true);
            PlayerService.DungeonService.OnSelectRingDungeonCard(PlayerService.DungeonService.RingRun!.RingDungeonCards[0]);
        }
        // The files that the game writes have no faults.
        using (var next = new Room(saves: _saves)) Assert.Empty(next.Errors);
        return Directory.GetFiles(_saves, "*.json");
    }

    /// <summary>
    /// Replaces each value of each record by nonsense, in all copies. A start takes long, so it tries one value of every record at once.
    /// </summary>
    [Theory]
    [InlineData("null")]
    [InlineData("0")]
    [InlineData("-1")]
    [InlineData("2147483647")]
    [InlineData("-9000000000000000000")]
    [InlineData("\"Infinity\"")]
    public void Records_with_nonsense_in_them_let_the_game_start(string nonsense)
    {
        var whole = Play().ToDictionary(file => file, File.ReadAllText);
        var places = new List<string>();
        for (int value = 0; value == 0 || places.Count > 0; value++)
        {
            places.Clear();
            foreach (var (file, content) in whole)
            {
                var json = JsonNode.Parse(content)!.AsObject();
                json.Remove("checksum");
                var values = Values(json).GroupBy(each => each.Place).ElementAtOrDefault(value)?.ToArray() ?? [];
                places.AddRange(values.Select(each => each.Place).Take(1));
                foreach (var (_, set) in values) set(JsonNode.Parse(nonsense));
                foreach (string copy in new[] { file, file + ".bak", file + ".daily" }) File.WriteAllText(copy, json.ToJsonString());
            }
            using var room = new Room(saves: _saves);
            Room.Run(1);
            room.Errors.RemoveAll(error => error.Contains(" is damaged: "));
            Assert.True(UIService.IsInMainMenu && room.Errors.Count == 0, $"{string.Join(", ", places)}: {string.Join('\n', room.Errors)}");
            Assert.All(Enum.GetValues<MoneyType>(), type => Assert.InRange(PlayerService.MoneyService.GetMoney(type).GetValueInDouble(), 0, 1e100));
        }
    }

    /// <summary>Returns all values in a record with their places. The entries of a map or list share one place.</summary>
    static IEnumerable<(string Place, Action<JsonNode?> Set)> Values(JsonNode? json, string place = "") => json switch
    {
        JsonObject map => map.ToArray().SelectMany(entry =>
        {
            string inner = place.Count(letter => letter == '.') == 2 ? $"{place}.*" : $"{place}.{entry.Key}";
            return Values(entry.Value, inner).Prepend((inner, value => map[entry.Key] = value));
        }),
        JsonArray list => list.ToArray().SelectMany((item, i) => Values(item, $"{place}[]").Prepend(($"{place}[]", value => list[i] = value))),
        _ => [],
    };

    /// <summary>Returns damaged versions of a file: cut off, with a wrong bit, with zeros only, and with random bytes.</summary>
    static IEnumerable<byte[]> Damages(byte[] whole, Random random)
    {
        for (int i = random.Next(Places); i < whole.Length; i += 1 + random.Next(whole.Length * 2 / Places))
        {
            yield return whole[..i];
            byte[] wrong = [.. whole];
            wrong[i] ^= (byte)(1 << random.Next(8));
            yield return wrong;
        }
        byte[] nonsense = new byte[whole.Length];
        yield return nonsense;
        random.NextBytes(nonsense);
        yield return nonsense;
    }
}
