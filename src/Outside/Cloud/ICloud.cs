namespace Outside;

/// <summary>
/// The online document store. A document is a map from text to values. Each value keeps its type, which is one of these: text,
/// <see cref="long"/>, <see cref="double"/>, <see cref="bool"/>, a UTC <see cref="DateTime"/>, a map, a list and null.
/// </summary>
public interface ICloud
{
    Task<DocumentAnswer> Get(string collection, string id);

    /// <summary>Reads the documents of several collections under one id, all as they were at one moment.</summary>
    Task<DocumentAnswer[]> GetTogether(IReadOnlyList<string> collections, string id);

    /// <summary>Replaces the whole document. Returns false if the write fails.</summary>
    Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields);

    /// <summary>
    /// Replaces the documents of several collections under one id, all or none, while the game goes on. A collection that is written in
    /// this way must never be written with <see cref="Set"/>.
    /// </summary>
    /// <param name="documents">The new documents by collection; null deletes one.</param>
    Task<bool> SetTogether(string id, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object?>?> documents);

    /// <summary>Changes a document that several players write. Nobody else writes it between the read and the write, so no change is lost.</summary>
    /// <param name="change">Returns the new document for the old one, or null to leave it as it is.</param>
    /// <returns>False if the change could not be written.</returns>
    Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change);

    /// <summary>Deletes a document. Returns false if that fails, but true if there was no document.</summary>
    Task<bool> Delete(string collection, string id);
}

public enum DocumentState
{
    /// <summary>The store was not reached, which says nothing about whether the document exists.</summary>
    Failed,

    /// <summary>There is a document, but it cannot be understood.</summary>
    Damaged,
    Absent,
    Found,
}

/// <summary>The result of a read.</summary>
public sealed record DocumentAnswer(DocumentState State, Dictionary<string, object?> Fields, string Error)
{
    public static DocumentAnswer Absent { get; } = new(DocumentState.Absent, [], "");
    public static DocumentAnswer Found(Dictionary<string, object?> fields) => new(DocumentState.Found, fields, "");
    public static DocumentAnswer Failed(string error) => new(DocumentState.Failed, [], error);
    public static DocumentAnswer Damaged(string error) => new(DocumentState.Damaged, [], error);
}
