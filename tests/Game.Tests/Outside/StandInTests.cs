/*
 * Tests the local replacements for outside services: documents, device, sign-in, store and desktop
 * reminders. They keep their state in files, so many tests write with one object and read with a
 * new one on the same folder, which shows that the answer comes from the disk. Others change the
 * files by hand between two calls, to imitate damage, an interrupted write or data of an earlier
 * version. The device's IsOnline switch makes the document calls fail on purpose.
 */
using Outside;

namespace OutsideWorld;

public sealed class StandInTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each case has a folder of its own, and
    /// Dispose deletes it with whatever the case has written.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("outside").FullName;
    readonly LocalFolder _memory;
    readonly LocalDevice _device;

    public StandInTests()
    {
        _memory = new LocalFolder(_folder, _ => { });
        _device = new LocalDevice(_memory);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_document_keeps_the_kind_of_every_value()
    {
        // The values are ones that plain JSON tends to change: 3.0 could come back as an integer,
        // NaN has no JSON number, and the four extra ticks are 400 nanoseconds, finer than a
        // microsecond.
        var fields = new Dictionary<string, object?>
        {
            ["text"] = "é\"\n",
            ["integer"] = long.MinValue,
            ["whole double"] = 3.0,
            ["large double"] = 1e300,
            ["no number"] = double.NaN,
            ["flag"] = true,
            ["time"] = new DateTime(2026, 12, 25, 1, 2, 3, DateTimeKind.Utc).AddTicks(4),
            ["nothing"] = null,
            ["list"] = new List<object?> { 1L, 1.0, "1", new Dictionary<string, object?> { ["b"] = 2L, ["a"] = -0.0 } },
        };
        var cloud = new LocalCloud(_folder, _device);

        Assert.True(await cloud.Set("things", "one", fields));
        var answer = await new LocalCloud(_folder, _device).Get("things", "one");

        Assert.Equal(DocumentState.Found, answer.State);
        Assert.Equal(fields, answer.Fields);
        // Equality of DateTime compares only the ticks, so the kind needs a check of its own.
        Assert.Equal(DateTimeKind.Utc, ((DateTime)answer.Fields["time"]!).Kind);
        // Integers are stored as long. An int is refused with an exception and not converted, and
        // the refused document leaves nothing behind.
        await Assert.ThrowsAsync<ArgumentException>(() => cloud.Set("things", "two", new Dictionary<string, object?> { ["int"] = 3 }));
        Assert.Equal(DocumentState.Absent, (await cloud.Get("things", "two")).State);
    }

    [Fact]
    public async Task A_failed_read_is_not_a_missing_document()
    {
        string folder = Path.Combine(_folder, "cloud");
        var cloud = new LocalCloud(folder, _device);
        await cloud.Set("things", "one", new Dictionary<string, object?> { ["text"] = "here" });

        _device.IsOnline = false;
        // Failed must stay distinct from Absent: a caller that took an unreachable document for a
        // missing one might start a new one over it.
        Assert.Equal(DocumentState.Failed, (await cloud.Get("things", "one")).State);
        Assert.False(await cloud.Set("things", "one", new Dictionary<string, object?>()));
        Assert.False(await cloud.Delete("things", "one"));

        _device.IsOnline = true;
        // Single also proves that one document makes one JSON file. The second copy has the ending
        // .bak and does not match the pattern.
        string file = Assert.Single(Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories)), copy = file + ".bak";
        byte[] sound = File.ReadAllBytes(file);
        // Flips one bit in each round, through the whole file. Bit 10, for example, is bit 2 of
        // byte 1. Many of these changes still leave valid JSON, so parsing alone would not notice
        // them.
        for (int bit = 0; bit < sound.Length * 8; bit++)
        {
            byte[] wrong = [.. sound];
            wrong[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(file, wrong);
            // The previous round left the copy wrong, so it is made sound again before the first
            // read. With only the main file wrong, the copy answers; with both wrong, the state is
            // Damaged.
            File.WriteAllBytes(copy, sound);
            Assert.Equal("here", (await cloud.Get("things", "one")).Fields["text"]);
            File.WriteAllBytes(copy, wrong);
            Assert.Equal(DocumentState.Damaged, (await cloud.Get("things", "one")).State);
        }

        // Only a damaged copy is left, but a person may still be able to repair it.
        File.Delete(file);
        Assert.Equal(DocumentState.Damaged, (await cloud.Get("things", "one")).State);

        // The first versions wrote no checksum.
        File.WriteAllText(file, "{\n  \"text\": \"first\"\n}");
        Assert.Equal("first", (await cloud.Get("things", "one")).Fields["text"]);
    }

    [Fact]
    public async Task Changes_by_several_players_at_once_are_all_kept()
    {
        const int Players = 8, Changes = 5;
        // Each player has a LocalCloud of their own, so a lock inside one object would not be
        // enough. Each change adds one key to what it has read; a write based on old data would
        // drop a key, and fewer than 8 * 5 = 40 would be left.
        await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Run(async () =>
        {
            var cloud = new LocalCloud(_folder, _device);
            for (int i = 0; i < Changes; i++)
                Assert.True(await cloud.Change("things", "one", stored => new Dictionary<string, object?>(stored.Fields) { [$"{player} {i}"] = true }));
        })));
        var all = new LocalCloud(_folder, _device);
        Assert.Equal(Players * Changes, (await all.Get("things", "one")).Fields.Count);
        // Returning null means that nothing is to be changed. The call still succeeds, and the
        // document stays as it was.
        Assert.True(await all.Change("things", "one", _ => null));
        Assert.Equal(Players * Changes, (await all.Get("things", "one")).Fields.Count);

        _device.IsOnline = false;
        Assert.False(await all.Change("things", "one", stored => stored.Fields));
    }

    [Theory]
    [InlineData("../../escape")]
    [InlineData("..")]
    [InlineData("/etc/one")]
    [InlineData("C:\\one")]
    [InlineData("Wick Élan")]
    public async Task No_id_leads_out_of_the_folder(string id)
    {
        // The folder lies three levels deep, so even the relative ids, used as both collection and
        // id, would end inside the temporary folder: a/b/cloud leads to a/escape and from there to
        // escape.
        string folder = Path.Combine(_folder, "a", "b", "cloud");
        var cloud = new LocalCloud(folder, _device);
        Assert.True(await cloud.Set(id, id, new Dictionary<string, object?> { ["id"] = id }));
        Assert.Equal(id, (await cloud.Get(id, id)).Fields["id"]);
        Assert.Equal(DocumentState.Absent, (await cloud.Get(id, id.ToUpperInvariant() + "_")).State);
        Assert.Single(Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories));
        Assert.True(await cloud.Delete(id, id));
        // The pattern here is *, so a backup copy left behind by Delete would be found too.
        Assert.Empty(Directory.GetFiles(folder, "*", SearchOption.AllDirectories));
        Assert.Equal(DocumentState.Absent, (await cloud.Get(id, id)).State);
    }

    /// <summary>
    /// The id is read from a JSON string in installation.json or from plain text in the file
    /// without an ending. Both ways in have to check it.
    /// </summary>
    [Theory]
    [InlineData("installation.json", "\"../../escape\"")]
    [InlineData("installation.json", "\"a/b\"")]
    [InlineData("installation.json", "\"\"")]
    [InlineData("installation", "../../escape")]
    public async Task An_unsafe_installation_id_is_replaced(string file, string id)
    {
        string outside = Path.Combine(_folder, "a", "b", "outside"), cloud = Path.Combine(_folder, "a", "b", "cloud");
        Directory.CreateDirectory(outside);
        File.WriteAllText(Path.Combine(outside, file), id);
        // Lists only the files directly in the temporary folder. The same list at the end shows
        // that neither the device nor the cloud has written there.
        string[] before = Directory.GetFiles(_folder);
        var device = new LocalDevice(new LocalFolder(outside, _ => { }));
        Assert.Matches("^[0-9a-z]{32}$", device.InstallationId);
        // A second device on the same folder gives the same id, so the replacement was stored and
        // is not made anew at each start.
        Assert.Equal(device.InstallationId, new LocalDevice(new LocalFolder(outside, _ => { })).InstallationId);
        Assert.True(await new LocalCloud(cloud, device).Set("things", "one", new Dictionary<string, object?>()));
        Assert.Equal(before, Directory.GetFiles(_folder));
    }

    /// <summary>A device with any installation id, even an unsafe one.</summary>
    sealed record Stranger(string InstallationId) : IDevice
    {
        public string Model => "";
        public string Version => "";
        public bool IsOnline => true;
        public float? Battery => null;
    }

    [Fact]
    public async Task Documents_written_together_are_read_together_even_if_the_write_was_cut_off()
    {
        string folder = Path.Combine(_folder, "cloud");
        // The device id is taken as it stands here, and the search for escape* at the end shows
        // that no file name was led astray by it.
        var cloud = new LocalCloud(folder, new Stranger("../../escape"));
        Dictionary<string, object?> Text(string text) => new() { ["text"] = text };
        Assert.True(await cloud.SetTogether("one", new Dictionary<string, IReadOnlyDictionary<string, object?>?>
        {
            ["a"] = Text("first"), ["b"] = Text("first"), ["c"] = Text("first"),
        }));
        Assert.Equal("first first first", await Texts());

        // A write was cut off: only one of the three documents in the folder `unfinished` has reached its place.
        Assert.True(await cloud.Set("unfinished", "one", new Dictionary<string, object?> { ["a"] = Text("second"), ["b"] = Text("second"), ["c"] = null }));
        Assert.True(await cloud.Set("a", "one", Text("second")));
        // Reading completes the write: b gets its new text and c, which is null in the unfinished
        // document, is deleted, although both still held the first text on disk.
        Assert.Equal("second second nothing", await Texts());
        Assert.Equal("second", (await cloud.Get("b", "one")).Fields["text"]);
        // Only a is named, so b keeps its text. A collection left out of the call is not the same
        // as one given as null.
        Assert.True(await cloud.SetTogether("one", new Dictionary<string, IReadOnlyDictionary<string, object?>?> { ["a"] = Text("third") }));
        Assert.Equal("third second nothing", await Texts());
        // The parent folder's name is the collection. Only a and b remain, so the unfinished
        // document has been removed as well; otherwise it could be applied again over later
        // writes.
        Assert.Equal(["a", "b"], Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Select(file => Path.GetFileName(Path.GetDirectoryName(file))).Order());
        Assert.Empty(Directory.GetFiles(_folder, "escape*", SearchOption.AllDirectories));

        async Task<string> Texts() => string.Join(' ', (await cloud.GetTogether(["a", "b", "c"], "one")).Select(answer => answer.Fields.GetValueOrDefault("text") ?? "nothing"));
    }

    [Fact]
    public async Task A_paid_purchase_stays_until_it_is_finished()
    {
        bool willing = false;
        // The last argument answers whether the player pays. The lambda captures the variable, so
        // changing it later also changes the answer of stores opened afterwards.
        LocalStore Open() => new(_memory, _device, _ => Task.FromResult(willing));
        var pack = new Product("gems", "Gems", "$1");

        Assert.Null(await Open().Buy(pack));
        willing = true;
        Purchase first = (await Open().Buy(pack))!, second = (await Open().Buy(pack))!;
        // Two purchases of the same product are kept apart and in order, and finishing one must
        // leave the other.
        Assert.Equal([first, second], Open().Unfinished);
        Open().Finish(first);
        Assert.Equal([second], Open().Unfinished);
    }

    [Fact]
    public async Task A_damaged_file_loses_neither_the_guest_nor_a_paid_purchase()
    {
        var cloud = new LocalCloud(_folder, _device);
        LocalSignIn SignIn() => new(_memory, cloud, _device, _ => null);
        LocalStore Store() => new(_memory, _device, _ => Task.FromResult(true));
        var guest = (await SignIn().SignInAsGuest()).User!;
        var paid = (await Store().Buy(new Product("gems", "Gems", "$1")))!;
        string[] files = Directory.GetFiles(_folder, "*.json");
        Assert.Equal(3, files.Length);
        foreach (string file in files)
        {
            byte[] sound = File.ReadAllBytes(file);
            for (int i = 0; i < sound.Length; i++)
            {
                // Even positions cut the file off after i bytes, beginning with an empty file. Odd
                // positions keep the length and flip one bit of byte i, where i / 2 % 8 moves
                // through the eight bits: byte 1 loses bit 0, byte 3 bit 1, and byte 17 bit 0
                // again.
                byte[] damaged = i % 2 == 0 ? sound[..i] : [.. sound];
                if (i % 2 != 0) damaged[i] ^= (byte)(1 << i / 2 % 8);
                File.WriteAllBytes(file, damaged);
                // Guest and purchase are both checked whichever file is damaged, each through a
                // newly made object.
                Assert.Equal((guest.Id, paid), (SignIn().User?.Id, Store().Unfinished.SingleOrDefault()));
                Assert.Equal(_device.InstallationId, new LocalDevice(_memory).InstallationId);
            }
        }

        // If the copies are damaged too, the player starts as a new guest.
        foreach (string file in Directory.GetFiles(_folder)) File.WriteAllText(file, "null");
        Assert.Null(SignIn().User);
        Assert.NotEqual(guest.Id, (await SignIn().SignInAsGuest()).User!.Id);
    }

    /// <summary>
    /// Both texts are valid JSON with a null where an entry belongs, so the failure lies in the
    /// content and not in the syntax.
    /// </summary>
    [Theory]
    [InlineData("user.json", """{"Id":"5","Name":"","Email":"","Accounts":[null]}""")]
    [InlineData("purchases.json", "[null]")]
    public void A_file_that_no_game_has_written_is_set_aside(string file, string text)
    {
        File.WriteAllText(Path.Combine(_folder, file), text);
        Assert.Null(new LocalSignIn(_memory, new LocalCloud(_folder, _device), _device, _ => null).User);
        Assert.Empty(new LocalStore(_memory, _device, _ => Task.FromResult(true)).Unfinished);
        // The rejected file is kept word for word under a new name, so its content is not lost
        // when the game starts afresh.
        Assert.Equal(text, File.ReadAllText(Path.Combine(_folder, file + ".damaged")));
    }

    [Fact]
    public void A_guest_of_an_earlier_version_comes_back()
    {
        File.WriteAllText(Path.Combine(_folder, "user.json"), """{"Id":"5","Name":"","Email":"","Accounts":[],"IsGuest":true}""");
        Assert.Equal("5", new LocalSignIn(_memory, new LocalCloud(_folder, _device), _device, _ => null).User!.Id);
    }

    [Fact]
    public async Task A_reminder_reaches_the_desktop_word_for_word()
    {
        // The test needs a shell script and Unix file modes.
        if (OperatingSystem.IsWindows()) return;
        string said = Path.Combine(_folder, "said"), tool = Path.Combine(_folder, "notify-send");
        File.WriteAllText(tool, $"#!/bin/sh\nprintf '%s\\n' \"$@\" > '{said}.new' && mv '{said}.new' '{said}'\n");
        File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        // The argument is a search path with parts divided by colons. The first folder does not
        // exist, so the search has to go on to the second.
        var desktop = new DesktopNotifications($"/nowhere:{_folder}");
        Assert.True(desktop.CanShow);
        desktop.Schedule(1, "never", "", TimeSpan.FromSeconds(0.2));
        desktop.Cancel(1);
        // Scheduling an id again replaces the reminder that waits under it, so this text must not
        // appear, and neither may the cancelled one.
        desktop.Schedule(2, "never", "", TimeSpan.FromDays(7));
        // Quotes, $( ) and leading dashes have to arrive as plain text. No shell may interpret
        // them, and the -- before them keeps the tool from reading the title as an option.
        desktop.Schedule(2, "--help \"$(id)\"", "'; rm *", TimeSpan.Zero);
        // Waits for the other process for at most 200 * 50 milliseconds, or ten seconds.
        for (int tries = 0; tries < 200 && !File.Exists(said); tries++) await Task.Delay(50);
        Assert.Equal(["--app-name=Lanternway", "--", "--help \"$(id)\"", "'; rm *"], File.ReadAllLines(said));

        var bare = new DesktopNotifications(null);
        Assert.False(bare.CanShow);
        // Without a tool, scheduling does nothing and must not throw, so callers need not ask
        // CanShow first.
        bare.Schedule(1, "", "", TimeSpan.Zero);
    }
}
