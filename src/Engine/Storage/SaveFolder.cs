using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's save files. Each value has a JSON file with a checksum, and a copy of that file. Waiting values are written all or none, first into
/// one common file, then each into its own. So even after a crash, all values are from the same moment. A damaged file is set aside, and its copy
/// takes its place.
/// </summary>
public sealed class SaveFolder : IDisposable
{
    const string Checksum = "checksum";
    const int ChecksumLength = 16;

    readonly Action<string> _report;
    readonly Disk _disk;
    readonly Lock _writing = new();
    readonly HashSet<string> _reported = [];

    /// <summary>Values that are not on the disk yet, each as "name":value, or "name":null to delete the value.</summary>
    readonly Dictionary<string, byte[]> _waiting = [];

    /// <summary>All values read or written so far, to write them again if somebody removes the folder while the game runs.</summary>
    readonly Dictionary<string, byte[]> _kept = [];

    /// <summary>Values that are safe in the <see cref="TogetherFile"/>, but not yet in files of their own.</summary>
    Dictionary<string, byte[]> _unfinished = [];
    bool _isTogetherFileThere;

    volatile Exception? _failure;
    volatile bool _isFlushComing;

    public SaveFolder(string path, Action<string> report, Disk? disk = null)
    {
        (Path, _report, _disk) = (path, report, disk ?? new Disk());
        CompleteUnfinished();
    }

    public string Path { get; }

    /// <summary>The error that prevents saving at present, or null.</summary>
    public Exception? Failure => _failure;

    /// <summary>Raised on the writing thread, after removed save files were written again.</summary>
    public event Action? Gone;

    string TogetherFile => System.IO.Path.Combine(Path, "unfinished.write");

    /// <summary>Returns the stored value, or null if there is none. Throws if the disk cannot read it and no copy is intact.</summary>
    public T? Load<T>(string name) where T : class => Load<T>(name, out _);

    /// <inheritdoc cref="Load{T}(string)"/>
    /// <param name="isHurt">Whether all copies of the value are damaged. The result is then what could be repaired, or null.</param>
    public T? Load<T>(string name, out bool isHurt) where T : class
    {
        string file = FileOf(name);
        lock (_writing)
        {
            byte[]? newest;
            lock (_waiting)
                newest = _waiting.GetValueOrDefault(name);
            newest ??= _unfinished.GetValueOrDefault(name);
            isHurt = false;
            if (IsGoing(newest))
                return null;
            T? found = null;
            var damaged = new List<string>();
            Exception? refusal = null;
            foreach (string place in new[] { file, CopyOf(file) })
            {
                byte[]? content;
                try
                {
                    content = place == file && newest != null ? Seal([newest]) : Read(place);
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                    Report($"The save file {place} cannot be read: {error.Message}");
                    refusal ??= error;
                    continue;
                }
                if (content == null)
                    continue;
                var value = Understand<T>(name, content, out string? fault);
                isHurt = fault != null;
                if (!isHurt)
                {
                    found = value;
                    // Both copies are written again if one is missing, damaged or, from an early version, without a checksum.
                    if (refusal == null && !(IsSealed(content) && IsIn(file, content) && IsIn(CopyOf(file), content)))
                        SaveSoon(name, value);
                    else if (IsSealed(content))
                        _kept[name] = EntryOf(content);
                    break;
                }
                Report($"The save file {place} is damaged: {fault}");
                damaged.Add(place);
                found ??= value;
            }
            // The disk may be able to read the file another time, so all files stay as they are.
            if (refusal != null)
                return found != null && !isHurt ? found : throw refusal;
            // The value that was found is made safe before any damaged file is touched.
            if (damaged.Count > 0 && (found == null || Try(() => Commit([new(name, Encode(name, found))])) == null))
            {
                foreach (string place in damaged)
                    Try(() => SetAside(place));
                PutInPlace();
            }
            return found;
        }
    }

    /// <summary>Writes the value now. Returns false if the disk refuses it: the value then waits for the next write.</summary>
    public bool Save<T>(string name, T value)
    {
        SaveSoon(name, value);
        return Flush();
    }

    /// <summary>Takes the value as it is now, for the next <see cref="Flush"/>. Null deletes the stored value.</summary>
    public void SaveSoon<T>(string name, T value)
    {
        byte[] entry = Encode(Checked(name), value);
        lock (_waiting)
            _waiting[name] = entry;
    }

