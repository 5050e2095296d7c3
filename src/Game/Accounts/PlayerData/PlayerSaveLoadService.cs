using Boot;
using VelFirebase;

namespace PlayerData;

/// <summary>
/// Loads, saves and deletes all records of the player, on the device and in the cloud. If the cloud has another device's progress, the player chooses
/// which to keep. Each wing registers its records with <see cref="AddCollection"/>.
/// </summary>
public sealed partial class PlayerSaveLoadService : IUpdateRealTime
{
    /// <summary>Number of records read in one frame, so that the window does not freeze.</summary>
    const int ReadAFrame = 8;

    readonly Dictionary<Type, ISaveLoadService> _byRecord = [];

    readonly ISaveLoadService[] _collections;
    SaveState _state;
    bool _areLossesTold, _isTakenTold;
    bool _isSavingOnlineNext;
    float _secondsToDevice, _secondsToCloud = PlayerConstant.SAVE_FIRESTORE_INTERVAL;

    public PlayerSaveLoadService()
    {
        foreach (string name in PlayerCollectionName.LoadOrder)
            if (Singleton.Of<Catalogue>().TryGetValue(name, out var entry)) _byRecord.Add(entry.Record, entry.Build());
        _collections = [.. _byRecord.Values];
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
        this.Sub<MoneyMessage>(MessageId.money_use, OnSpent);
    }

    /// <summary>Whether records may be saved now.</summary>
    public bool IsSaving => _state == SaveState.Saving;

    /// <summary>Whether periodic saving is on.</summary>
    public bool IsStart { get; set; }

    /// <summary>Whether the cloud keeps this journey: it can be written, and no other device's progress would be lost.</summary>
    public bool MayOverwriteCloud { get; private set; }

    /// <summary>Task that ends with the last write to the cloud.</summary>
    public Task SavingOnline { get; private set; } = Task.CompletedTask;

    /// <summary>Whether another device was the last to write to the cloud. The next start then asks which progress to keep.</summary>
    public bool IsCloudTaken => AuthCollection.SnapshotFromFirestore is { } cloud && cloud.DeviceId != Host.Outside.Device.InstallationId;

    /// <summary>
    /// Whether a record in the cloud cannot be read. The game then changes nothing there until the player chooses <see cref="WriteCloudAnew"/>.
    /// </summary>
    public bool IsCloudDamaged => _collections.Any(collection => collection.IsCloudCopyDamaged);

    /// <summary>Whether another device was the last to write to the cloud, or an earlier choice between device and cloud is open.</summary>
    bool IsConflicted => IsCloudTaken || AuthCollection is { HasCloudCopy: true, SnapshotFromDevice.IsSelectedConflictData: false };

    /// <summary>Whether progress may be saved to the cloud now.</summary>
    bool CanSaveOnline =>
        IsSaving && Host.Outside.Device.IsOnline && Firebase.IsLinked && PlayerService.PlayerAuthService.IsSelectedConflictData;

    static FirebaseService Firebase => Singleton.Of<FirebaseService>();

    /// <summary>Registers a record under a name from <see cref="PlayerCollectionName.LoadOrder"/>.</summary>
    /// <param name="title">Key of the text that names the record to the player if it is lost; null if nobody would miss it.</param>
    public static void AddCollection<T>(string name, string? title = null) where T : BasePlayerComponent
    {
        if (!PlayerCollectionName.LoadOrder.Contains(name))
            throw new ArgumentException($"'{name}' is not among {nameof(PlayerCollectionName)}.{nameof(PlayerCollectionName.LoadOrder)}.");
        Singleton.Of<Catalogue>().Register(name, (typeof(T), () => new SaveLoadService<T>(name, title)), "record");
    }

    public SaveLoadService<T> Of<T>() where T : BasePlayerComponent => (SaveLoadService<T>)_byRecord[typeof(T)];

    /// <summary>Returns the id of the player whose progress is on this device, or an empty text.</summary>
    public string ReadOwner()
    {
        if (!AuthCollection.HasDeviceCopy) AuthCollection.LoadOffline();
        return AuthCollection.SnapshotFromDevice?.PlayerId ?? "";
    }

