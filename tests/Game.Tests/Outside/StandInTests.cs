using Outside;

namespace OutsideWorld;

public sealed class StandInTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("outside").FullName;
    readonly LocalDevice _device;

    public StandInTests() => _device = new LocalDevice(_folder);

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_document_keeps_the_kind_of_every_value()
    {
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
        DocumentAnswer answer = await new LocalCloud(_folder, _device).Get("things", "one");

        Assert.Equal(DocumentState.Found, answer.State);
        Assert.Equal(fields, answer.Fields);
        Assert.Equal(DateTimeKind.Utc, ((DateTime)answer.Fields["time"]!).Kind);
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
        Assert.Equal(DocumentState.Failed, (await cloud.Get("things", "one")).State);
        Assert.False(await cloud.Set("things", "one", new Dictionary<string, object?>()));
        Assert.False(await cloud.Delete("things", "one"));

        _device.IsOnline = true;
        string file = Assert.Single(Directory.GetFiles(folder, "*", SearchOption.AllDirectories));
        File.WriteAllText(file, File.ReadAllText(file)[..^3]);
        Assert.Equal(DocumentState.Failed, (await cloud.Get("things", "one")).State);
    }

    [Theory]
    [InlineData("../../escape")]
    [InlineData("..")]
    [InlineData("/etc/one")]
    [InlineData("C:\\one")]
    [InlineData("Wick Élan")]
    public async Task No_id_leaves_the_folder(string id)
    {
        string folder = Path.Combine(_folder, "a", "b", "cloud");
        var cloud = new LocalCloud(folder, _device);
        Assert.True(await cloud.Set(id, id, new Dictionary<string, object?> { ["id"] = id }));
        Assert.Equal(id, (await cloud.Get(id, id)).Fields["id"]);
        Assert.Equal(DocumentState.Absent, (await cloud.Get(id, id.ToUpperInvariant() + "_")).State);
        Assert.Single(Directory.GetFiles(folder, "*", SearchOption.AllDirectories));
        Assert.True(await cloud.Delete(id, id));
        Assert.Equal(DocumentState.Absent, (await cloud.Get(id, id)).State);
    }

    [Fact]
    public async Task A_paid_purchase_stays_until_it_is_finished()
    {
        bool willing = false;
        LocalStore Open() => new(_folder, _device, _ => Task.FromResult(willing));
        var pack = new Product("gems", "Gems", "$1");

        Assert.Null(await Open().Buy(pack));
        willing = true;
        Purchase first = (await Open().Buy(pack))!, second = (await Open().Buy(pack))!;
        Assert.Equal([first, second], Open().Unfinished);
        Open().Finish(first);
        Assert.Equal([second], Open().Unfinished);
    }
}
