namespace Outside;

/// <summary>
/// The online document store. A document is a map from text to values, which keep their types: text, <see cref="long"/>, <see cref="double"/>,
/// <see cref="bool"/>, a UTC <see cref="DateTime"/>, a map, a list and null.
/// </summary>
public interface ICloud
{
    Task<DocumentAnswer> Get(string collection, string id);

    /// <summary>Reads the documents of several collections under one id, all as they were at one moment.</summary>
    Task<DocumentAnswer[]> GetTogether(IReadOnlyList<string> collections, string id);

    /// <summary>Replaces the whole document.</summary>
    Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields);

    /// <summary>
    /// Replaces the documents of several collections under one id, all or none. Never write these collections with <see cref="Set"/>.
    /// </summary>
    /// <param name="documents">The new documents by collection; null deletes one.</param>
    Task<bool> SetTogether(string id, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object?>?> documents);

    /// <summary>Changes a document that several players write, without losing any player's change.</summary>
    /// <param name="change">Returns the new document for the old one, or null to leave it as it is.</param>
    Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change);

    /// <summary>Returns true even if there was no document.</summary>
    Task<bool> Delete(string collection, string id);
}

public enum DocumentState
{
    /// <summary>The store was not reached, so the document may exist.</summary>
    Failed,

    /// <summary>There is a document, but it cannot be understood.</summary>
    Damaged,
    Absent,
    Found,
}

public sealed record DocumentAnswer(DocumentState State, Dictionary<string, object?> Fields, string Error)
{
    public static DocumentAnswer Absent { get; } = new(DocumentState.Absent, [], "");
    public static DocumentAnswer Found(Dictionary<string, object?> fields) => new(DocumentState.Found, fields, "");
    public static DocumentAnswer Failed(string error) => new(DocumentState.Failed, [], error);
    public static DocumentAnswer Damaged(string error) => new(DocumentState.Damaged, [], error);
}
