/*
 * Forwards reads and writes to the cloud it holds, adding the collection and id.
 */
using Outside;

namespace VelFirebase;

/// <summary>Address of a document in the cloud.</summary>
public readonly record struct CloudDocument(ICloud Cloud, string Collection, string Id)
{
    public Task<DocumentAnswer> Get() => Cloud.Get(Collection, Id);
    public Task<bool> Set(IReadOnlyDictionary<string, object?> fields) => Cloud.Set(Collection, Id, fields);
    /// <summary>
    /// The callback receives a DocumentAnswer, and may return null instead of fields.
    /// </summary>
    public Task<bool> Change(Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change) => Cloud.Change(Collection, Id, change);
}