    /// <summary>All values that the action hands over with <see cref="SaveSoon"/> are written together, even if a write begins meanwhile.</summary>
    public void SaveTogether(Action handOver)
    {
        lock (_waiting)
            handOver();
    }

    /// <summary>Writes the waiting values on another thread, since a disk may need longer than a frame.</summary>
    public void FlushSoon()
    {
        // A flush that has not begun yet will also write the newest values.
        if (Interlocked.Exchange(ref _isFlushComing, true))
            return;
        Task.Run(() =>
        {
            lock (_writing)
            {
                if (_isFlushComing)
                    Flush();
            }
        });
    }

    /// <summary>
    /// Writes the waiting values now, all or none. Returns false if the disk refuses them: they then go on waiting. A <see cref="FlushSoon"/> that
    /// has not begun is dropped, so nothing touches the folder afterwards.
    /// </summary>
    public bool Flush()
    {
        lock (_writing)
        {
            _isFlushComing = false;
            // Finishing an earlier write first frees space on the disk.
            PutInPlace();
            bool isSafe = FlushTogether();
            PutInPlace();
            return isSafe;
        }
    }

    /// <summary>The quick half of <see cref="Flush"/>, for use during play. The values survive a crash, and the next flush does the rest.</summary>
    public bool FlushTogether()
    {
        lock (_writing)
        {
            bool isGone = FindGone();
            KeyValuePair<string, byte[]>[] entries;
            lock (_waiting)
            {
                entries = [.. _waiting];
                _waiting.Clear();
            }
            if (entries.Length == 0)
                return true;
            _failure = Try(() => Commit(entries));
            if (_failure == null)
            {
                if (isGone)
                    Gone?.Invoke();
                return true;
            }
            lock (_waiting)
            {
                foreach (var (name, entry) in entries)
                    _waiting.TryAdd(name, entry);
            }
            return false;
        }
    }

    /// <summary>Deletes the value and its copies now. Returns false if the disk refuses it.</summary>
    public bool Delete(string name) => Save<object?>(name, null);

    /// <summary>Writes the waiting values. Files that somebody removes later are not written again.</summary>
    public void Dispose()
    {
        lock (_writing)
        {
            Flush();
            _kept.Clear();
        }
    }

    /// <summary>Queues values for writing if somebody has removed their files. Returns whether there were any.</summary>
    bool FindGone()
    {
        string[] gone = [.. _kept.Keys.Where(name => !_unfinished.ContainsKey(name) && !File.Exists(FileOf(name)))];
        lock (_waiting)
        {
            foreach (string name in gone)
                _waiting.TryAdd(name, _kept[name]);
        }
        return gone.Length > 0;
    }

    /// <summary>Completes a write that was cut short by the end of the last process.</summary>
    void CompleteUnfinished()
    {
        try
        {
            if (Read(TogetherFile) is not { } content)
                return;
            _unfinished = Unseal(content).ToDictionary(value => Checked(value.Key), value => Encode(value.Key, value.Value));
            _isTogetherFileThere = true;
        }
        catch (Exception error)
        {
            Report($"{TogetherFile} is damaged, so the save files stay as they are: {error.Message}");
            Try(() => SetAside(TogetherFile));
        }
        PutInPlace();
    }

    /// <summary>Writes these values into the <see cref="TogetherFile"/>, with those that have no file of their own yet.</summary>
    void Commit(IEnumerable<KeyValuePair<string, byte[]>> entries)
    {
        var together = new Dictionary<string, byte[]>(_unfinished);
        foreach (var (name, entry) in entries)
            together[name] = entry;
        Directory.CreateDirectory(Path);
        Replace(TogetherFile, Seal(together.Values), isFlushed: true);
        (_unfinished, _isTogetherFileThere) = (together, true);
        foreach (var (name, entry) in together)
        {
            if (IsGoing(entry))
                _kept.Remove(name);
            else
                _kept[name] = entry;
        }
    }

    /// <summary>Writes each unfinished value to a file of its own. A value that fails is tried again at every write.</summary>
    void PutInPlace()
    {
        foreach (var (name, entry) in _unfinished)
        {
            if (Try(() => Write(FileOf(name), entry)) == null)
                _unfinished.Remove(name);
        }
        if (_unfinished.Count == 0 && _isTogetherFileThere)
            _isTogetherFileThere = Try(() => _disk.Delete(TogetherFile)) != null;
    }

