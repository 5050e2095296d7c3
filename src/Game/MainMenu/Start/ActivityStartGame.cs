using Authentication;
using Boot;
using Login;
using Modes;
using PlayerData;
using VelBase.Singletons;
using VelBase.ViewNavigator;
using VelFirebase;

namespace UI;

/// <summary>From the player's account to the running battle; then it leaves.</summary>
public sealed class ActivityStartGame : Activity
{
    public override void DidShow(object?[] args) => StartGame().Forget();

    private async Task StartGame()
    {
        var saves = Singleton.Of<PlayerSaveLoadService>();
        var isOnline = Host.Outside.Device.IsOnline;
        var firebase = Singleton.Of<FirebaseService>();
        firebase.Initialize();
        if (firebase.GetFirebaseUser() == null) await Singleton.Of<LoginService>().Login(AuthMethod.LOGIN_GUEST, isOnline);
        await saves.LoadDataAfterFinishLogin(isOnline);
        Localize.LocalizeService.Initialize();
        await PlayerService.InitializeServices();
        saves.IsStart = true;
        await UIService.OpenScreenMainMenuAsync();
        await Singleton.Of<GameplayModeController>().InitializeActive();
        await UIService.CloseActivityAsync(this, playAnimation: false);
    }
}
