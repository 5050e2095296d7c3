namespace Outside;

/// <summary>Keeps the document store as files below one folder. Several installations may share the folder.</summary>
/// <param name="common">Files by collection, for players without a document of their own.</param>
public sealed class LocalCloud(string folder, IDevice device, IReadOnlyDictionary<string, string>? common = null) : ICloud
{
    /// <summary>Collection for documents that are written together, until each has its own file.</summary>
    const string Unfinished = "unfinished";

    static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(20);

    /// <summary>Suffix of the files that this installation is still writing.</summary>
    string Aside => $".{LocalFile.NameOf(device.InstallationId)}";

    public Task<DocumentAnswer> Get(string collection, string id) => Task.FromResult(ReadAll([collection], id)[0]);

    public async Task<DocumentAnswer[]> GetTogether(IReadOnlyList<string> collections, string id)
    {
        string key = LockOf(FileOf(Unfinished, id));
        // Without a lock file, there is no write to wait for.
        if (!File.Exists(key))
            return ReadAll(collections, id);
        using var shared = await Lock(key, FileMode.Open, FileAccess.Read, FileShare.Read);
        return shared != null ? ReadAll(collections, id) : [.. collections.Select(_ => DocumentAnswer.Failed("The store is busy."))];
    }

    public Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields) =>
        Task.FromResult(Try(() => DocumentFile.Write(FileOf(collection, id), fields, Aside)));

    public Task<bool> SetTogether(string id, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object?>?> documents) => Task.Run(async () =>
    {
        string unfinished = FileOf(Unfinished, id);
        using var alone = await LockAlone(unfinished);
        // An unfinished earlier write is completed first, or it would later overwrite this one.
        if (alone == null || !Try(() => PutInPlace(id)))
            return false;
        bool isSafe = Try(() => DocumentFile.Write(unfinished, documents.ToDictionary(each => each.Key, object? (each) => each.Value), Aside));
        Try(() => PutInPlace(id));
        return isSafe;
    });

    public async Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change)
    {
        string file = FileOf(collection, id);
        using var alone = await LockAlone(file);
        if (alone == null || Read(file) is not { State: not DocumentState.Failed } stored)
            return false;
        return change(stored) is not { } fields || await Set(collection, id, fields);
    }

    public Task<bool> Delete(string collection, string id) => Task.FromResult(Try(() => LocalFile.Delete(FileOf(collection, id))));

    DocumentAnswer[] ReadAll(IReadOnlyList<string> collections, string id)
    {
        var unfinished = device.IsOnline ? Read(FileOf(Unfinished, id)) : DocumentAnswer.Failed("There is no network.");
        return [.. collections.Select(collection => unfinished.State == DocumentState.Failed ? unfinished
            : !unfinished.Fields.TryGetValue(collection, out object? fields) ? ReadOrCommon(collection, id)
            : fields is Dictionary<string, object?> found ? DocumentAnswer.Found(found) : DocumentAnswer.Absent)];
    }

    DocumentAnswer ReadOrCommon(string collection, string id)
    {
        var own = Read(FileOf(collection, id));
        return own.State == DocumentState.Absent && common?.GetValueOrDefault(collection) is { } file ? DocumentFile.Read(file, File.ReadAllText) : own;
    }

    /// <summary>Reads the file or, if it is not whole, its copy. The document is absent only if both files are.</summary>
    static DocumentAnswer Read(string file)
    {
        var answer = DocumentFile.Read(file, LocalFile.Read);
        if (answer.State == DocumentState.Found)
            return answer;
        var copy = DocumentFile.Read(file + LocalFile.Copy, LocalFile.Read);
        return copy.State == DocumentState.Found || copy.State < answer.State ? copy : answer;
    }

    /// <summary>Completes an unfinished <see cref="SetTogether"/>.</summary>
    void PutInPlace(string id)
    {
        string unfinished = FileOf(Unfinished, id);
        var together = Read(unfinished);
        if (together.State == DocumentState.Failed)
            throw new IOException(together.Error);
        foreach (var (collection, fields) in together.Fields)
        {
            if (fields is Dictionary<string, object?> document)
                DocumentFile.Write(FileOf(collection, id), document, Aside);
            else
                LocalFile.Delete(FileOf(collection, id));
        }
        LocalFile.Delete(unfinished);
    }

    /// <summary>Returns null if the file can't be locked within some seconds.</summary>
    async Task<FileStream?> LockAlone(string file) =>
        device.IsOnline ? await Lock(LockOf(file), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None) : null;

    /// <summary>The lock file is never deleted, since others may be waiting for it.</summary>
    static string LockOf(string file) => file + ".lock";

    static async Task<FileStream?> Lock(string key, FileMode mode, FileAccess access, FileShare share)
    {
        const int MostTries = 500;
        for (int tries = 0; tries < MostTries; tries++)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(key)!);
                return new FileStream(key, mode, access, share);
            }
            catch (IOException)
            {
                await Task.Delay(s_pause);
            }
            catch (UnauthorizedAccessException)
            {
                break;
            }
        }
        return null;
    }

    bool Try(Action change)
    {
        if (!device.IsOnline)
            return false;
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    string FileOf(string collection, string id) => Path.Combine(folder, LocalFile.NameOf(collection), LocalFile.NameOf(id) + ".json");
}
