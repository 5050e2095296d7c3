namespace Engine;

/// <summary>The file operations on save files. A test can let any of them fail.</summary>
public class Disk
{
    public virtual byte[] Read(string file) => File.ReadAllBytes(file);

    /// <param name="isFlushed">Whether to wait until the disk itself holds the content.</param>
    public virtual void Write(string file, byte[] content, bool isFlushed)
    {
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(content);
        stream.Flush(isFlushed);
    }

    public virtual void Move(string from, string to) => File.Move(from, to, overwrite: true);

    public virtual void Delete(string file) => File.Delete(file);
}
