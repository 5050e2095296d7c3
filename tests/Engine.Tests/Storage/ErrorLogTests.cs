/*
 * Checks that ErrorLog writes to a terminal and to a file, and that either one still gets its
 * lines when the other fails. The log's path lies in a subfolder that does not exist at first, so
 * the log has to create it.
 */
namespace Storage;

public sealed class ErrorLogTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("log").FullName;
    readonly StringWriter _terminal = new();

    string Name => Path.Combine(_folder, "player", "log.txt");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Two messages alternate, so remembering just the latest line would not be enough to keep
    /// repeats out of the file. The terminal gets all 2 × 3 repeats, while the file gets each
    /// message once per ErrorLog object.
    /// </summary>
    [Fact]
    public void Each_start_adds_its_errors_once_and_without_the_players_name()
    {
        string place = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "save.json");
        for (int start = 0; start < 2; start++)
        {
            var log = new ErrorLog(_terminal, Name);
            for (int frame = 0; frame < 3; frame++)
            {
                log.WriteLine($"{place} is damaged");
                log.WriteLine("And so is what needs it");
            }
        }
        string[] lines = File.ReadAllLines(Name);
        string[] told = ["~/save.json is damaged", "And so is what needs it"];
        // A line in the file starts with a time of 19 characters and a space, so its text begins
        // at index 20.
        Assert.Equal([.. told, .. told], lines.Select(line => line[20..]));
        Assert.All(lines, line => Assert.True(DateTime.TryParse(line[..19], out _)));
        Assert.Equal(6, _terminal.ToString().Split($"{place} is damaged").Length - 1);
    }

    [Fact]
    public void The_older_half_of_a_long_log_is_removed()
    {
        var log = new ErrorLog(_terminal, Name);
        // The number makes each line different, so none is left out as a repeat. Together they
        // come to roughly 390,000 characters.
        for (int i = 0; i < 5000; i++) log.WriteLine($"Something went wrong in a place that has a long name, {i}");
        string kept = File.ReadAllText(Name);
        Assert.InRange(kept.Length, ErrorLog.Longest / 2, ErrorLog.Longest);
        Assert.EndsWith(", 4999\n", kept);
    }

    [Fact]
    public void Without_a_writable_folder_the_terminal_still_gets_its_lines()
    {
        // A file where the folder should be makes it impossible to create the folder.
        File.WriteAllText(Path.Combine(_folder, "player"), "");
        new ErrorLog(_terminal, Name).WriteLine("Told all the same");
        Assert.StartsWith("Told all the same", _terminal.ToString());
    }

    /// <summary>
    /// Both string overloads end in the one for a character, so they all fail with the same
    /// IOException.
    /// </summary>
    sealed class ClosedTerminal : StringWriter
    {
        public override void Write(char letter) => throw new IOException("Input/output error");
        public override void Write(string? text) => Write('x');
        public override void WriteLine(string? line) => Write('x');
    }

    [Fact]
    public void Without_a_terminal_the_file_still_gets_its_lines()
    {
        new ErrorLog(new ClosedTerminal(), Name).WriteLine("Told all the same");
        Assert.EndsWith(" Told all the same\n", File.ReadAllText(Name));
    }
}
