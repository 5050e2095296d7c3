/// <summary>
/// A disk that fills up, in a machine that may stop at any step and then loses what was not flushed. Flushing is only simulated, so thousands
/// of writes take only seconds.
/// </summary>
class FailingDisk(string folder) : Disk
{
    readonly HashSet<string> _unflushed = [];

    /// <summary>Bytes that fit into the folder.</summary>
    public long Room { get; set; } = long.MaxValue;

    /// <summary>Writes, moves and deletions until the machine stops. If the last one is a write, only half of it is done.</summary>
    public int StepsLeft { get; set; } = int.MaxValue;

    /// <summary>A file with a bad sector.</summary>
    public string? Unreadable { get; set; }

    public override byte[]? Read(string file) => file == Unreadable ? throw new IOException("Input/output error") : base.Read(file);

    public override void Write(string file, byte[] content, bool isFlushed)
    {
        Step();
        long free = Room - new DirectoryInfo(folder).EnumerateFiles().Where(each => each.FullName != file).Sum(each => each.Length);
        int length = (int)Math.Clamp(StepsLeft == 0 ? content.Length / 2 : free, 0, content.Length);
        File.WriteAllBytes(file, content[..length]);
        _unflushed.Remove(file);
        if (!isFlushed)
            _unflushed.Add(file);
        if (length < content.Length)
            throw new IOException("No space left on device");
    }

    public override void Move(string from, string to)
    {
        Step();
        base.Move(from, to);
        _unflushed.Remove(to);
        if (_unflushed.Remove(from))
            _unflushed.Add(to);
    }

    public override void Delete(string file)
    {
        Step();
        base.Delete(file);
        _unflushed.Remove(file);
    }

    void Step()
    {
        if (StepsLeft == 0)
        {
            foreach (string file in _unflushed)
                File.WriteAllBytes(file, []);
            _unflushed.Clear();
            throw new IOException("The machine has stopped");
        }
        StepsLeft--;
    }
}
