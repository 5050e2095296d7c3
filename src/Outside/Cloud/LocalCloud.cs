using System.Text;

namespace Outside;

/// <summary>The document store as files below one folder. Several installations may share the folder.</summary>
/// <param name="common">By collection, the file that answers for everybody who has no document of his own there.</param>
public sealed class LocalCloud(string folder, IDevice device, IReadOnlyDictionary<string, string>? common = null) : ICloud
{
    static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(20);

    public Task<DocumentAnswer> Get(string collection, string id) =>
        Task.FromResult(device.IsOnline ? ReadOrCommon(collection, id) : DocumentAnswer.Failed("There is no network."));

    public Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields) =>
        Try(() => DocumentFile.Write(FileOf(collection, id), fields, $".{device.InstallationId}"));

    public async Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change)
    {
        string file = FileOf(collection, id);
        using FileStream? alone = device.IsOnline ? await Lock(file + ".lock") : null;
        if (alone == null || Read(file) is not { State: not DocumentState.Failed } stored)
            return false;
        return change(stored) is not { } fields || await Set(collection, id, fields);
    }

    public Task<bool> Delete(string collection, string id) => Try(() => LocalFile.Delete(FileOf(collection, id)));

    DocumentAnswer ReadOrCommon(string collection, string id)
    {
        DocumentAnswer own = Read(FileOf(collection, id));
        return own.State == DocumentState.Absent && common?.GetValueOrDefault(collection) is { } file ? DocumentFile.Read(file, File.ReadAllText) : own;
    }

    static DocumentAnswer Read(string file)
    {
        DocumentAnswer answer = DocumentFile.Read(file, LocalFile.Read);
        if (answer.State == DocumentState.Found)
            return answer;
        DocumentAnswer copy = DocumentFile.Read(file + LocalFile.Copy, LocalFile.Read);
        return copy.State == DocumentState.Found ? copy : answer;
    }

    /// <summary>Waits until nobody else has the file open. It stays there, since who waits for it has it open too.</summary>
    static async Task<FileStream?> Lock(string file)
    {
        const int MostTries = 100;
        for (int tries = 0; tries < MostTries; tries++)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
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

    Task<bool> Try(Action change)
    {
        if (!device.IsOnline)
            return Task.FromResult(false);
        try
        {
            change();
            return Task.FromResult(true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Task.FromResult(false);
        }
    }

    string FileOf(string collection, string id) => Path.Combine(folder, Encode(collection), Encode(id) + ".json");

    // Names come from accounts and players, so nothing in them may mean anything to the file system.
    static string Encode(string name)
    {
        if (name.Length == 0)
            throw new ArgumentException("A collection and a document need a name.");
        var text = new StringBuilder();
        foreach (byte letter in Encoding.UTF8.GetBytes(name))
        {
            if (letter is >= (byte)'a' and <= (byte)'z' or >= (byte)'0' and <= (byte)'9' or (byte)'_' or (byte)'-')
                text.Append((char)letter);
            else
                text.Append('%').Append(letter.ToString("X2"));
        }
        return text.ToString();
    }
}
