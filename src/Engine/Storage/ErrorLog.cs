using System.Text;

namespace Engine;

/// <summary>
/// Writes each line to the terminal and, with the time, to a file for players who see no terminal. The file keeps the newest lines of all sessions.
/// If it cannot be written, the game goes on without it.
/// </summary>
public sealed class ErrorLog(TextWriter terminal, string file) : TextWriter
{
    public const int Longest = 200_000;   // bytes in the file
    const int MostRemembered = 500;

    static readonly string s_home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly HashSet<string> _logged = [];

    public override Encoding Encoding => terminal.Encoding;

    public override void Write(char letter) => terminal.Write(letter);

    public override void WriteLine(string? line)
    {
        terminal.WriteLine(line);
        // Repeated lines are left out of the file, or a failure in every frame would soon push out all earlier lines.
        if (_logged.Count == MostRemembered) _logged.Clear();
        if (string.IsNullOrEmpty(line) || !_logged.Add(line)) return;
        // Players show the file to others, who need not learn the player's name from the path of the home folder.
        if (s_home.Length > 1) line = line.Replace(s_home, "~");
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.AppendAllText(file, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}\n");
            if (new FileInfo(file).Length > Longest) File.WriteAllBytes(file, File.ReadAllBytes(file)[^(Longest / 2)..]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