    /// <summary>
    /// Loads the records after the sign-in. <see cref="LogicCode.DATA_CONFLICTED"/> means that the player must choose between device and cloud. After
    /// any other failure the load may be tried again.
    /// </summary>
    public async Task<ResultCode> LoadDataAfterFinishLogin(bool haveInternet)
    {
        try
        {
            foreach (var some in _collections.Chunk(ReadAFrame))
            {
                foreach (var collection in some) collection.LoadOffline();
                await Wait.NextFrame();
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"[LOAD FROM DEVICE] Error={error.Message}");
            return LogicCode.FAILED;
        }

        // A guest has nothing in the cloud, so only a linked account may still have missing records there.
        bool wasLinked = Firebase.IsLinked;
        bool isIncomplete = wasLinked && (!AuthCollection.HasDeviceCopy || _collections.Any(collection => collection.IsDeviceCopyHurt));
        if (haveInternet) await Firebase.Reload();
        if (haveInternet && Firebase.GetPlayerId().Length > 0 && await LoadOnline([AuthCollection]))
        {
            int code = await Compare();
            if (code != LogicCode.SUCCESS) return code;
            MayOverwriteCloud = !IsCloudDamaged && Firebase.IsLinked == wasLinked;
            isIncomplete |= _collections.Any(collection => collection.IsCloudCopyDamaged && !collection.HasDeviceCopy);
        }
        else if (haveInternet && isIncomplete)
        {
            return LogicCode.NEED_CONNECT_INTERNET;
        }

        if (AuthCollection.GetSnapshot() == null)
        {
            AuthCollection.Begin(PlayerAuthHelper.CreateNewPlayerAuth());
            SendOnline();
            AppsFlyerService.LogEventFirstOpen();
        }
        Host.Saves.FlushSoon();
        // Services that already exist take over the loaded records before they can save their own.
        this.Pub(MessageId.player_save_load_finish_loading_data);
        _state = SaveState.Saving;
        var account = PlayerService.PlayerAuthService;
        account.OnLogin();
        // A cloud that could not be read may still have the missing records, so the next start that reads it lets the player choose.
        if (MayOverwriteCloud) account.IsSelectedConflictData = true;
        else if (isIncomplete) account.IsSelectedConflictData = false;
        return LogicCode.SUCCESS;
    }

    /// <summary>Returns the titles of the records that were lost, even in part. Only the first call returns them.</summary>
    public string[] TakeLosses()
    {
        if (_areLossesTold) return [];
        _areLossesTold = true;
        return [.. _collections.Where(collection => collection.IsDeviceCopyHurt).Select(collection => collection.Title).OfType<string>()];
    }

    /// <summary>Carries out the player's choice between the device's progress and the cloud's.</summary>
    public void SelectSnapshotAndSave(bool selectLocal, bool needReload, Action<bool>? onFinish)
    {
        foreach (var account in new[] { AuthCollection.SnapshotFromDevice, AuthCollection.SnapshotFromFirestore })
        {
            if (account == null) continue;
            account.DeviceId = Host.Outside.Device.InstallationId;
            account.Email = Firebase.GetEmail();
            account.IsSelectedConflictData = true;
        }
        MayOverwriteCloud = true;
        Together(_collections, collection => collection.OnSelectSnapshotAndSave(selectLocal));
        Host.Saves.FlushSoon();
        SendOnline();
        // Running features still hold the device's records, so nothing may be saved until the restart.
        if (IsSaving && !selectLocal) _state = SaveState.Stopped;
        if (needReload) this.Pub(MessageId.select_snapshot_finish, selectLocal);
        if (_state == SaveState.Loading) _state = SaveState.Saving;
        IsStart = true;
        PlayerService.PlayerAuthService.IsSelectedConflictData = true;
        onFinish?.Invoke(selectLocal);
    }

    /// <summary>Replaces everything in the cloud with the progress on this device.</summary>
    public ResultCode WriteCloudAnew()
    {
        if (!Host.Outside.Device.IsOnline) return LogicCode.NEED_CONNECT_INTERNET;
        SelectSnapshotAndSave(selectLocal: true, needReload: false, onFinish: null);
        return LogicCode.SUCCESS;
    }

