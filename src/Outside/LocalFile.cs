using System.Text;

namespace Outside;

static class LocalFile
{
    /// <summary>Writes the text aside, flushes it and puts it in place, so that a crash leaves the old file or the new one.</summary>
    /// <param name="aside">Ending of the name until then. Each who may write the file at the same time needs his own.</param>
    public static void Write(string file, string text, string aside)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using (var stream = new FileStream(file + aside, FileMode.Create, FileAccess.Write))
        {
            stream.Write(Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        File.Move(file + aside, file, overwrite: true);
    }
}
