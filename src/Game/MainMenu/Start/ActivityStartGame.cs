using Boot;
using Login;
using ServerAdminDatabase;
using SleepMode;
using VelFirebase;

namespace UI;

/// <summary>
/// The loading screen, which also runs all steps of the start. If the sign-in fails, the game goes on without the cloud. If a later step fails, the
/// player can try again.
/// </summary>
public sealed partial class ActivityStartGame : Activity
{
    /// <summary>Minimum seconds for the progress bar, so that the player sees the lamps light up.</summary>
    const float LAMPS_SECOND = 0.5f;

    bool _haveInternet;
    float _progress;
    Task _loadCsv = Task.CompletedTask, _loadSchedule = Task.CompletedTask;
    double _startTime;

    static PlayerSaveLoadService Saves => Singleton.Of<PlayerSaveLoadService>();

    public override void DidShow(object?[] args)
    {
        _startTime = Loop.RealTime;
        StartGame().Forget();
    }

    async Task StartGame()
    {
        _versionTxt.Text = $"Ver {Host.Outside.Device.Version}";
        // The first picture is drawn before anything is loaded.
        await Wait.NextFrame();
        TimeService.LoadSyncTimeServer().Forget();
        ShowActivities().Forget();
        _loadCsv = Singleton.Of<LoadResourceService>().PreloadCsv();
        await InitializeFirebase();
        _loadSchedule = Singleton.Of<ServerAdminLoadService>().OnOnlineLoadData(loadShopBundle: true);
        await LoadPlayerData();
    }

    static Task ShowActivities() => Task.WhenAll(
        Show(UiConstant.ACTIVITY_SLEEP_MODE, ActivityType.activity_touch_effect),
        Show(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_short_reward),
        Show(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_notification));

    static Task Show(string layer, ActivityType activity) => ActivityContainer.Find(layer)!.ShowAsync(new WindowOptions($"{activity}", PlayAnimation: false));

    /// <summary>Signs the player in, or goes on without the cloud.</summary>
    async Task InitializeFirebase()
    {
        Advance(0.35f, "loading_third_party");
        _haveInternet = Host.Outside.Device.IsOnline;
        try
        {
            var firebase = Singleton.Of<FirebaseService>();
            firebase.Initialize();
            if (firebase.GetPlayerId() == "") await Singleton.Of<LoginService>().Login(AuthMethod.LOGIN_GUEST, _haveInternet);
        }
        catch (Exception error)
        {
            Loop.Report(error, "signing in; the game goes on without the cloud");
            _haveInternet = false;
        }
    }

    async Task LoadPlayerData()
    {
        Advance(0.65f, "loading_collection_data");
        int code;
        try
        {
            code = (await Saves.LoadDataAfterFinishLogin(_haveInternet)).LogicCode;
        }
        catch (Exception error)
        {
            Loop.Report(error, "loading the player's records");
            code = LogicCode.FAILED;
        }
        if (code == LogicCode.SUCCESS) OnFinishLoadData();
        else if (code == LogicCode.DATA_CONFLICTED)
            await UIService.OpenActivityAsync(nameof(ActivityType.activity_data_conflict_select), playAnimation: false, args: (Action<bool>)(_ => OnFinishLoadData()));
        else
        {
            await AskToRetry("data_load_fail", () => LoadPlayerData().Forget());
            UIService.ShowLogicCodePopup(code);
        }
    }

    async void OnFinishLoadData()
    {
        try
        {
            await HandleOnLoadDone();
        }
        catch (Exception error)
        {
            Loop.Report(error, "starting the game");
            AskToRetry("start_fail", OnFinishLoadData).Forget();
        }
    }

    /// <summary>Offers another try in a dialogue. Closing the dialogue tries again, too.</summary>
    async Task AskToRetry(string content, Action retry)
    {
        // The previous dialogue may still be closing.
        var layer = ModalContainer.Find(UiConstant.MODAL_PREVIEW)!;
        if (layer.IsInTransition) await Wait.Until(() => !layer.IsInTransition, Lifetime);
        await UIService.OpenModalPopupConfirm(retry, GetLocalizedString(content), GetLocalizedString("retry"), onClickNo: retry, haveNoButton: false,
            layerModal: UiConstant.MODAL_PREVIEW);
    }

    async Task HandleOnLoadDone()
    {
        Advance(1, "loading_battle");
        await Task.WhenAll(_loadCsv, _loadSchedule);
        await PlayerService.InitializeServices();
        // The check needs the loaded journey, since some names come from its services, such as those of pets.
        if (PlayerService.IsDeveloper)
            foreach (string fault in Tables.Check()) LogHelper.LogError("TABLES", fault);
        if (Scene.Find<ScreenMainMenu>(alsoInactive: true) is not { } mainMenu)
        {
            await UIService.OpenScreenMainMenuAsync();
            mainMenu = Scene.Find<ScreenMainMenu>() ?? throw new InvalidOperationException("The main screen could not be opened.");
        }
        Analytics.Log("loading_screen_going_to_battle", () => []);
        SingleBehaviour.Of<SleepModeManager>().Initialize(PlayerService.SettingService.IsEnableAutoSleepMode);
        SingleBehaviour.Of<AudioManager>().Init(PlayerService.SettingService);
        bool isStoryDue = PlayerService.TutorialService.IsStoryDue;
        if (!isStoryDue) await Singleton.Of<GameplayModeController>().InitializeActive();
        // From here on the player plays, and changes are saved.
        Saves.IsStart = true;
        // The first save is slow, which nobody notices behind the loading screen.
        Saves.SaveSoon();

        await Task.WhenAll(Wait.Until(() => _loadingBar.Amount >= 1, Lifetime), Painter.Ready(Boot.Application.Canvas));
        Boot.Application.IsStarting = false;
        LogHelper.Log($"LoadTime: {Loop.RealTime - _startTime}");
        // The story opens the battle at its end.
        if (isStoryDue) await UIService.OpenActivityAsync(nameof(ActivityType.activity_story), args: (Action)BeginToPlay);
        else BeginToPlay();
        TakesTouches = false;
        UIService.CloseActivityAsync(this).Forget();

        void BeginToPlay()
        {
            mainMenu.CheckShowPopup(200).Forget();
            // The tutorials begin after this message.
            typeof(ActivityStartGame).Pub(MessageId.can_play_game);
        }
    }

    void Advance(float progress, string status)
    {
        _statusTxt.Text = GetLocalizedString(status);
        _progress = progress;
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_splashArt.IsSeen) return;
        _loadingBar.Amount = Math.Min(_progress, _loadingBar.Amount + Loop.RealStep / LAMPS_SECOND);
        _splashArt.Show(_loadingBar.Amount);
    }
}