    /// <summary>
    /// Loads the linked account's records. <see cref="LogicCode.DATA_CONFLICTED"/> means that the player must choose between device and cloud.
    /// </summary>
    public async Task<ResultCode> LoadDataAfterBinding()
    {
        var account = PlayerService.PlayerAuthService;
        // This stays false if the cloud cannot be read, so that a later start lets the player choose.
        account.IsSelectedConflictData = false;
        MayOverwriteCloud = false;
        AuthCollection.ForceSaveData();
        if (!await LoadOnline(_collections)) return LogicCode.NEED_CONNECT_INTERNET;
        if (IsCloudDamaged) return LogicCode.FAILED;
        if (AuthCollection.HasCloudCopy) return LogicCode.DATA_CONFLICTED;
        SelectSnapshotAndSave(selectLocal: true, needReload: false, onFinish: null);
        return LogicCode.SUCCESS;
    }

    public void UpdateRealTime(float deltaTime)
    {
        if (!IsStart) return;
        _secondsToDevice -= deltaTime;
        if (_secondsToDevice <= 0) SaveSoon();
        _secondsToCloud -= deltaTime;
        if (_secondsToCloud <= 0 && CanSaveOnline)
        {
            _secondsToCloud = PlayerConstant.SAVE_FIRESTORE_INTERVAL;
            SaveOnline();
        }
    }

    /// <summary>Writes all changes to the device now, and to the cloud if possible. Returns false if they are not safe on the device.</summary>
    public bool ForceSaveAll(bool ignoreIsCheating)
    {
        if (PlayerService.IsCheating && !ignoreIsCheating) return false;
        // At the start, an open choice between device and cloud stops all saving; later, only saving to the cloud.
        if (!IsSaving && AuthCollection.GetSnapshot() is { IsSelectedConflictData: false })
        {
            LogHelper.Log("Can not save because is IsSelectedConflictData=False");
            return false;
        }
        bool isSaved = SaveNow();
        if (CanSaveOnline) SaveOnline();
        return isSaved;
    }

    /// <summary>Writes all changes to the device now. Returns false if they are not safe there.</summary>
    public bool SaveNow()
    {
        if (IsSaving) HandToDevice();
        bool isSaved = IsSaving && Host.Saves.FlushTogether();
        Host.Saves.FlushSoon();
        return isSaved;
    }

    /// <summary>Deletes the player's progress on the device and in the cloud. Nothing is saved any more in this run.</summary>
    public void DeletePlayer() => DeletePlayerAsync().Forget();

    /// <inheritdoc cref="DeletePlayer"/>
    /// <returns>Whether all copies are gone.</returns>
    public async Task<bool> DeletePlayerAsync()
    {
        IsStart = false;
        _state = SaveState.Stopped;
        Together(_collections, collection => collection.DeleteData());
        bool isGone = Host.Saves.Flush();
        if (Firebase.GetPlayerId().Length > 0) After(async () => isGone &= await WriteOnline());
        await SavingOnline;
        return isGone;
    }

    /// <summary>
    /// Finds out whether the player must choose between device and cloud. If not, the cloud replaces records that are missing or damaged here.
    /// </summary>
    async Task<int> Compare()
    {
        if (IsConflicted)
        {
            if (!await LoadOnline(_collections)) return LogicCode.NEED_CONNECT_INTERNET;
            // With a damaged cloud there is no choice: taking its progress would delete the device's copy of each unreadable record.
            if (!IsCloudDamaged)
            {
                if (AuthCollection.SnapshotFromDevice is { } account)
                {
                    account.IsSelectedConflictData = false;
                    AuthCollection.Begin(account);
                    Host.Saves.Flush();
                }
                return LogicCode.DATA_CONFLICTED;
            }
        }
        if (!Firebase.IsLinked) return LogicCode.SUCCESS;
        // Another device's journey replaces no record of which this device still has a part.
        bool isOther = IsConflicted;
        ISaveLoadService[] missing = [.. _collections.Where(collection => !collection.HasDeviceCopy || collection.IsDeviceCopyHurt && !isOther)];
        if (!await LoadOnline(missing)) return LogicCode.NEED_CONNECT_INTERNET;
        Together(missing.Where(each => each.HasCloudCopy), each => each.OnSelectSnapshotAndSave(selectLocal: false));
        return LogicCode.SUCCESS;
    }

    static async Task<bool> LoadOnline(ISaveLoadService[] collections)
    {
        string playerId = Firebase.GetPlayerId();
        var answers = await Host.Outside.Cloud.GetTogether([.. collections.Select(collection => collection.Name)], playerId);
        bool isRead = true;
        foreach (var (collection, answer) in collections.Zip(answers)) isRead &= collection.LoadOnline(playerId, answer);
        return isRead;
    }

