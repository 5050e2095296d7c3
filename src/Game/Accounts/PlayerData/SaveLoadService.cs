using Boot;
using VelFirebase;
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
    string? Title { get; }
    bool HasDeviceCopy { get; }
    bool IsDeviceCopyHurt { get; }
    bool IsCloudCopyDamaged { get; }
    void LoadOffline(string playerId);
    Task<bool> LoadOnline(string playerId);
    void KeepCloudCopy();
    void SaveDevice();
    void SaveOnline();
    bool ForceSaveData();
    void OnSelectSnapshotAndSave(bool selectLocal, string playerId);
    void OnBindingAccountSuccess(string playerId);
    void DeleteDataAll();
    Task<bool> DeleteDataAllAsync();
}

/// <summary>
/// Loads and saves one record, on the device and in the cloud. The record that a feature hands in is the very object that it goes on
/// changing, so each write sends its state of that moment.
/// </summary>
public sealed class SaveLoadService<T>(string collectionName, string? title) : ISaveLoadService where T : BasePlayerComponent
{
    readonly SaveSwitch _switch = Singleton.Of<SaveSwitch>();
    string _playerId = "";
    bool _isNeedSaveOnline;
    bool _isNeedSaveOffline;

    public T? SnapshotFromFirestore { get; private set; }
    public T? SnapshotFromDevice { get; private set; }
    T? OfflineNeedSaveData { get; set; }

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
        T record = create();
        if (_switch.IsLoaded) SnapshotFromDevice = record;
        return record;
    }

    /// <summary>To be called after every change of the record: it will be written soon.</summary>
    public void SaveData(T record)
    {
        if (!_switch.IsOpen) return;
        TakeUp(record);
    }

    /// <summary>Makes this the player's record while the load still runs, and hands it to the device's next write.</summary>
    public void Begin(T record)
    {
        TakeUp(record);
        HandToDevice();
        SaveToFirestore(record).Forget();
    }

    /// <summary>Hands a changed record to the device's next write.</summary>
    public void SaveDevice()
    {
        if (_switch.IsOpen) HandToDevice();
    }

    /// <summary>Sends a changed record to the cloud.</summary>
    public void SaveOnline()
    {
        if (_switch.IsOpen && _isNeedSaveOnline && OfflineNeedSaveData != null) SaveToFirestore(OfflineNeedSaveData).Forget();
    }

    /// <summary>Writes what has changed, without waiting for its time. False when the device does not hold it now.</summary>
    public bool ForceSaveData()
    {
        bool isSaved = Singleton.Of<PlayerSaveLoadService>().SaveNow();
        SaveOnline();
        return isSaved;
    }

    /// <summary>Reads the device's copy. Throws when the disk does not give it.</summary>
    public void LoadOffline(string playerId)
    {
        _playerId = playerId;
        OfflineNeedSaveData = SnapshotFromDevice = Host.Saves.Load<T>(collectionName, out bool isHurt);
        // A second try finds what the first one has mended.
        IsDeviceCopyHurt |= isHurt;
        _isNeedSaveOffline = false;
        // The run before may have ended before the cloud had everything.
        _isNeedSaveOnline = true;
        // What lies on this device is the progress of whoever is signed in. Where nobody is, it stays whose it was.
        if (playerId.Length == 0) _playerId = SnapshotFromDevice?.PlayerId ?? "";
        else if (SnapshotFromDevice != null) SnapshotFromDevice.PlayerId = playerId;
    }

    /// <summary>Reads the cloud's copy. False when the cloud was not reached, which does not mean that there is none.</summary>
    public async Task<bool> LoadOnline(string playerId)
    {
        _playerId = playerId;
        SnapshotFromFirestore = null;
        DocumentAnswer answer = await Document.Get();
        if (answer.State == DocumentState.Found)
        {
            try
            {
                T record = FirestoreUtils.FromDocument<T>(answer.Fields);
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
        _isNeedSaveOnline |= SnapshotFromFirestore == null || _isNeedSaveOffline
            || SnapshotFromDevice?.LastSaveTime > SnapshotFromFirestore.LastSaveTime;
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
        T? chosen = takeLocal ? SnapshotFromDevice : SnapshotFromFirestore;
        SnapshotFromDevice = SnapshotFromFirestore = OfflineNeedSaveData = chosen;
        IsCloudCopyDamaged = false;
        if (chosen == null)
        {
            DeleteDataOffline();
            Document.Delete().Forget();
            return;
        }
        IsDeviceCopyHurt &= takeLocal;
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

    public void DeleteDataAll() => DeleteDataAllAsync().Forget();

    /// <summary>False when a copy is still there, on the device or in the cloud.</summary>
    public async Task<bool> DeleteDataAllAsync()
    {
        SnapshotFromDevice = SnapshotFromFirestore = OfflineNeedSaveData = null;
        _isNeedSaveOffline = _isNeedSaveOnline = false;
        bool isGone = DeleteDataOffline();
        return (_playerId.Length == 0 || await Document.Delete()) && isGone;
    }

    CloudDocument Document => Singleton.Of<FirebaseService>().GetDocument(collectionName, _playerId);

    void TakeUp(T record)
    {
        OfflineNeedSaveData = SnapshotFromDevice = record;
        _isNeedSaveOffline = _isNeedSaveOnline = true;
    }

    void HandToDevice()
    {
        if (!_isNeedSaveOffline || OfflineNeedSaveData == null) return;
        Stamp(OfflineNeedSaveData);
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

    /// <summary>A guest's progress stays on the device, and so does everybody's while the cloud may hold something newer.</summary>
    async Task SaveToFirestore(T record)
    {
        if (_playerId.Length == 0 || !_switch.IsCloudOurs || !Singleton.Of<FirebaseService>().IsLinked || !Host.Outside.Device.IsOnline) return;
        record.PlayerId = _playerId;
        Dictionary<string, object?> fields = FirestoreUtils.ToDocument(record);
        LogHelper.Log($"[SAVE TO FIRESTORE] {typeof(T).Name} ID = {_playerId}");
        _isNeedSaveOnline = false;
        if (await Document.Set(fields)) return;
        _isNeedSaveOnline = true;
        LogHelper.LogError($"[SAVE TO FIRESTORE] {typeof(T).Name} did not get there and will be sent again.");
    }

    void Stamp(T record)
    {
        record.PlayerId = _playerId;
        record.LastSaveTime = TimeManager.TimeService.CurrentTime;
    }

    bool DeleteDataOffline()
    {
        try
        {
            Host.Saves.Delete(collectionName);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"[DELETE DATA DEVICE] Collection Name={collectionName}, Error={error.Message}");
            return false;
        }
    }
}
