namespace Outside;

/// <summary>The operator's documents as files of one folder, written by hand.</summary>
public sealed class LocalOperator(string folder, IDevice device) : IOperator
{
    public Task<DocumentAnswer> Get(string document) => Task.FromResult(device.IsOnline
        ? DocumentFile.Read(Path.Combine(folder, LocalFile.NameOf(document) + ".json"), File.ReadAllText)
        : DocumentAnswer.Failed("There is no network."));
}
