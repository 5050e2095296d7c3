namespace Outside;

/// <summary>Files of the local stand-ins.</summary>
static class LocalFile
{
    /// <summary>Writes the text aside, flushes it and puts it in place, so that a crash leaves the old file or the new one.</summary>
    public static void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string aside = file + ".new";
        using (var stream = new FileStream(aside, FileMode.Create, FileAccess.Write))
        {
            stream.Write(System.Text.Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        File.Move(aside, file, overwrite: true);
    }
}
