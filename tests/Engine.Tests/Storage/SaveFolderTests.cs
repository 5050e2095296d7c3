/*
 * Checks that SaveFolder keeps named records intact through damage, full disks, blocked paths and
 * sudden stops. A record is stored as a JSON file with a .bak copy beside it, in a temporary
 * folder made for each test. Tests typically save through one SaveFolder, harm the files, and load
 * through a new one, so that the result must come from the disk. FailingDisk limits room, readable
 * files or steps where a real disk cannot be made to fail on demand. Most damage is also checked
 * through the reports that the folders add to a shared list.
 */
using System.Text.Json.Serialization;

namespace Storage;

public sealed class SaveFolderTests : IDisposable
{
    readonly string _path = Directory.CreateTempSubdirectory("saves").FullName;
    readonly List<string> _reports = [];

    /// <summary>
    /// Each call makes a new SaveFolder over the same path and report list, so a load cannot be
    /// answered from what an earlier one holds in memory.
    /// </summary>
    SaveFolder Open() => new(_path, _reports.Add);

    string FileOf(string name) => Path.Combine(_path, name + ".json");

    public void Dispose() => Directory.Delete(_path, recursive: true);

    public enum Metal { Tin, Silver, Gold }

    /// <summary>
    /// System.Text.Json has no built-in way to write a struct like this as a dictionary key, so a
    /// record that contains it tests how such keys are handled.
    /// </summary>
    public readonly record struct Place(int X, int Y);

    /// <summary>
    /// Owner is a field, which System.Text.Json skips by default, and Coins has no setter, so
    /// loading has to fill the list that is already there.
    /// </summary>
    public sealed class Purse
    {
        public string Owner = "";
        public List<float> Coins { get; } = [];
    }

    /// <summary>
    /// Gathers members that are easy to lose: a private field, a private setter, collections
    /// without setters, and keys that are not strings. Words starts with an entry of its own, which
    /// shows whether loading replaces the contents or merely adds to them.
    /// </summary>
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
            // The values sit at the edges of their types. 0.1 + 0.2 needs 17 digits to come back
            // exactly, the date has 9 ticks below its last full second, and infinity has no JSON
            // number. The text key holds characters that may need escaping.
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
            // Added out of numeric order, so that the comparison of lists also shows whether the
            // order of entries is kept.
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
        var saved = Hoard.Full();
        Open().Save("hoard", saved);
        var loaded = Open().Load<Hoard>("hoard")!;

