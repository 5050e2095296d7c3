namespace Outside;

/// <summary>
/// The online document store. A document is a map from text to values of these kinds, which are kept apart strictly: text,
/// <see cref="long"/>, <see cref="double"/>, <see cref="bool"/>, a UTC <see cref="DateTime"/>, a map, a list and null.
/// </summary>
public interface ICloud
{
    Task<DocumentAnswer> Get(string collection, string id);

    /// <summary>What these collections hold under one id, all as it was at one moment.</summary>
    Task<DocumentAnswer[]> GetTogether(IReadOnlyList<string> collections, string id);

    /// <summary>Replaces the whole document. False when it did not get there.</summary>
    Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields);

    /// <summary>
    /// Replaces what several collections hold under one id, all or none, while the game goes on. No collection is written both so and alone.
    /// </summary>
    /// <param name="documents">By collection. Null stands for a document that goes.</param>
    Task<bool> SetTogether(string id, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object?>?> documents);

    /// <summary>
    /// For a document that several players write: nobody else does so between the read and the write, and no change is lost.
    /// </summary>
    /// <param name="change">Makes the new document out of the old one. Nothing leaves it as it is.</param>
    /// <returns>False when the change did not get there.</returns>
    Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change);

    /// <summary>True when no such document is there any more.</summary>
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

/// <summary>What a read brought.</summary>
public sealed record DocumentAnswer(DocumentState State, Dictionary<string, object?> Fields, string Error)
{
    public static DocumentAnswer Absent { get; } = new(DocumentState.Absent, [], "");
    public static DocumentAnswer Found(Dictionary<string, object?> fields) => new(DocumentState.Found, fields, "");
    public static DocumentAnswer Failed(string error) => new(DocumentState.Failed, [], error);
    public static DocumentAnswer Damaged(string error) => new(DocumentState.Damaged, [], error);
}
