using System.Text.Json.Nodes;
using Boot;
using Views;

namespace Accounts;

/// <summary>Whatever has happened to the save files, the game starts, and what can be had of the player's journey is there.</summary>
public sealed class DamageTests : IDisposable
{
    /// <summary>Tried in each file.</summary>
    const int Places = 40;

    readonly string _saves = Directory.CreateTempSubdirectory("lanternway").FullName;

    public void Dispose() => Directory.Delete(_saves, recursive: true);

    /// <summary>The saves of the game as it was before there were checksums, of a journey with something in every record of that time.</summary>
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

    /// <param name="isInterrupted">The game was killed while it wrote what the player had just bought.</param>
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
            Assert.False(PlayerService.SettingService.IsEnableBmg);
            Assert.Equal(purchases, Singleton.Of<TrackingService>().GetIAPCount());
            Assert.Equal("de", GetSelectedLocale().Code);
            Assert.Empty(room.Errors);
        }
        Assert.Empty(Directory.GetFiles(_saves, "*damaged*"));
    }

    [Fact]
    public void Every_record_outlives_any_damage_to_its_file()
    {
        // All that a patient player has by then, so that the records still to come are among them.
        using (new Room(saves: _saves))
        {
            foreach (var money in Enum.GetValues<MoneyType>()) PlayerService.MoneyService.AddMoney(money, 100_000);
            for (int second = 0; second < 60; second++)
            {
                Room.Run(1);
                PatientPlayer.Act();
            }
        }
        string[] files = Directory.GetFiles(_saves, "*.json");
        var whole = files.ToDictionary(file => file, File.ReadAllBytes);
        var random = new Random(5);
        foreach (string file in files)
        {
            string name = Path.GetFileNameWithoutExtension(file), expected = Load(name);
            foreach (byte[] damaged in Damages(whole[file], random).Concat(files.Where(other => other != file).Select(other => whole[other])))
            {
                File.WriteAllBytes(file, damaged);
                Assert.Equal(expected, Load(name));
                Assert.Equal(whole[file], File.ReadAllBytes(file));
                File.Delete(file + ".damaged-1");
            }
        }

        string Load(string name) => new SaveFolder(_saves, _ => { }, new FailingDisk(_saves)).Load<JsonObject>(name)!.ToJsonString();
    }

    /// <summary>Cut off in some places, a wrong bit in some letters, emptied, and nonsense.</summary>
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