    /// <summary>Writes to the cloud, unless another device was the last to do so. The next start then asks which progress to keep.</summary>
    void SaveOnline()
    {
        // A write that has not begun yet will include the latest changes.
        if (_isSavingOnlineNext) return;
        _isSavingOnlineNext = true;
        After(async () =>
        {
            _isSavingOnlineNext = false;
            await Firebase.Reload();
            MayOverwriteCloud = Firebase.IsLinked && await LoadOnline([AuthCollection]) && !IsCloudDamaged && !IsConflicted;
            if (MayOverwriteCloud && !await WriteOnline()) MayOverwriteCloud = false;
            // With a damaged cloud, the next start offers no choice.
            if (!IsCloudTaken || IsCloudDamaged || _isTakenTold) return;
            _isTakenTold = true;
            UIService.TellInTurn(GetLocalizedString("account_taken_text"), isDue: () => !MayOverwriteCloud).Forget();
        });
    }

    /// <summary>Sends new or just chosen progress to the cloud.</summary>
    void SendOnline() => After(async () =>
    {
        if (MayOverwriteCloud && Firebase.IsLinked && Host.Outside.Device.IsOnline) await WriteOnline();
    });

    /// <summary>Runs the writes to the cloud in order, so that none replaces a newer one.</summary>
    void After(Func<Task> step)
    {
        SavingOnline = Next(SavingOnline);

        async Task Next(Task before)
        {
            await before;
            try { await step(); }
            catch (Exception error) { Loop.Report(error, "saving to the cloud"); }
        }
    }

    /// <summary>Sends all changed records, or none of them. Returns false if they did not arrive.</summary>
    async Task<bool> WriteOnline()
    {
        // Other devices notice by this id that the cloud has newer progress than they have.
        AuthCollection.SnapshotFromDevice?.DeviceId = Host.Outside.Device.InstallationId;
        var documents = new Dictionary<string, IReadOnlyDictionary<string, object?>?>();
        foreach (var collection in _collections) collection.SaveOnline(documents);
        string playerId = Firebase.GetPlayerId();
        LogHelper.Log($"[SAVE TO FIRESTORE] {string.Join(", ", documents.Keys)} ID = {playerId}");
        if (await Host.Outside.Cloud.SetTogether(playerId, documents)) return true;
        foreach (var collection in _collections.Where(collection => documents.ContainsKey(collection.Name))) collection.SaveOnlineAgain();
        LogHelper.LogError("[SAVE TO FIRESTORE] The records did not arrive and will be sent again.");
        return false;
    }

    /// <summary>Saves a purchase in the next frame, when the bought item is recorded too. Purchases for gold can wait.</summary>
    void OnSpent(MoneyMessage spent)
    {
        if (!IsStart || spent.type == MoneyType.gold) return;
        Loop.Ticking -= SavePurchase;
        Loop.Ticking += SavePurchase;
    }

    void SavePurchase()
    {
        Loop.Ticking -= SavePurchase;
        SaveSoon();
    }

    /// <summary>Writes all changes to the device, without making a frame wait for the disk.</summary>
    public void SaveSoon()
    {
        _secondsToDevice = PlayerConstant.SAVE_DEVICE_INTERVAL;
        HandToDevice();
        Host.Saves.FlushSoon();
    }

    void HandToDevice() => Together(_collections, collection => collection.SaveDevice());

    /// <summary>
    /// Hands all records to the same write, so that a crash can neither separate a purchase from its payment nor mix the device's progress with the
    /// cloud's.
    /// </summary>
    static void Together(IEnumerable<ISaveLoadService> collections, Action<ISaveLoadService> handOver) => Host.Saves.SaveTogether(() =>
    {
        foreach (var collection in collections) handOver(collection);
    });

    /// <summary>Steps of each run, always in this order.</summary>
    enum SaveState
    {
        /// <summary>Nothing is saved yet, since features may still have new records, which would overwrite the player's.</summary>
        Loading,
        Saving,

        /// <summary>Nothing is saved until the game is started again.</summary>
        Stopped,
    }

    sealed class Catalogue : Dictionary<string, (Type Record, Func<ISaveLoadService> Build)>;
}
