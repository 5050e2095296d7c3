using Boot;
using VelFirebase;
using VelFirebase.VelFirebaseFirestore;
using Outside;

namespace PlayerData;

public static class PlayerConstant
{
    /// <summary>Seconds between periodic writes.</summary>
    public const float SAVE_DEVICE_INTERVAL = 3;
    public const float SAVE_FIRESTORE_INTERVAL = 60;
}

/// <summary>Operations on a record of any type.</summary>
public interface ISaveLoadService
{
    string Name { get; }
    string? Title { get; }
    bool HasDeviceCopy { get; }
    bool HasCloudCopy { get; }
    bool IsDeviceCopyHurt { get; }
    bool IsCloudCopyDamaged { get; }
    void LoadOffline();
    bool LoadOnline(string playerId, DocumentAnswer answer);
    void SaveDevice();
    void SaveOnline(Dictionary<string, IReadOnlyDictionary<string, object?>?> documents);
    void SaveOnlineAgain();
    void OnSelectSnapshotAndSave(bool selectLocal);
    void DeleteData();
}

/// <summary>
/// Loads and saves one record, on the device and in the cloud. <see cref="SaveData"/> only marks the record, so the next write includes later
/// changes, too.
/// </summary>
public sealed class SaveLoadService<T>(string collectionName, string? title) : ISaveLoadService where T : BasePlayerComponent
{
    /// <summary>Whether the record must be written to the cloud, and to the device. A null record deletes the stored copy.</summary>
    bool _isNeedSaveOnline, _isNeedSaveOffline;

    public T? SnapshotFromFirestore { get; private set; }

    public T? SnapshotFromDevice
    {
        get;
        private set
        {
            // The progress on this device belongs to the user who is signed in. If nobody is, it keeps its owner.
            if (Singleton.Of<FirebaseService>().GetPlayerId() is { Length: > 0 } playerId) value?.PlayerId = playerId;
            field = value;
        }
    }

    public string Name => collectionName;
    public string? Title => title;
    public bool HasDeviceCopy => SnapshotFromDevice != null;
    public bool HasCloudCopy => SnapshotFromFirestore != null;

    /// <summary>Whether the device has lost the newest record. The record was then repaired, is from the daily copy, or starts again.</summary>
    public bool IsDeviceCopyHurt { get; private set; }

    /// <summary>Whether the cloud has the record, but it cannot be read.</summary>
    public bool IsCloudCopyDamaged { get; private set; }

    public T? GetSnapshot() => SnapshotFromDevice ?? SnapshotFromFirestore;

    /// <summary>Returns the loaded record, or a new one, which is kept only while saving is on.</summary>
    public T GetOrCreate(Func<T> create)
    {
        if (GetSnapshot() is { } loaded) return loaded;
        var record = create();
        if (Singleton.Of<PlayerSaveLoadService>().IsSaving) SnapshotFromDevice = record;
        return record;
    }

    /// <summary>Marks the record to be written soon. Call this after every change.</summary>
    public void SaveData(T record)
    {
        if (Singleton.Of<PlayerSaveLoadService>().IsSaving) ReplaceRecord(record);
    }

    /// <summary>Replaces the record, or deletes it if null is given, even while saving is off.</summary>
    public void Begin(T? record)
    {
        ReplaceRecord(record);
        SaveDevice();
    }

    /// <summary>Hands a changed record to the device's next write.</summary>
    public void SaveDevice()
    {
        if (!_isNeedSaveOffline) return;
        SnapshotFromDevice?.LastSaveTime = TimeManager.TimeService.CurrentTime;
        try
        {
            Host.Saves.SaveSoon(collectionName, SnapshotFromDevice);
            _isNeedSaveOffline = false;
        }
        catch (Exception error)
        {
            // A record that cannot be written must not stop the others from being saved.
            LogHelper.LogError($"[SAVE TO DEVICE] Collection Name={collectionName} Error={error.Message}");
        }
    }

