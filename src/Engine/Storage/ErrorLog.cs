using System.Text;

namespace Engine;

/// <summary>Writes each line to the terminal and, for players who see no terminal, to a file, which keeps the newest lines of all sessions.</summary>
public sealed class ErrorLog(TextWriter terminal, string file) : TextWriter
{
    public const int Longest = 200_000;   // bytes in the file
    const int MostRemembered = 500;

    static readonly string s_home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly HashSet<string> _logged = [];

    public override Encoding Encoding => terminal.Encoding;

    public override void Write(char letter) => Write($"{letter}");

    public override void Write(string? text)
    {
        try { terminal.Write(text); }
        catch (IOException) { }   // the terminal was closed while the game runs on
    }

    public override void WriteLine(string? line)
    {
        Write(line + NewLine);
        // Repeated lines are left out of the file, or a failure in every frame would push out all others.
        if (_logged.Count == MostRemembered) _logged.Clear();
        if (string.IsNullOrEmpty(line) || !_logged.Add(line)) return;
        // The path of the home folder often contains the player's name, and players show this file to others.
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
