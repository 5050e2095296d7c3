using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's save files: one JSON file a name, holding one typed value under that name. A file is written aside, flushed and
/// then put in place, and the copy before it is kept, so that a crash at any moment leaves a complete file. Values that wait
/// together are written all or none. A file that cannot be understood is set aside for a person to look at and the kept copy takes
/// its place.
/// </summary>
public sealed class SaveFolder : IDisposable
{
    readonly Action<string> _report;
    readonly Lock _disk = new();
    readonly Dictionary<string, Waiting> _waiting = [];

    public SaveFolder(string path, Action<string> report)
    {
        (Path, _report) = (path, report);
        FinishTogether();
    }

    public string Path { get; }

    /// <summary>Holds all values of one write while their files are put in place one by one.</summary>
    string TogetherFile => System.IO.Path.Combine(Path, "unfinished.write");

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
        Task written = SaveSoon(name, value);
        Flush();
        written.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Takes the value as it is now, for the next <see cref="Flush"/> or <see cref="FlushSoon"/>. The task ends with the write and
    /// carries its failure.
    /// </summary>
    public Task SaveSoon<T>(string name, T value)
    {
        byte[] entry = Encode(name, value);
        lock (_waiting)
        {
            if (!_waiting.TryGetValue(name, out Waiting? waiting))
                _waiting.Add(name, waiting = new Waiting());
            waiting.Entry = entry;
            return waiting.Done.Task;
        }
    }

    /// <summary>Writes what waits outside the frame, since a disk may need longer than a frame.</summary>
    public void FlushSoon()
    {
        lock (_waiting)
        {
            if (_waiting.Count > 0)
                Task.Run(Flush);
        }
    }

    /// <summary>Writes what waits now, all or none.</summary>
    public void Flush()
    {
        lock (_disk)
        {
            KeyValuePair<string, Waiting>[] together;
            lock (_waiting)
            {
                together = [.. _waiting];
                _waiting.Clear();
            }
            try
            {
                if (together.Length > 1)
                    File.Move(WriteAside(TogetherFile, [.. together.Select(entry => entry.Value.Entry)]), TogetherFile, overwrite: true);
            }
            catch (Exception error)
            {
                foreach (var (_, value) in together)
                    value.Done.SetException(error);
                return;
            }
            foreach (var (name, value) in together)
            {
                try
                {
                    Write(name, value.Entry);
                    value.Done.SetResult();
                }
                catch (Exception error)
                {
                    value.Done.SetException(error);
                }
            }
            if (together.Length > 1)
                File.Delete(TogetherFile);
        }
    }

    /// <summary>Removes the value with all its older and damaged copies.</summary>
    public void Delete(string name)
    {
        string file = FileOf(name);
        lock (_disk)
        {
            lock (_waiting)
            {
                if (_waiting.Remove(name, out Waiting? waiting))
                    waiting.Done.SetResult();
            }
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

    /// <summary>Puts the values in place whose writing the end of the process cut short.</summary>
    void FinishTogether()
    {
        if (!File.Exists(TogetherFile))
            return;
        try
        {
            using JsonDocument together = JsonDocument.Parse(File.ReadAllBytes(TogetherFile));
            foreach (JsonProperty value in together.RootElement.EnumerateObject())
                Write(value.Name, Encode(value.Name, value.Value));
        }
        catch (JsonException error)
        {
            _report($"{TogetherFile} is damaged, so the save files stay as they are: {error.Message}");
        }
        File.Delete(TogetherFile);
    }

    void Write(string name, byte[] entry)
    {
        string file = FileOf(name), aside = WriteAside(file, entry);
        if (File.Exists(file))
            File.Replace(aside, file, file + ".bak");
        else
            File.Move(aside, file);
    }

    string WriteAside(string file, params byte[][] entries)
    {
        Directory.CreateDirectory(Path);
        string aside = file + ".new";
        using var stream = new FileStream(aside, FileMode.Create, FileAccess.Write, FileShare.None);
        for (int i = 0; i < entries.Length; i++)
        {
            stream.WriteByte((byte)(i == 0 ? '{' : ','));
            stream.Write(entries[i]);
        }
        stream.WriteByte((byte)'}');
        stream.Flush(flushToDisk: true);
        return aside;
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
            _report($"The save file {file} is damaged and was set aside as {damaged}: {error.Message}");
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

    /// <summary>"name":value</summary>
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

    sealed class Waiting
    {
        public byte[] Entry = [];
        public readonly TaskCompletionSource Done = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
