using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's save files: one JSON file a name, holding one typed value under that name. A file is written aside, flushed and
/// then put in place, and the copy before it is kept, so that a crash at any moment leaves a complete file. A file that cannot be
/// understood is set aside for a person to look at and the kept copy takes its place.
/// </summary>
public sealed class SaveFolder(string path, Action<string> report) : IDisposable
{
    readonly Lock _disk = new();
    readonly Dictionary<string, Waiting> _waiting = [];

    public string Path { get; } = path;

    /// <summary>The stored value, or null when there is none. Throws when a file is there but the disk does not give it.</summary>
    public T? Load<T>(string name) where T : class => Load<T>(name, out _);

    /// <inheritdoc cref="Load{T}(string)"/>
    /// <param name="isLost">There was a value, but no copy of it can be understood any more.</param>
    public T? Load<T>(string name, out bool isLost) where T : class
    {
        string file = FileOf(name);
        lock (_disk)
        {
            Flush();
            T? value = Read<T>(name, file, out bool isDamaged);
            isLost = false;
            if (value != null)
                return value;
            value = Read<T>(name, file + ".bak", out bool isCopyDamaged);
            isLost = value == null && (isDamaged || isCopyDamaged);
            return value;
        }
    }

    /// <summary>Writes the value now. Throws when the disk refuses it; the copy on the disk is then the one before.</summary>
    public void Save<T>(string name, T value)
    {
        byte[] bytes = Encode(name, value);
        lock (_disk)
        {
            // A copy that still waits is older than this one.
            Waiting? older = Take(name);
            try
            {
                Write(name, bytes);
                older?.Done.SetResult();
            }
            catch (Exception error)
            {
                older?.Done.SetException(error);
                throw;
            }
        }
    }

    /// <summary>
    /// Takes the value as it is now and writes it outside the frame, since a disk may need longer than a frame to flush.
    /// The task ends with the write and carries its failure.
    /// </summary>
    public Task SaveSoon<T>(string name, T value)
    {
        byte[] bytes = Encode(name, value);
        lock (_waiting)
        {
            if (_waiting.TryGetValue(name, out Waiting? waiting))
            {
                waiting.Bytes = bytes;
                return waiting.Done.Task;
            }
            waiting = new Waiting { Bytes = bytes };
            _waiting.Add(name, waiting);
            if (_waiting.Count == 1)
                Task.Run(Flush);
            return waiting.Done.Task;
        }
    }

    /// <summary>Removes the value with all its older and damaged copies.</summary>
    public void Delete(string name)
    {
        string file = FileOf(name);
        lock (_disk)
        {
            Take(name)?.Done.SetResult();
            if (!Directory.Exists(Path))
                return;
            File.Delete(file + ".bak");
            File.Delete(file);
            foreach (string damaged in Directory.GetFiles(Path, name + ".json.damaged-*"))
                File.Delete(damaged);
        }
    }

    /// <summary>Writes what still waits.</summary>
    public void Dispose() => Flush();

    void Flush()
    {
        while (true)
        {
            lock (_disk)
            {
                string? name;
                lock (_waiting)
                    name = _waiting.Keys.FirstOrDefault();
                if (name == null)
                    return;
                Waiting next = Take(name)!;
                try
                {
                    Write(name, next.Bytes);
                    next.Done.SetResult();
                }
                catch (Exception error)
                {
                    next.Done.SetException(error);
                }
            }
        }
    }

    Waiting? Take(string name)
    {
        lock (_waiting)
        {
            _waiting.Remove(name, out Waiting? waiting);
            return waiting;
        }
    }

    void Write(string name, byte[] bytes)
    {
        Directory.CreateDirectory(Path);
        string file = FileOf(name), aside = file + ".new";
        using (var stream = new FileStream(aside, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(file))
            File.Replace(aside, file, file + ".bak");
        else
            File.Move(aside, file);
    }

    T? Read<T>(string name, string file, out bool isDamaged) where T : class
    {
        isDamaged = false;
        byte[] bytes;
        try
        {
            bytes = File.ReadAllBytes(file);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        try
        {
            using JsonDocument document = JsonDocument.Parse(bytes);
            return document.RootElement.GetProperty(name).Deserialize<T>(SaveJson.Options)
                ?? throw new JsonException("The value is null.");
        }
        catch (Exception error)
        {
            isDamaged = true;
            string damaged = SetAside(name, file);
            report($"The save file {file} is damaged and was set aside as {damaged}: {error.Message}");
            return null;
        }
    }

    string SetAside(string name, string file)
    {
        int number = 1;
        string damaged;
        do
            damaged = $"{FileOf(name)}.damaged-{number++}";
        while (File.Exists(damaged));
        File.Move(file, damaged);
        return damaged;
    }

    string FileOf(string name)
    {
        if (name.Length == 0 || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-'))
            throw new ArgumentException($"'{name}' is no name for a save file: use letters, digits, '_' and '-'.", nameof(name));
        return System.IO.Path.Combine(Path, name + ".json");
    }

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
        return buffer.ToArray();
    }

    sealed class Waiting
    {
        public required byte[] Bytes;
        public readonly TaskCompletionSource Done = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
