/*
 * Runs the whole game inside a test, with real save files, local services and a clock of its own.
 * Boot wires everything up, Load signs in and loads the journey, and Start does both. Quit ends a
 * game with all its saves, Kill without those still waiting, and Reopen quits and starts again at
 * a continuous time. The running game lives in static state, so the static helpers act on
 * whichever installation booted last. Nothing moves by itself: Run, Pass or Tick must drive the
 * loop for a flow to go on.
 */
using Boot;
using Login;
using Outside;
using ServerAdminDatabase;
using VelFirebase;

namespace Accounts;

/// <summary>One machine with the game on it. Only one runs at a time.</summary>
sealed class Installation(string folder, string cloudFolder)
{
    public const double Frame = 1 / 60.0;

    public string Saves { get; } = Path.Combine(folder, "saves");
    public bool IsOnline { get; set; } = true;
    public string OperatorFolder { get; set; } = Path.Combine(LaunchOptions.FindContent(), "operator");

    /// <summary>Records that can't be read from the cloud.</summary>
    public HashSet<string> Unreadable { get; } = [];
    /// <summary>Whether the cloud refuses all records of a journey.</summary>
    public bool IsCloudFull { get; set; }
    public CollectedAnalytics Analytics { get; } = new();
    public CollectedAnalytics Attribution { get; } = new();

    /// <summary>Waiting reminders by id.</summary>
    public Dictionary<int, (string Title, string Text, TimeSpan Delay)> Reminders { get; } = [];

    /// <summary>Replaces outside services, from the next start on.</summary>
    public Func<OutsideServices, OutsideServices> Replace { get; set; } = outside => outside;

    /// <summary>Holds the save files.</summary>
    public FailingDisk Disk { get; set; } = new(Path.Combine(folder, "saves"));
    /// <summary>
    /// Null until the first Boot. Each Boot creates another clock, so a reference kept across a
    /// restart is out of date.
    /// </summary>
    public LoopClock Clock { get; private set; } = null!;

    /// <summary>
    /// Static, so that booting one installation also ends the writes of another.
    /// </summary>
    static SaveFolder? s_running;

    static PlayerSaveLoadService Save => Singleton.Of<PlayerSaveLoadService>();
    public static TrackingService Counts => PlayerService.TrackingService;

    /// <summary>Starts the game without loading the journey.</summary>
    public void Boot()
    {
        // Finishes the previous game's writes.
        s_running?.Dispose();
        // The previous game's static state and loop are cleared before anything new is created.
        // What a test registers for the new game must therefore come after Boot.
        StaticState.Reset();
        Loop.Reset();
        Loop.AttachThread();
        Clock = new LoopClock(new DateTimeOffset(2026, 12, 25, 12, 0, 0, TimeSpan.Zero));
        // The folders and IsOnline are read here, so changing them affects the services from the
        // next Boot on. Unreadable and IsCloudFull are looked up at each request and work at once.
        var outside = LocalServices.Open(
            new LocalFolder(folder, LogHelper.LogError), cloudFolder, OperatorFolder, IsOnline,
            (_, _) => Task.FromResult(true), _ => Task.FromResult(true));
        s_running = new SaveFolder(Saves, LogHelper.LogError, Disk);
        // Replace gets the services with the test's cloud, analytics and reminders already in
        // place, so a test can wrap or exchange these too.
        Host.Start(s_running, Replace(outside with
        {
            Cloud = new UnreliableCloud(outside.Cloud, Unreadable, () => IsCloudFull),
            Analytics = Analytics,
            Attribution = Attribution,
            Notifications = new Desk(Reminders),
        }), Clock);
        var beat = Singleton.Of<TimeUpdateService>();
        Loop.Ticking += () => beat.Update(Loop.GameStep, Loop.RealStep);
    }

    /// <summary>
    /// Signs in as a guest only if no user is known yet. If loading fails, its code is returned and
    /// the player's services stay uninitialized.
    /// </summary>
    public async Task<int> Load()
    {
        Singleton.Of<FirebaseService>().Initialize();
        if (Singleton.Of<FirebaseService>().GetFirebaseUser() == null)
            await Singleton.Of<LoginService>().Login(AuthMethod.LOGIN_GUEST, IsOnline);
        await Singleton.Of<ServerAdminLoadService>().OnOnlineLoadData(loadShopBundle: true);
        int code = (await Save.LoadDataAfterFinishLogin(IsOnline)).LogicCode;
        if (code == LogicCode.SUCCESS) await Play();
        return code;
    }

    public static async Task Play()
    {
        await PlayerService.InitializeServices();
        Save.IsStart = true;
    }

