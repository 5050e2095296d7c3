using System.Diagnostics;
using System.Text.Json.Serialization;

namespace Storage;

public sealed class SaveFolderTests : IDisposable
{
    readonly string _path = Directory.CreateTempSubdirectory("saves").FullName;
    readonly List<string> _reports = [];

    SaveFolder Open() => new(_path, _reports.Add);

    string FileOf(string name) => Path.Combine(_path, name + ".json");

    public void Dispose() => Directory.Delete(_path, recursive: true);

    public enum Metal { Tin, Silver, Gold }

    public readonly record struct Place(int X, int Y);

    public sealed class Purse
    {
        public string Owner = "";
        public List<float> Coins { get; } = [];
    }

    public sealed class Hoard
    {
        [JsonInclude] Dictionary<Metal, Purse> _hidden = [];

        public DateTime Found { get; private set; }
        public long Big { get; set; }
        public double Exact { get; set; }
        public float Small { get; set; }
        public Dictionary<int, string> Numbers { get; } = [];
        public Dictionary<long, bool> LongNumbers { get; set; } = [];
        public Dictionary<Place, double> Places { get; set; } = [];
        public Dictionary<string, Metal> Words { get; set; } = new() { ["only in a new one"] = Metal.Tin };
        public int Computed => Numbers.Count;
        [JsonIgnore] public int ForThisRun { get; set; }

        public Dictionary<Metal, Purse> Hidden => _hidden;

        public static Hoard Full()
        {
            var hoard = new Hoard
            {
                Found = new DateTime(2026, 12, 25, 3, 14, 15, DateTimeKind.Utc).AddTicks(9),
                Big = long.MaxValue,
                Exact = 0.1 + 0.2,
                Small = 1.00000019e-9f,
                LongNumbers = new() { [long.MinValue] = true, [7] = false },
                Places = new() { [new Place(2, 1)] = double.PositiveInfinity, [new Place(1, 2)] = -0.0 },
                Words = new() { ["z\"<é"] = Metal.Gold, ["a"] = Metal.Silver },
                ForThisRun = 5,
            };
            hoard.Numbers.Add(30, "last");
            hoard.Numbers.Add(-2, "first");
            hoard._hidden.Add(Metal.Gold, new Purse { Owner = "Wick", Coins = { 0.1f, 3 } });
            hoard._hidden.Add(Metal.Tin, new Purse());
            return hoard;
        }
    }