    /// <summary>Adds the record to the documents for the cloud, unless the cloud is up to date.</summary>
    public void SaveOnline(Dictionary<string, IReadOnlyDictionary<string, object?>?> documents)
    {
        if (!_isNeedSaveOnline) return;
        try
        {
            documents[collectionName] = SnapshotFromDevice == null ? null : FirestoreUtils.ToDocument(SnapshotFromDevice);
            _isNeedSaveOnline = false;
        }
        catch (Exception error)
        {
            // A record that cannot be written must not stop the others from being saved.
            LogHelper.LogError($"[SAVE TO FIRESTORE] {typeof(T).Name}: {error.Message}");
        }
    }

    /// <summary>Marks the record to be sent again after a failed write to the cloud.</summary>
    public void SaveOnlineAgain() => _isNeedSaveOnline = true;

    /// <summary>Writes all changed records to the device now. Returns false if they are not safe there.</summary>
    public bool ForceSaveData() => Singleton.Of<PlayerSaveLoadService>().SaveNow();

    /// <summary>Reads the device's copy. Throws if the disk cannot read it.</summary>
    public void LoadOffline()
    {
        SnapshotFromDevice = Host.Saves.Load<T>(collectionName, out bool isHurt);
        // A second load finds the copy that the first one has repaired, but the loss remains.
        IsDeviceCopyHurt |= isHurt;
        // A daily copy replaces the lost record only once the start has succeeded. After a failed start, the next one asks the cloud again.
        _isNeedSaveOffline |= isHurt && HasDeviceCopy;
        // The last run may have ended before the cloud had everything.
        _isNeedSaveOnline = HasDeviceCopy;
    }

    /// <summary>Reads the cloud's copy, if there is one. Returns false if the cloud was not reached.</summary>
    public bool LoadOnline(string playerId, DocumentAnswer answer)
    {
        SnapshotFromFirestore = null;
        if (answer.State == DocumentState.Found)
        {
            try
            {
                var record = FirestoreUtils.FromDocument<T>(answer.Fields);
                if (Mending.Mend(record) is { } fault) LogHelper.LogError($"[LOAD FROM FIRESTORE] {typeof(T).Name} was repaired: {fault}");
                if (record.PlayerId == playerId) SnapshotFromFirestore = record;
            }
            catch (Exception error)
            {
                answer = DocumentAnswer.Damaged(error.Message);
            }
        }
        IsCloudCopyDamaged = answer.State == DocumentState.Damaged;
        if (answer.Error.Length > 0) LogHelper.LogError($"[LOAD FROM FIRESTORE] ERROR: {typeof(T).Name}: {answer.Error}");
        if (answer.State == DocumentState.Failed) return false;
        LogHelper.Log($"[LOAD FROM FIRESTORE] {typeof(T).Name} ID = {playerId} {(HasCloudCopy ? "FOUND" : "not found")}");
        return true;
    }

    /// <summary>Copies the record from the chosen side, device or cloud, to the other. If the chosen side has none, the other is deleted.</summary>
    public void OnSelectSnapshotAndSave(bool selectLocal)
    {
        // If damage has left nothing of a record on the device, it is taken from the cloud, whatever the player chose.
        if (selectLocal && (HasDeviceCopy || !IsDeviceCopyHurt)) SnapshotFromFirestore = SnapshotFromDevice;
        else if (HasCloudCopy) IsDeviceCopyHurt = false;
        IsCloudCopyDamaged = false;
        Begin(SnapshotFromFirestore);
    }

    /// <summary>Deletes the copies on the device and in the cloud with the next write.</summary>
    public void DeleteData()
    {
        SnapshotFromFirestore = null;
        Begin(null);
    }

    void ReplaceRecord(T? record)
    {
        SnapshotFromDevice = record;
        _isNeedSaveOffline = _isNeedSaveOnline = true;
    }
}
