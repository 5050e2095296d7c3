using Boot;
using VelFirebase.VelFirebaseFirestore;
using Outside;

namespace PlayerData;

public static class PlayerConstant
{
    /// <summary>Seconds between two periodic writes of a record.</summary>
    public const float SAVE_DEVICE_INTERVAL = 3;
    public const float SAVE_FIRESTORE_INTERVAL = 60;
}

/// <summary>What the records have in common for those who save them all.</summary>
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
/// Loads and saves one record, on the device and in the cloud. The record that a feature hands in is the very object that it goes on
/// changing, so each write sends its state of that moment.
/// </summary>
public sealed class SaveLoadService<T>(string collectionName, string? title) : ISaveLoadService where T : BasePlayerComponent
{
    readonly SaveSwitch _switch = Singleton.Of<SaveSwitch>();
    string _playerId = "";
    /// <summary>Where there is no record to be saved, the copy that is there goes.</summary>
    bool _isNeedSaveOnline, _isNeedSaveOffline;

    public T? SnapshotFromFirestore { get; private set; }
    public T? SnapshotFromDevice { get; private set; }
    T? OfflineNeedSaveData { get; set; }

    public string Name => collectionName;
    public string? Title => title;
    public bool HasDeviceCopy => SnapshotFromDevice != null;

    /// <summary>The device had the record, but no copy of it was whole: what is there was mended, or has to begin anew.</summary>
    public bool IsDeviceCopyHurt { get; private set; }

    /// <summary>The cloud has the record, but it cannot be understood.</summary>
    public bool IsCloudCopyDamaged { get; private set; }

    public T? GetSnapshot() => SnapshotFromDevice ?? SnapshotFromFirestore;

    /// <summary>The loaded record, or a new one that all who ask from now on share. Before the load has ended it is only lent.</summary>
    public T GetOrCreate(Func<T> create)
    {
        if (GetSnapshot() is { } loaded) return loaded;
        var record = create();
        if (_switch.IsLoaded) SnapshotFromDevice = record;
        return record;
    }

    /// <summary>To be called after every change of the record: it will be written soon.</summary>
    public void SaveData(T record)
    {
        if (!_switch.IsOpen) return;
        TakeUp(record);
    }

    /// <summary>Makes this the player's record, or leaves him none, whether saving is open or not, and hands it to the device's next write.</summary>
    public void Begin(T? record)
    {
        TakeUp(record);
        HandToDevice();
    }

    /// <summary>Hands a changed record to the device's next write.</summary>
    public void SaveDevice()
    {
        if (_switch.IsOpen) HandToDevice();
    }

    /// <summary>Adds a record that the cloud does not have yet to what is sent there.</summary>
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
            // A record that cannot be written must not keep the others from it.
            LogHelper.LogError($"[SAVE TO FIRESTORE] {typeof(T).Name}: {error.Message}");
        }
    }

    /// <summary>What was sent did not get there.</summary>
    public void SaveOnlineAgain() => _isNeedSaveOnline = true;

    /// <summary>Writes what has changed, without waiting for its time. False when the device does not hold it now.</summary>
    public bool ForceSaveData() => Singleton.Of<PlayerSaveLoadService>().SaveNow();

    /// <summary>Reads the device's copy. Throws when the disk does not give it.</summary>
    public void LoadOffline(string playerId)
    {
        _playerId = playerId;
        OfflineNeedSaveData = SnapshotFromDevice = Host.Saves.Load<T>(collectionName, out bool isHurt);
        // A second try finds what the first one has mended.
        IsDeviceCopyHurt |= isHurt;
        _isNeedSaveOffline = false;
        // The run before may have ended before the cloud had everything.
        _isNeedSaveOnline = HasDeviceCopy;
        // What lies on this device is the progress of whoever is signed in. Where nobody is, it stays whose it was.
        if (playerId.Length == 0) _playerId = SnapshotFromDevice?.PlayerId ?? "";
        else if (SnapshotFromDevice != null) SnapshotFromDevice.PlayerId = playerId;
    }

    /// <summary>Takes up the cloud's copy. False when the cloud was not reached, which does not mean that there is none.</summary>
    public bool LoadOnline(string playerId, DocumentAnswer answer)
    {
        _playerId = playerId;
        SnapshotFromFirestore = null;
        if (answer.State == DocumentState.Found)
        {
            try
            {
                var record = FirestoreUtils.FromDocument<T>(answer.Fields);
                if (Mending.Mend(record) is { } fault) LogHelper.LogError($"[LOAD FROM FIRESTORE] {typeof(T).Name} was mended: {fault}");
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

    /// <summary>Gives the cloud's copy to a device that has none, or none that is whole.</summary>
    public void KeepCloudCopy()
    {
        if (SnapshotFromFirestore == null || HasDeviceCopy && !IsDeviceCopyHurt) return;
        IsDeviceCopyHurt = false;
        Begin(SnapshotFromFirestore);
    }

    /// <summary>Lets one side replace the other, also where the chosen side has nothing.</summary>
    public void OnSelectSnapshotAndSave(bool selectLocal, string playerId)
    {
        _playerId = playerId;
        // What the device lost to damage was not the player's choice to give up.
        bool takeLocal = selectLocal && (HasDeviceCopy || !IsDeviceCopyHurt);
        var chosen = takeLocal ? SnapshotFromDevice : SnapshotFromFirestore;
        SnapshotFromFirestore = chosen;
        IsCloudCopyDamaged = false;
        if (chosen != null) IsDeviceCopyHurt &= takeLocal;
        Begin(chosen);
    }

    /// <summary>The player signed in as another account, to which the progress now belongs.</summary>
    public void OnBindingAccountSuccess(string playerId)
    {
        if (SnapshotFromDevice != null) SnapshotFromDevice.PlayerId = playerId;
        if (SnapshotFromFirestore != null) SnapshotFromFirestore.PlayerId = playerId;
    }

    /// <summary>Writes the record to the device now. False when the disk refuses it.</summary>
    public bool SaveToDevice(T record)
    {
        if (_switch.IsShut) return false;
        Stamp(record);
        return Host.Saves.Save(collectionName, record);
    }

    /// <summary>Leaves neither the device nor the cloud a copy, once they are written.</summary>
    public void DeleteData()
    {
        SnapshotFromFirestore = null;
        Begin(null);
    }

    void TakeUp(T? record)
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
            // A record that cannot be written must not keep the others from it.
            LogHelper.LogError($"[SAVE TO DEVICE] Collection Name={collectionName} Error={error.Message}");
        }
    }

    void Stamp(T record)
    {
        record.PlayerId = _playerId;
        record.LastSaveTime = TimeManager.TimeService.CurrentTime;
    }
}
