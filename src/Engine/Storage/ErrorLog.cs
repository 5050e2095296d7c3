using System.Text;

namespace Engine;

/// <summary>
/// What a terminal is told also stands in a file, with the time, for whoever sees no terminal. The file holds the newest of all starts.
/// Where it cannot be written, the game goes on without it.
/// </summary>
public sealed class ErrorLog(TextWriter terminal, string file) : TextWriter
{
    public const int Longest = 200_000;   // bytes
    const int MostRemembered = 500;

    static readonly string s_home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly HashSet<string> _told = [];

    public override Encoding Encoding => terminal.Encoding;

    public override void Write(char letter) => terminal.Write(letter);

    public override void WriteLine(string? line)
    {
        terminal.WriteLine(line);
        // What fails in every frame would soon drive out what came before.
        if (_told.Count == MostRemembered) _told.Clear();
        if (string.IsNullOrEmpty(line) || !_told.Add(line)) return;
        // Players show the file to others, who need not know what they are called.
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
