namespace Engine;

/// <summary>The steps by which save files are read and change, so that a test can let any of them fail.</summary>
public class Disk
{
    public virtual byte[] Read(string file) => File.ReadAllBytes(file);

    /// <param name="isFlushed">Done when the disk itself holds it, not only the system's memory.</param>
    public virtual void Write(string file, byte[] content, bool isFlushed)
    {
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(content);
        stream.Flush(isFlushed);
    }

    public virtual void Move(string from, string to) => File.Move(from, to, overwrite: true);

    public virtual void Delete(string file) => File.Delete(file);
}
