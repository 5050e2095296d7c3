namespace Engine;

/// <summary>The file operations on save files. A test can let any of them fail.</summary>
public class Disk
{
    /// <summary>Returns null if there is no such file, and throws if it cannot be read. File.Exists would return false in both cases.</summary>
    public virtual byte[]? Read(string file)
    {
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    /// <param name="isFlushed">Whether to wait until the disk itself holds the content.</param>
    public virtual void Write(string file, byte[] content, bool isFlushed)
    {
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(content);
        stream.Flush(isFlushed);
    }

    public virtual void Move(string from, string to) => File.Move(from, to, overwrite: true);

    public virtual void Delete(string file) => File.Delete(file);

    /// <summary>Replaces a whole file. If it is flushed, it is either the old one or the new one, whatever happens.</summary>
    public void Replace(string file, byte[] content, bool isFlushed)
    {
        string aside = file + ".new";
        try
        {
            Write(aside, content, isFlushed);
            Move(aside, file);
        }
        catch
        {
            // On a full disk even half a file is in the way.
            Delete(aside);
            throw;
        }
    }

    /// <summary>Renames a damaged file, so that it is never overwritten.</summary>
    public void SetAside(string file)
    {
        int number = 1;
        while (File.Exists($"{file}.damaged-{number}"))
            number++;
        Move(file, $"{file}.damaged-{number}");
    }
}
