using Boot;
using Outside;
using VelFirebase.VelFirebaseFirestore;

namespace ServerAdminDatabase;

/// <summary>Reads one of the operator's documents once. If it is missing or can't be read, the next call tries again.</summary>
sealed class LoadService<T>(string documentName, Action<T> use)
{
    bool _isLoaded;

    public async Task Load()
    {
        if (_isLoaded) return;
        try
        {
            var answer = await Host.Outside.Operator.Get(documentName);
            if (answer.State == DocumentState.Absent) return;
            if (answer.State != DocumentState.Found) throw new InvalidDataException(answer.Error);
            use(FirestoreUtils.FromDocument<T>(answer.Fields));
            _isLoaded = true;
        }
        catch (Exception error)
        {
            LogHelper.LogError($"[LOAD FROM SERVER_ADMIN] {documentName} is ignored: {error.Message}");
        }
    }
}