    [Fact]
    public void A_record_comes_back_exactly()
    {
        Hoard saved = Hoard.Full();
        Open().Save("hoard", saved);
        Hoard loaded = Open().Load<Hoard>("hoard")!;

        Assert.Equal((saved.Found, DateTimeKind.Utc), (loaded.Found, loaded.Found.Kind));
        Assert.Equal((saved.Big, saved.Exact, saved.Small), (loaded.Big, loaded.Exact, loaded.Small));
        Assert.Equal(saved.Numbers.ToList(), loaded.Numbers.ToList());
        Assert.Equal(saved.LongNumbers.ToList(), loaded.LongNumbers.ToList());
        Assert.Equal(saved.Places.ToList(), loaded.Places.ToList());
        Assert.True(double.IsNegative(loaded.Places[new Place(1, 2)]));
        Assert.Equal(saved.Words.ToList(), loaded.Words.ToList());
        Assert.Equal([Metal.Gold, Metal.Tin], loaded.Hidden.Keys);
        Assert.Equal("Wick", loaded.Hidden[Metal.Gold].Owner);
        Assert.Equal([0.1f, 3f], loaded.Hidden[Metal.Gold].Coins);
        Assert.Equal(0, loaded.ForThisRun);
        Assert.Empty(_reports);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"purse\":{\"Owner\":\"ne")]
    [InlineData("{\"purse\":{\"Owner\":12}}")]
    [InlineData("{\"other\":{}}")]
    [InlineData("{\"purse\":null}")]
    public void A_damaged_file_is_set_aside_and_the_last_good_copy_comes_back(string damaged)
    {
        SaveFolder saves = Open();
        saves.Save("purse", new Purse { Owner = "old" });
        saves.Save("purse", new Purse { Owner = "new" });
        File.WriteAllText(FileOf("purse"), damaged);

        Assert.Equal("old", Open().Load<Purse>("purse")!.Owner);
        Assert.Contains("damaged", Assert.Single(_reports));

        // The good copy outlives the next write, and the damaged file stays for a person to look at.
        Open().Save("purse", new Purse { Owner = "next" });
        File.WriteAllText(FileOf("purse"), damaged);
        Assert.Equal("old", Open().Load<Purse>("purse")!.Owner);
        string[] aside = Directory.GetFiles(_path, "purse.json.damaged-*");
        Assert.Equal(2, aside.Length);
        Assert.All(aside, file => Assert.Equal(damaged, File.ReadAllText(file)));

        Open().Delete("purse");
        Assert.Empty(Directory.GetFiles(_path));
        Assert.Null(Open().Load<Purse>("purse"));
    }

    [Fact]
    public async Task A_full_disk_is_told_and_loses_nothing()
    {
        if (!File.Exists("/dev/full"))
            return;
        SaveFolder saves = Open();
        saves.Save("purse", new Purse { Owner = "safe" });
        File.CreateSymbolicLink(FileOf("purse") + ".new", "/dev/full");

        Assert.Throws<IOException>(() => saves.Save("purse", new Purse { Owner = "lost" }));
        Task soon = saves.SaveSoon("purse", new Purse { Owner = "lost" });
        saves.FlushSoon();
        await Assert.ThrowsAsync<IOException>(() => soon);
        Assert.Equal("safe", Open().Load<Purse>("purse")!.Owner);
    }

    [Fact]
    public async Task A_later_write_is_never_overtaken_by_an_earlier_one()
    {
        SaveFolder saves = Open();
        var purse = new Purse();
        for (int i = 0; i < 200; i++)
        {
            purse.Owner = "soon";
            Task earlier = saves.SaveSoon("purse", purse);
            saves.FlushSoon();
            purse.Owner = $"now {i}";
            saves.Save("purse", purse);
            await earlier;
            Assert.Equal(purse.Owner, saves.Load<Purse>("purse")!.Owner);
        }
    }

    [Fact]
    public void Names_cannot_leave_the_folder() =>
        Assert.All(["../purse", "a/b", "", "a.b"], name => Assert.Throws<ArgumentException>(() => Open().Save(name, new Purse())));

    static readonly string[] s_records = ["price", "ware", "numbers"];

    /// <summary>Writes records of the same number together, telling each number once it is saved, until somebody ends the process.</summary>
    static void WriteForEver(string path)
    {
        var saves = new SaveFolder(path, Console.Error.WriteLine);
        for (int number = saves.Load<int[]>("numbers")?[0] ?? 0; ; number++)
        {
            foreach (string record in s_records)
                saves.SaveSoon(record, Enumerable.Repeat(number, 20_000).ToArray());
            saves.Flush();
            Console.WriteLine(number);
        }
    }

    [Fact]
    public void Killing_the_writer_at_any_moment_leaves_the_records_of_one_moment()
    {
        var random = new Random(7);
        for (int round = 0; round < 25; round++)
        {
            using Process writer = ChildProcess.Start(WriteForEver, _path);
            int told = int.Parse(writer.StandardOutput.ReadLine()!);
            Thread.Sleep(random.Next(40));
            writer.Kill();
            foreach (string line in writer.StandardOutput.ReadToEnd().Split('\n')[..^1])
                told = int.Parse(line);
            writer.WaitForExit();

            SaveFolder saves = Open();
            int[] numbers = [.. s_records.SelectMany(record => saves.Load<int[]>(record)!)];
            Assert.Equal(s_records.Length * 20_000, numbers.Length);
            Assert.All(numbers, number => Assert.Equal(numbers[0], number));
            Assert.InRange(numbers[0], told, told + 1);
            Assert.Empty(_reports);
        }
    }
}
