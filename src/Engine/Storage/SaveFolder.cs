namespace Engine;

/// <summary>
/// The player's save files. Each value has a JSON file with a checksum, and a copy of that file. Waiting values are written all or none, first into
/// one common file, then each into its own. So even after a crash, all values are from the same moment. A damaged file is set aside, and its copy
/// takes its place. A second copy, written once a day, is used if neither can be repaired.
/// </summary>
public sealed class SaveFolder : IDisposable
{
    readonly Action<string> _report;
    readonly Disk _disk;
    readonly Lock _writing = new();
    readonly HashSet<string> _reported = [];

    /// <summary>Values that are not on the disk yet, each as "name":value, or "name":null to delete the value.</summary>
    readonly Dictionary<string, string> _waiting = [];

    /// <summary>Content of all save files read or written so far, to write them again if somebody removes the folder during the game.</summary>
    readonly Dictionary<string, byte[]> _kept = [];

    /// <summary>Values that are safe in the <see cref="TogetherFile"/>, but not yet in files of their own.</summary>
    Dictionary<string, string> _unfinished = [];

    volatile Exception? _failure;
    volatile bool _isFlushComing;

    public SaveFolder(string path, Action<string> report, Disk? disk = null)
    {
        (Path, _report, _disk) = (path, report, disk ?? new Disk());
        // The last process may have ended during a write, which is now completed.
        try
        {
            if (_disk.Read(TogetherFile) is { } content)
                _unfinished = SealedJson.Unseal(content).ToDictionary(each => each.Key, each => SealedJson.Encode(each.Key, each.Value));
        }
        catch (Exception error)
        {
            Report($"{TogetherFile} is damaged, so the save files stay as they are: {error.Message}");
            Try(() => _disk.SetAside(TogetherFile));
        }
        PutInPlace();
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
    /// <param name="isHurt">Whether the newest value is lost. The result is then what could be repaired, the daily copy, or null.</param>
    public T? Load<T>(string name, out bool isHurt) where T : class
    {
        string file = FileOf(name), copy = CopyOf(file);
        lock (_writing)
        {
            string? newest;
            lock (_waiting)
                newest = _waiting.GetValueOrDefault(name) ?? _unfinished.GetValueOrDefault(name);
            if (newest != null)
            {
                // The value's own files are still older.
                var value = SealedJson.Read<T>(name, SealedJson.Seal([newest]), out string? fault);
                isHurt = fault != null && !SealedJson.IsDeletion(newest);
                return value;
            }

            isHurt = false;
            var (content, refusal) = Read(file);
            var (copied, copyRefusal) = Read(copy);
            var damaged = new Dictionary<string, T?>();

            if (Understand(name, file, content, damaged) is { } intact)
            {
                // If the copy is missing or different, or an early version wrote the file without a checksum, both are written again.
                if (!SealedJson.IsSealed(content) || !copied.AsSpan().SequenceEqual(content))
                    SaveSoon(name, intact);
                else
                    _kept[name] = content!;
                return intact;
            }

            var found = Understand(name, copy, copied, damaged);
            if ((refusal ?? copyRefusal) is { } error)
            {
                // The disk may be able to read the file another time, so all files stay as they are.
                if (found == null)
                    throw error;
                _kept[name] = copied!;
                return found;
            }

            // Whatever can be repaired is newer than the daily copy.
            if (found == null && !damaged.Values.OfType<T>().Any() && LoadDaily(name, damaged) is { } old)
            {
                // Until the caller saves a value, every load says that the newest one is lost, since another place may still have it.
                isHurt = true;
                SetAside();
                return old;
            }

            // The copy takes the place of the missing or damaged file.
            if (found != null)
                SaveSoon(name, found);
            if (damaged.Count == 0)
                return found;

            isHurt = found == null;
            found ??= damaged.Values.OfType<T>().FirstOrDefault();
            // The value that was found is made safe before any damaged file is touched.
            if (found == null || Try(() => Commit([new(name, SealedJson.Encode(name, found))])) == null)
            {
                SetAside();
                PutInPlace();
            }
            return found;

            void SetAside()
            {
                foreach (string place in damaged.Keys)
                    Try(() => _disk.SetAside(place));
            }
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
        string entry = SealedJson.Encode(name, value);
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
            if (isSafe && _unfinished.Count == 0)
                CopyDaily();
            return isSafe;
        }
    }

    /// <summary>The quick half of <see cref="Flush"/>, for use during play. The values survive a crash, and the next flush does the rest.</summary>
    public bool FlushTogether()
    {
        lock (_writing)
        {
            string[] gone = [.. _kept.Keys.Where(name => !_unfinished.ContainsKey(name) && IsGone(FileOf(name)))];
            KeyValuePair<string, string>[] entries;
            lock (_waiting)
            {
                foreach (string name in gone)
                    _waiting.TryAdd(name, SealedJson.Encode(name, SealedJson.Unseal(_kept[name])[name]));
                entries = [.. _waiting];
            }
            if (entries.Length == 0)
                return true;
            _failure = Try(() => Commit(entries));
            if (_failure != null)
                return false;
            lock (_waiting)
            {
                // A newer value may have come during the write. It goes on waiting.
                foreach (var (name, entry) in entries.Where(safe => _waiting[safe.Key] == safe.Value))
                    _waiting.Remove(name);
            }
            if (gone.Length > 0)
                Gone?.Invoke();
            return true;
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

    /// <summary>Writes these values into the <see cref="TogetherFile"/>, with those that have no file of their own yet.</summary>
    void Commit(IEnumerable<KeyValuePair<string, string>> entries)
    {
        var together = entries.UnionBy(_unfinished, value => value.Key).ToDictionary();
        Directory.CreateDirectory(Path);
        _disk.Replace(TogetherFile, SealedJson.Seal(together.Values), isFlushed: true);
        _unfinished = together;
    }

    /// <summary>Writes each unfinished value to files of its own. A value that fails is tried again at every write.</summary>
    void PutInPlace()
    {
        foreach (var (name, entry) in _unfinished)
        {
            if (Try(() => Finish(name, entry)) == null)
                _unfinished.Remove(name);
        }
    }

    void Finish(string name, string entry)
    {
        string file = FileOf(name);
        if (SealedJson.IsDeletion(entry))
        {
            foreach (string copy in Directory.GetFiles(Path, System.IO.Path.GetFileName(file) + "*"))
                _disk.Delete(copy);
            _kept.Remove(name);
        }
        else
        {
            byte[] content = SealedJson.Seal([entry]);
            _disk.Replace(file, content, isFlushed: true);
            _disk.Replace(CopyOf(file), content, isFlushed: false);
            _kept[name] = content;
        }
        // The last value is finished once the common file is gone.
        if (_unfinished.Count == 1)
            _disk.Delete(TogetherFile);
    }

    /// <summary>Renews each daily copy from another day, even one from the future, which a wrong clock has written.</summary>
    void CopyDaily()
    {
        foreach (var (name, content) in _kept)
        {
            Try(() =>
            {
                string copy = DailyCopyOf(FileOf(name));
                if (File.GetLastWriteTimeUtc(copy).Date != DateTime.UtcNow.Date)
                    _disk.Replace(copy, content, isFlushed: false);
            });
        }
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

    string FileOf(string name) => System.IO.Path.Combine(Path, SealedJson.Checked(name) + ".json");

    static string CopyOf(string file) => file + ".bak";

    static string DailyCopyOf(string file) => file + ".daily";

    /// <summary>Returns two nulls if the file is missing.</summary>
    (byte[]? Content, Exception? Refusal) Read(string file)
    {
        try
        {
            return (_disk.Read(file), null);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Report($"The save file {file} cannot be read: {error.Message}");
            return (null, error);
        }
    }

    T? LoadDaily<T>(string name, Dictionary<string, T?> damaged) where T : class
    {
        string daily = DailyCopyOf(FileOf(name));
        var (content, refusal) = Read(daily);
        return refusal == null ? Understand(name, daily, content, damaged) : throw refusal;
    }

    /// <summary>Whether somebody has removed the file. File.Exists is also false if the disk fails, so an attempt to read decides.</summary>
    bool IsGone(string file) => !File.Exists(file) && Read(file) is (null, null);

    /// <summary>Returns the value if the file is intact. A damaged file is added to the others, with what could be repaired.</summary>
    T? Understand<T>(string name, string file, byte[]? content, Dictionary<string, T?> damaged) where T : class
    {
        if (content == null)
            return null;
        var value = SealedJson.Read<T>(name, content, out string? fault);
        if (fault == null)
            return value;
        Report($"The save file {file} is damaged: {fault}");
        damaged.Add(file, value);
        return null;
    }
}