    void Write(string file, byte[] entry)
    {
        if (IsGoing(entry))
        {
            foreach (string copy in Directory.GetFiles(Path, System.IO.Path.GetFileName(file) + "*"))
                _disk.Delete(copy);
            return;
        }
        byte[] content = Seal([entry]);
        Replace(file, content, isFlushed: true);
        Replace(CopyOf(file), content, isFlushed: false);
    }

    /// <summary>Replaces a whole file. Whatever happens, it is either the old one or the new one.</summary>
    void Replace(string file, byte[] content, bool isFlushed)
    {
        string aside = file + ".new";
        try
        {
            _disk.Write(aside, content, isFlushed);
            _disk.Move(aside, file);
        }
        catch
        {
            // On a full disk even half a file is in the way.
            _disk.Delete(aside);
            throw;
        }
    }

    void SetAside(string file)
    {
        if (!File.Exists(file))
            return;
        int number = 1;
        while (File.Exists($"{file}.damaged-{number}"))
            number++;
        _disk.Move(file, $"{file}.damaged-{number}");
    }

    /// <summary>Returns null on success, otherwise the error.</summary>
    Exception? Try(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (Exception error)
        {
            Report($"{Path} cannot be written: {error.Message}");
            return error;
        }
    }

    /// <summary>Reports each fault once, since failed writes are tried again every few seconds.</summary>
    void Report(string fault)
    {
        if (_reported.Add(fault))
            _report(fault);
    }

    string FileOf(string name) => System.IO.Path.Combine(Path, Checked(name) + ".json");

    static string CopyOf(string file) => file + ".bak";

    static bool IsGoing(byte[]? entry) => entry.AsSpan().EndsWith(":null"u8);

    static string Checked(string name) =>
        name.Length > 0 && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-')
            ? name
            : throw new ArgumentException($"'{name}' is no name for a save file: use letters, digits, '_' and '-'.", nameof(name));

    byte[]? Read(string file)
    {
        try
        {
            return _disk.Read(file);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    bool IsIn(string file, byte[] content)
    {
        try
        {
            return Read(file).AsSpan().SequenceEqual(content);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Returns the value as far as it can be read and repaired, and what was wrong.</summary>
    static T? Understand<T>(string name, byte[] content, out string? fault) where T : class
    {
        try
        {
            return Mending.Read<T>(Unseal(content)[name], out fault);
        }
        catch (Exception error)
        {
            fault = error.Message;
            return null;
        }
    }

    /// <summary>Returns a value as "name":value.</summary>
    static byte[] Encode<T>(string name, T value)
    {
        using var buffer = new MemoryStream();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = SaveJson.Options.Encoder }))
        {
            writer.WriteStartObject();
            writer.WritePropertyName(name);
            JsonSerializer.Serialize(writer, value, SaveJson.Options);
            writer.WriteEndObject();
        }
        return buffer.GetBuffer()[1..((int)buffer.Length - 1)];
    }

    /// <summary>Returns the content of a file: {"name":value,"checksum":"..."}, with one or more values.</summary>
    static byte[] Seal(IEnumerable<byte[]> entries)
    {
        using var content = new MemoryStream();
        content.WriteByte((byte)'{');
        foreach (byte[] entry in entries)
        {
            content.Write(entry);
            content.WriteByte((byte)',');
        }
        content.Write(SealOf(content.GetBuffer().AsSpan(0, (int)content.Length)));
        return content.ToArray();
    }

    /// <summary>Returns the "name":value of an intact file with a single value.</summary>
    static byte[] EntryOf(byte[] content) => content[1..^(SealOf([]).Length + 1)];

    static byte[] SealOf(ReadOnlySpan<byte> values) =>
        Encoding.ASCII.GetBytes($"\"{Checksum}\":\"{Convert.ToHexString(SHA256.HashData(values))[..ChecksumLength]}\"}}");

    /// <summary>Returns the values in a file. Throws if it is damaged.</summary>
    static Dictionary<string, JsonElement> Unseal(byte[] content)
    {
        var values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(content)!;
        // Early versions wrote no checksum. But a text among the values is a checksum with a damaged name: no real value is a text.
        bool isWhole = values.Remove(Checksum) ? IsSealed(content) : values.Values.All(value => value.ValueKind != JsonValueKind.String);
        return isWhole ? values : throw new JsonException("The checksum does not match.");
    }

    static bool IsSealed(ReadOnlySpan<byte> content)
    {
        int end = content.Length - SealOf([]).Length;
        return end > 0 && content[end..].SequenceEqual(SealOf(content[..end]));
    }
}
