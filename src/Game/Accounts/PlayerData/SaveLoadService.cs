using Boot;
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
    bool IsDeviceCopyHurt { get; }
    bool IsCloudCopyDamaged { get; }
    void LoadOffline(string playerId);
    bool LoadOnline(string playerId, DocumentAnswer answer);
    void KeepCloudCopy();
    void SaveDevice();
    void SaveOnline(Dictionary<string, IReadOnlyDictionary<string, object?>?> documents);
    void SaveOnlineAgain();
    bool ForceSaveData();
    void OnSelectSnapshotAndSave(bool selectLocal, string playerId);
    void OnBindingAccountSuccess(string playerId);
    void DeleteData();
}

/// <summary>
/// Loads and saves one record, on the device and in the cloud. <see cref="SaveData"/> only marks the record, so the next write includes later
/// changes, too.
/// </summary>
public sealed class SaveLoadService<T>(string collectionName, string? title) : ISaveLoadService where T : BasePlayerComponent
{
    readonly SaveSwitch _switch = Singleton.Of<SaveSwitch>();
    string _playerId = "";
    /// <summary>Whether the record must be written to the cloud, and to the device. A null record deletes the stored copy.</summary>
    bool _isNeedSaveOnline, _isNeedSaveOffline;

    public T? SnapshotFromFirestore { get; private set; }
    public T? SnapshotFromDevice { get; private set; }
    T? OfflineNeedSaveData { get; set; }

    public string Name => collectionName;
    public string? Title => title;
    public bool HasDeviceCopy => SnapshotFromDevice != null;

    /// <summary>Whether the device had only damaged copies of the record. The record was then repaired, or starts again.</summary>
    public bool IsDeviceCopyHurt { get; private set; }

    /// <summary>Whether the cloud has the record, but it cannot be read.</summary>
    public bool IsCloudCopyDamaged { get; private set; }

    public T? GetSnapshot() => SnapshotFromDevice ?? SnapshotFromFirestore;

    /// <summary>Returns the loaded record, or a new one. While records are still loading, the new one is not kept.</summary>
    public T GetOrCreate(Func<T> create)
    {
        if (GetSnapshot() is { } loaded) return loaded;
        var record = create();
        if (_switch.IsLoaded) SnapshotFromDevice = record;
        return record;
    }

    /// <summary>Marks the record to be written soon. Call this after every change.</summary>
    public void SaveData(T record)
    {
        if (!_switch.IsOpen) return;
        ReplaceRecord(record);
    }

    /// <summary>Replaces the record, or deletes it if null is given, even while saving is off.</summary>
    public void Begin(T? record)
    {
        ReplaceRecord(record);
        HandToDevice();
    }

    /// <summary>Hands a changed record to the device's next write.</summary>
    public void SaveDevice()
    {
        if (_switch.IsOpen) HandToDevice();
    }

    /// <summary>Adds the record to the documents for the cloud, unless the cloud is up to date.</summary>
    public void SaveOnline(Dictionary<string, IReadOnlyDictionary<string, object?>?> documents)
    {
        if (!_isNeedSaveOnline) return;
        try
        {
            if (OfflineNeedSaveData != null) OfflineNeedSaveData.PlayerId = _playerId;
            documents[collectionName] = OfflineNeedSaveData == null ? null : FirestoreUtils.ToDocument(OfflineNeedSaveData);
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
    public void LoadOffline(string playerId)
    {
        _playerId = playerId;
        OfflineNeedSaveData = SnapshotFromDevice = Host.Saves.Load<T>(collectionName, out bool isHurt);
        // A second load finds the copy that the first one has repaired, but the loss remains.
        IsDeviceCopyHurt |= isHurt;
        _isNeedSaveOffline = false;
        // The last run may have ended before the cloud had everything.
        _isNeedSaveOnline = HasDeviceCopy;
        // The progress on this device belongs to the user who is signed in. If nobody is, it keeps its owner.
        if (playerId.Length == 0) _playerId = SnapshotFromDevice?.PlayerId ?? "";
        else if (SnapshotFromDevice != null) SnapshotFromDevice.PlayerId = playerId;
    }

    /// <summary>Reads the cloud's copy, if there is one. Returns false if the cloud was not reached.</summary>
    public bool LoadOnline(string playerId, DocumentAnswer answer)
    {
        _playerId = playerId;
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
        LogHelper.Log($"[LOAD FROM FIRESTORE] {typeof(T).Name} ID = {playerId} {(SnapshotFromFirestore != null ? "FOUND" : "not found")}");
        _isNeedSaveOnline |= OfflineNeedSaveData != null
            && (_isNeedSaveOffline || !(OfflineNeedSaveData.LastSaveTime <= SnapshotFromFirestore?.LastSaveTime));
        return true;
    }

    /// <summary>Takes the cloud's copy if the device has none, or only a damaged one.</summary>
    public void KeepCloudCopy()
    {
        if (SnapshotFromFirestore == null || HasDeviceCopy && !IsDeviceCopyHurt) return;
        IsDeviceCopyHurt = false;
        Begin(SnapshotFromFirestore);
    }

    /// <summary>Copies the record from the chosen side, device or cloud, to the other. If the chosen side has none, the other is deleted.</summary>
    public void OnSelectSnapshotAndSave(bool selectLocal, string playerId)
    {
        _playerId = playerId;
        // A record that the device has lost by damage is taken from the cloud, whatever the player chose.
        bool takeLocal = selectLocal && (HasDeviceCopy || !IsDeviceCopyHurt);
        var chosen = takeLocal ? SnapshotFromDevice : SnapshotFromFirestore;
        SnapshotFromFirestore = chosen;
        IsCloudCopyDamaged = false;
        if (chosen != null) IsDeviceCopyHurt &= takeLocal;
        Begin(chosen);
    }

    /// <summary>Assigns the record to the newly linked account.</summary>
    public void OnBindingAccountSuccess(string playerId)
    {
        if (SnapshotFromDevice != null) SnapshotFromDevice.PlayerId = playerId;
        if (SnapshotFromFirestore != null) SnapshotFromFirestore.PlayerId = playerId;
    }

    /// <summary>Writes the record to the device now. Returns false if it could not be written.</summary>
    public bool SaveToDevice(T record)
    {
        if (_switch.IsStopped) return false;
        Stamp(record);
        return Host.Saves.Save(collectionName, record);
    }

    /// <summary>Deletes the copies on the device and in the cloud with the next write.</summary>
    public void DeleteData()
    {
        SnapshotFromFirestore = null;
        Begin(null);
    }

    void ReplaceRecord(T? record)
    {
        OfflineNeedSaveData = SnapshotFromDevice = record;
        _isNeedSaveOffline = _isNeedSaveOnline = true;
    }

    void HandToDevice()
    {
        if (!_isNeedSaveOffline) return;
        if (OfflineNeedSaveData != null) Stamp(OfflineNeedSaveData);
        try
        {
            Host.Saves.SaveSoon(collectionName, OfflineNeedSaveData);
            _isNeedSaveOffline = false;
        }
        catch (Exception error)
        {
            // A record that cannot be written must not stop the others from being saved.
            LogHelper.LogError($"[SAVE TO DEVICE] Collection Name={collectionName} Error={error.Message}");
        }
    }

    void Stamp(T record)
    {
        record.PlayerId = _playerId;
        record.LastSaveTime = TimeManager.TimeService.CurrentTime;
    }
}