    /// <summary>Returns the result of loading.</summary>
    public int Start()
    {
        Boot();
        return Run(Load());
    }

    public static void Quit()
    {
        // The order matters: everything is handed over for saving, then the cloud gets its writes,
        // and disposing of the save folder finishes those to the disk.
        Save.ForceSaveAll(false);
        FinishOnline();
        Host.Saves.Dispose();
    }

    /// <summary>Ends the game at once: whatever the disk doesn't hold yet is lost.</summary>
    public void Kill()
    {
        // The disk has to stop first, because disposing of the folder would otherwise finish the
        // waiting writes. The next Boot needs a working disk, hence the new one.
        Disk.StepsLeft = 0;
        Host.Saves.Dispose();
        Disk = new(Saves);
    }

    /// <summary>Returns the result of loading.</summary>
    public int Reopen(TimeSpan later = default)
    {
        var end = Clock.GetUtcNow();
        Quit();
        Boot();
        // Boot sets the clock back to noon, so the end is read before it and the shift is set
        // before loading. If the game ended at 12:05 and an hour passes, the shift is 65 minutes
        // and loading sees 13:05.
        Clock.Shift = end + later - Clock.GetUtcNow();
        return Run(Load());
    }

    public static void Buy(int count)
    {
        for (int i = 0; i < count; i++) Counts.IncreaseIAP("a purchase");
    }

    public static int Link()
    {
        int code = Run(Singleton.Of<LoginService>().Bind(AuthMethod.BINDING_GOOGLE)).LogicCode;
        FinishOnline();
        return code;
    }

    public static void Choose(bool selectLocal)
    {
        Save.SelectSnapshotAndSave(selectLocal, needReload: true, null);
        FinishOnline();
    }

    public static void Pass(double seconds)
    {
        // Stops at the first tick that reaches the end, so a time that is no multiple of a frame
        // is rounded up.
        for (double end = Loop.RealTime + seconds; Loop.RealTime < end;) Tick();
    }

    public static void Tick()
    {
        Loop.Tick(Frame);
        FinishOnline();
    }

    /// <summary>Waits for the writes to the cloud, since the disk is slower than the game's time in a test.</summary>
    static void FinishOnline() => Loop.Finish(Save.SavingOnline, 10);

    public static T Run<T>(Task<T> flow)
    {
        for (int frames = 0; !flow.IsCompleted; frames++)
        {
            // 10,000 frames are about 167 seconds of the game's time. Without a limit, a flow that
            // waits forever would hang the test run.
            Assert.True(frames < 10_000, "The flow never ends.");
            Tick();
        }
        // Throws the flow's own exception, where Result would wrap it in an AggregateException.
        return flow.GetAwaiter().GetResult();
    }

    sealed class Desk(Dictionary<int, (string, string, TimeSpan)> reminders) : INotifications
    {
        public bool CanShow => true;
        public void Schedule(int id, string title, string text, TimeSpan delay) => reminders[id] = (title, text, delay);
        public void Cancel(int id) => reminders.Remove(id);
    }

    /// <summary>
    /// Fails reads by collection, and writes only when several records are set together. Single
    /// writes, changes and deletions go through even if the cloud is full.
    /// </summary>
    sealed class UnreliableCloud(ICloud cloud, HashSet<string> unreadable, Func<bool> isFull) : ICloud
    {
        static readonly DocumentAnswer s_unread = DocumentAnswer.Failed("The test says so.");

        public Task<DocumentAnswer> Get(string collection, string id) =>
            unreadable.Contains(collection) ? Task.FromResult(s_unread) : cloud.Get(collection, id);

        /// <summary>
        /// Zip pairs by position, so the answers must come in the order of the collections.
        /// </summary>
        public async Task<DocumentAnswer[]> GetTogether(IReadOnlyList<string> collections, string id) =>
            [.. collections.Zip(await cloud.GetTogether(collections, id), (collection, answer) => unreadable.Contains(collection) ? s_unread : answer)];

        public Task<bool> SetTogether(string id, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object?>?> documents) =>
            isFull() ? Task.FromResult(false) : cloud.SetTogether(id, documents);

        public Task<bool> Set(string collection, string id, IReadOnlyDictionary<string, object?> fields) => cloud.Set(collection, id, fields);
        public Task<bool> Change(string collection, string id, Func<DocumentAnswer, IReadOnlyDictionary<string, object?>?> change) =>
            cloud.Change(collection, id, change);
        public Task<bool> Delete(string collection, string id) => cloud.Delete(collection, id);
    }
}