        Assert.Equal((saved.Found, DateTimeKind.Utc), (loaded.Found, loaded.Found.Kind));
        Assert.Equal((saved.Big, saved.Exact, saved.Small), (loaded.Big, loaded.Exact, loaded.Small));
        Assert.Equal(saved.Numbers.ToList(), loaded.Numbers.ToList());
        Assert.Equal(saved.LongNumbers.ToList(), loaded.LongNumbers.ToList());
        Assert.Equal(saved.Places.ToList(), loaded.Places.ToList());
        // -0.0 equals 0.0, so the comparison of the lists above cannot tell whether the sign was
        // lost.
        Assert.True(double.IsNegative(loaded.Places[new Place(1, 2)]));
        Assert.Equal(saved.Words.ToList(), loaded.Words.ToList());
        Assert.Equal([Metal.Gold, Metal.Tin], loaded.Hidden.Keys);
        Assert.Equal("Wick", loaded.Hidden[Metal.Gold].Owner);
        Assert.Equal([0.1f, 3f], loaded.Hidden[Metal.Gold].Coins);
        Assert.Equal(0, loaded.ForThisRun);
        Assert.Empty(_reports);
    }

    /// <summary>
    /// The damage ranges from an empty file and a cut one to valid JSON with a wrong type, a
    /// forbidden null or another record's name. The copy makes good the whole loss, so isHurt stays
    /// false. The second round shows that the copy outlives the first rescue and that files set
    /// aside are numbered upwards. Delete must remove those as well, leaving the folder empty.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"purse\":{\"Owner\":\"ne")]
    [InlineData("{\"purse\":{\"Owner\":12}}")]
    [InlineData("{\"purse\":{\"Owner\":null}}")]
    [InlineData("{\"other\":{}}")]
    [InlineData("{\"purse\":null}")]
    public void A_damaged_file_is_set_aside_and_its_copy_takes_its_place(string damaged)
    {
        Open().Save("purse", new Purse { Owner = "Wick" });
        for (int time = 1; time < 3; time++)
        {
            File.WriteAllText(FileOf("purse"), damaged);
            Assert.Equal("Wick", Open().Load<Purse>("purse", out bool isHurt)!.Owner);
            Assert.False(isHurt);
            Assert.Equal(time, _reports.Count);
            Assert.Equal(damaged, File.ReadAllText(FileOf("purse") + $".damaged-{time}"));
        }

        Open().Delete("purse");
        Assert.Empty(Directory.GetFiles(_path));
        Assert.Null(Open().Load<Purse>("purse"));
    }

    /// <summary>
    /// Some of these changes leave valid JSON behind: flipping the lowest bit of the 2 in 12 gives
    /// 13. The load must therefore notice more than broken syntax, report it once and return the
    /// saved purse.
    /// </summary>
    [Fact]
    public void Every_wrong_bit_and_every_cut_is_noticed()
    {
        Purse[] purses = [new() { Owner = "Wick", Coins = { 0.5f, 12 } }, new() { Owner = "Wilma" }];
        var saves = new SaveFolder(_path, _reports.Add, new FailingDisk(_path));
        foreach (var purse in purses)
            saves.Save(purse.Owner, purse);
        foreach (var purse in purses)
        {
            byte[] content = File.ReadAllBytes(FileOf(purse.Owner));
            // Each byte gets nine rounds: eight flip one of its bits, and the ninth cuts the file
            // off before it. For example, 20 flips bit 2 of byte 2, and 26 keeps only the first
            // two bytes.
            for (int bit = 0; bit < content.Length * 9; bit++)
            {
                byte[] damaged = bit % 9 == 8 ? content[..(bit / 9)] : [.. content];
                if (bit % 9 < 8)
                    damaged[bit / 9] ^= (byte)(1 << bit % 9);
                File.WriteAllBytes(FileOf(purse.Owner), damaged);
                _reports.Clear();
                Assert.Equivalent(purse, new SaveFolder(_path, _reports.Add, new FailingDisk(_path)).Load<Purse>(purse.Owner), strict: true);
                Assert.Single(_reports);
                // Frees the name, so that the file set aside in the next round is numbered 1 again
                // and the folder does not fill up.
                File.Delete(FileOf(purse.Owner) + ".damaged-1");
            }
        }
    }

    [Fact]
    public void One_intact_copy_is_enough_to_restore_the_other()
    {
        string file = FileOf("purse"), copy = file + ".bak";
        Open().Save("purse", new Purse { Owner = "Wick" });
        byte[] whole = File.ReadAllBytes(file);
        foreach (string hurt in new[] { file, copy })
        {
            // A null stands for a file that is missing altogether.
            foreach (string? damage in new[] { "{", null })
            {
                File.Delete(hurt);
                if (damage != null)
                    File.WriteAllText(hurt, damage);
                // The folder is disposed before the files are compared, so the repair has to be on
                // the disk by then. Both files must equal the original bytes.
                using (var saves = Open())
                    Assert.Equal("Wick", saves.Load<Purse>("purse")!.Owner);
                Assert.Equal([whole, whole], new[] { file, copy }.Select(File.ReadAllBytes));
            }
        }
    }

    /// <summary>
    /// A file that cannot be read may still be good, so it is neither set aside nor overwritten,
    /// and its text is the same at the end. Changing the copy to Maren proves that the copy is what
    /// gets loaded. With no copy left, the load throws, because null would mean that there is no
    /// such record.
    /// </summary>
    [Fact]
    public void An_unreadable_file_stays_and_its_copy_is_loaded()
    {
        string file = FileOf("purse");
        SaveFolder OpenBadly(string name) => new(_path, _reports.Add, new FailingDisk(_path) { Unreadable = FileOf(name) });
        Open().Save("purse", new Purse { Owner = "Wick" });
        File.WriteAllText(file, "unseen");
        using (var saves = OpenBadly("purse"))
            Assert.Equal("Wick", saves.Load<Purse>("purse")!.Owner);
        File.WriteAllText(file + ".bak", """{"purse":{"Owner":"Maren"}}""");
        using (var saves = OpenBadly("purse"))
            Assert.Equal("Maren", saves.Load<Purse>("purse")!.Owner);
        File.Delete(file + ".bak");
        using (var saves = OpenBadly("purse"))
            Assert.Throws<IOException>(() => saves.Load<Purse>("purse"));
        Assert.Equal("unseen", File.ReadAllText(file));

        // The game starts even if its settings cannot be read.
        Assert.Null(new Preferences(OpenBadly("preferences")).Get("language"));
    }

    [Fact]
    public void An_unreadable_file_is_not_taken_for_a_removed_one()
    {
        Open().Save("purse", new Purse { Owner = "Wick" });
        File.Delete(FileOf("purse"));
        // File.Exists returns false for a folder, so a check that relied on it would take the
        // record for removed and raise Gone.
        Directory.CreateDirectory(FileOf("purse"));
        using var saves = Open();
        saves.Gone += () => Assert.Fail("No file was removed.");
        Assert.Equal("Wick", saves.Load<Purse>("purse")!.Owner);
        Assert.True(saves.Flush());
    }

    [Fact]
    public async Task Records_that_are_saved_together_are_never_parted_by_another_write()
    {
        var disk = new FailingDisk(_path);
        var saves = new SaveFolder(_path, _reports.Add, disk);
        saves.SaveSoon("price", new Purse { Owner = "0" });
        saves.SaveSoon("ware", new Purse { Owner = "0" });
        saves.Flush();
        Task<bool>? other = null;
        saves.SaveTogether(() =>
        {
            saves.SaveSoon("price", new Purse { Owner = "1" });
            // The flush comes from another thread while only the price has changed. It must wait
            // until SaveTogether is done, or the disk would hold the new price with the old ware.
            // The 50 milliseconds show that it is held back.
            other = Task.Run(saves.FlushTogether);
            Assert.False(other.Wait(50));
            saves.SaveSoon("ware", new Purse { Owner = "1" });
        });
        Assert.True(await other!);
        Assert.Equal(["1", "1"], new[] { "price", "ware" }.Select(name => Open().Load<Purse>(name)!.Owner));
    }

    /// <summary>
    /// The types decide what a null means on loading: Places allows null values and Note may be
    /// null, while the other members may not. Mend then restores a rule that the types cannot
    /// express, a height of at least 1.
    /// </summary>
    public sealed class Shelf : IMendable
    {
        public List<Purse> Purses { get; set; } = [];
        public Dictionary<Metal, Purse> ByMetal { get; set; } = [];
        public Dictionary<Metal, Purse?> Places { get; set; } = [];
        public Purse Best { get; set; } = new() { Owner = "nobody" };
        public string? Note { get; set; }
        public int Height { get; set; } = 1;
        public int Width { get; set; } = 7;
        public List<int> Depths { get; set; } = [];

        public void Mend() => Height = Math.Max(1, Height);
    }

    /// <summary>
    /// No copy exists here, so the load keeps what it can. Null entries of Purses and ByMetal and
    /// the word among the Depths are dropped. A null Owner, Best or Width falls back to the
    /// default, and Mend turns the height 0 into 1.
    /// </summary>
    [Fact]
    public void Without_an_intact_copy_only_the_invalid_parts_are_lost()
    {
        const string damaged = """
            {"Purses":[null,{"Owner":"Wick","Coins":[1]},{"Owner":null,"Coins":null}],"ByMetal":{"Tin":null,"Gold":{"Owner":"Gil"}},
            "Places":{"Tin":null},"Best":null,"Note":null,"Height":0,"Width":null,"Depths":[1,"two",3]}
            """;
        File.WriteAllText(FileOf("shelf"), $$"""{"shelf":{{damaged}}}""");
        // The second round opens the folder anew and finds the mended record, so it is no longer
        // hurt and adds neither a report nor another file set aside.
        foreach (bool isHurtNow in new[] { true, false })
        {
            var shelf = Open().Load<Shelf>("shelf", out bool isHurt)!;
            Assert.Equal(isHurtNow, isHurt);
            Assert.Equal(["Wick", ""], shelf.Purses.Select(purse => purse.Owner));
            Assert.Equal([1], shelf.Purses[0].Coins);
            Assert.Equal([Metal.Gold], shelf.ByMetal.Keys);
            Assert.Null(Assert.Single(shelf.Places).Value);
            Assert.Equal(("nobody", null, 1, 7), (shelf.Best.Owner, shelf.Note, shelf.Height, shelf.Width));
            Assert.Equal([1, 3], shelf.Depths);
        }
        Assert.Single(_reports);
        Assert.Single(Directory.GetFiles(_path, "*.damaged-*"));
    }

    /// <summary>
    /// The refused record stays waiting in its SaveFolder, so a later Flush writes it without
    /// another Save. Until then the old file stays valid, no .new file is left behind, and two
    /// failures in a row give a single report.
    /// </summary>
    [Fact]
    public void A_record_that_a_full_disk_refuses_is_written_once_there_is_room()
    {
        var disk = new FailingDisk(_path);
        var saves = new SaveFolder(_path, _reports.Add, disk);
        Assert.True(saves.Save("purse", new Purse { Owner = "before" }));
        disk.Room = 0;
        Assert.False(saves.Save("purse", new Purse { Owner = "refused" }));
        Assert.False(saves.Flush());
        Assert.NotNull(saves.Failure);
        Assert.Single(_reports);
        Assert.Empty(Directory.GetFiles(_path, "*.new"));
        Assert.Equal("before", Open().Load<Purse>("purse")!.Owner);

        disk.Room = long.MaxValue;
        Assert.True(saves.Flush());
        Assert.Null(saves.Failure);
        Assert.Equal("refused", Open().Load<Purse>("purse")!.Owner);
    }

    [Fact]
    public void Finishing_an_earlier_write_makes_room_for_the_next()
    {
        var disk = new FailingDisk(_path);
        var saves = new SaveFolder(_path, _reports.Add, disk);
        string[] names = ["price", "ware"];
        foreach (string name in names)
            Assert.True(saves.Save(name, new Purse()));
        saves.SaveSoon(names[0], new Purse());
        Assert.True(saves.FlushTogether());
        long used = new DirectoryInfo(_path).EnumerateFiles().Sum(file => file.Length);
        // The limit is what the folder holds now plus one more file the size of the price record.
        // The next save must manage with that.
        disk.Room = used + new FileInfo(FileOf(names[0])).Length;
        Assert.True(saves.Save(names[1], new Purse()));
    }

    /// <summary>
    /// A folder in the place of price.json blocks that one file. Flush still succeeds, and each
    /// later start loads both records.
    /// </summary>
    [Fact]
    public void A_write_that_cannot_be_finished_stops_nothing_and_is_finished_later()
    {
        var saves = Open();
        string inTheWay = Directory.CreateDirectory(FileOf("price")).FullName;
        saves.SaveSoon("price", new Purse { Owner = "one" });
        saves.SaveSoon("ware", new Purse { Owner = "one" });
        Assert.True(saves.Flush());
        for (int start = 0; start < 2; start++)
            Assert.Equal(["one", "one"], Owners(Open()));
        saves = Open();
        saves.Save("gift", new Purse());
        saves.Delete("gift");
        Assert.Null(Open().Load<Purse>("gift"));
        // This ware is newer than the one in the blocked write. Once the way is clear, finishing
        // that write must bring back the price without returning the ware to its older state.
        saves.Save("ware", new Purse { Owner = "two" });
        Directory.Delete(inTheWay);
        Assert.Equal(["one", "two"], Owners(Open()));
        Assert.False(File.Exists(Path.Combine(_path, "unfinished.write")));

        // Even a leftover write may not name a record outside the folder, so this one must change
        // nothing.
        File.WriteAllText(Path.Combine(_path, "unfinished.write"), "{\"../ware\":{}}");
        Assert.Equal(["one", "two"], Owners(Open()));

        static string[] Owners(SaveFolder saves) => [saves.Load<Purse>("price")!.Owner, saves.Load<Purse>("ware")!.Owner];
    }

    /// <summary>
    /// FlushSoon may still be writing when Save is called. If its write landed last, the file would
    /// say soon instead of the current number, and 200 rounds give that many chances.
    /// </summary>
    [Fact]
    public void A_later_write_is_never_overtaken_by_an_earlier_one()
    {
        using var saves = Open();
        var purse = new Purse();
        for (int i = 0; i < 200; i++)
        {
            purse.Owner = "soon";
            saves.SaveSoon("purse", purse);
            saves.FlushSoon();
            purse.Owner = $"now {i}";
            saves.Save("purse", purse);
            Assert.Equal(purse.Owner, Open().Load<Purse>("purse")!.Owner);
        }
    }

    [Fact]
    public void Names_cannot_leave_the_folder() =>
        Assert.All(["../purse", "a/b", "", "a.b"], name => Assert.Throws<ArgumentException>(() => Open().Save(name, new Purse())));

    static readonly string[] s_records = ["price", "ware", "numbers"];

    /// <summary>Writes several records with the same number together, and prints each number once it is saved, until the process is killed.</summary>
    static void WriteForEver(string path)
    {
        var saves = new SaveFolder(path, Console.Error.WriteLine);
        // Starts from the number saved last, so a new process goes on where the killed one
        // stopped. The arrays are long, so that a kill is likely to fall within a write.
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
            using var writer = ChildProcess.Start(WriteForEver, _path);
            // Waiting for the first number makes sure that one complete set is on the disk before
            // the kill.
            int told = int.Parse(writer.StandardOutput.ReadLine()!);
            Thread.Sleep(random.Next(40));
            writer.Kill();
            // The piece after the last line break is empty or a number cut short by the kill, so
            // it is left out.
            foreach (string line in writer.StandardOutput.ReadToEnd().Split('\n')[..^1])
                told = int.Parse(line);
            writer.WaitForExit();

            var saves = Open();
            int[] numbers = [.. s_records.SelectMany(record => saves.Load<int[]>(record)!)];
            Assert.Equal(s_records.Length * 20_000, numbers.Length);
            Assert.All(numbers, number => Assert.Equal(numbers[0], number));
            // A printed number is already saved, so nothing older may be found. The next one may
            // be complete without having been printed, which allows told + 1.
            Assert.InRange(numbers[0], told, told + 1);
            Assert.Empty(_reports);
        }
    }

    /// <summary>
    /// Each round writes until the disk runs out of steps, and then a new SaveFolder has to find
    /// one consistent state. The arrays repeat a single number, so a mix of two moments would show
    /// up as two distinct values.
    /// </summary>
    [Fact]
    public void A_thousand_stops_on_a_disk_that_fills_and_empties_leave_the_records_of_one_moment()
    {
        var random = new Random(11);
        int safe = 0, refused = 0;
        for (int stop = 0; stop < 1000; stop++)
        {
            var disk = new FailingDisk(_path) { Room = random.Next(2) == 0 ? long.MaxValue : random.Next(20_000), StepsLeft = random.Next(60) };
            var saves = new SaveFolder(_path, _reports.Add, disk);
            int number = safe;
            while (disk.StepsLeft > 0)
            {
                number++;
                // Not every record changes each time, and their sizes vary.
                saves.SaveSoon("price", Enumerable.Repeat(number, random.Next(1, 900)).ToArray());
                saves.SaveSoon("ware", Enumerable.Repeat(number, random.Next(1, 900)).ToArray());
                if (random.Next(2) == 0)
                    saves.SaveSoon("numbers", new[] { number });
                // Only a successful flush makes its number the least that must be found. A refused
                // one may still be completed, so any number up to the last one tried is allowed.
                if (saves.Flush())
                    safe = number;
                else
                    refused++;
            }

            // The next start may find the disk as full as it was.
            saves = new SaveFolder(_path, _reports.Add, new FailingDisk(_path) { Room = disk.Room });
            // A record that was never saved counts as 0, as both are until the first write
            // succeeds.
            int[] found = [.. (saves.Load<int[]>("price") ?? [0]).Concat(saves.Load<int[]>("ware") ?? [0]).Distinct()];
            Assert.InRange(Assert.Single(found), safe, number);
            // This record is left out of about half the writes, so it may lag behind the other two
            // but never be ahead of them.
            Assert.InRange((saves.Load<int[]>("numbers") ?? [0])[0], 0, found[0]);
            safe = found[0];
        }
        // Makes sure that the limits really caused refusals, as the test would prove little
        // without them.
        Assert.InRange(refused, 100, int.MaxValue);
        Assert.Empty(Directory.GetFiles(_path, "*.damaged-*"));
    }
}
