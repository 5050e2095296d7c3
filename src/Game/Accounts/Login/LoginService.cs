using Boot;
using VelFirebase;

namespace Login;

/// <summary>Signs the player in and out, and links and deletes the account.</summary>
public sealed class LoginService
{
    static FirebaseService Firebase => Singleton.Of<FirebaseService>();

    public Task<ResultCode> Login(int authMethod) => Login(authMethod, Host.Outside.Device.IsOnline);

    public Task<ResultCode> Login(int authMethod, bool haveInternet) =>
        haveInternet ? OnOnlineLogin(authMethod) : Task.FromResult(OnOfflineLogin(authMethod));

    public ResultCode SignOut() => Firebase.SignOut();

    /// <summary>
    /// Links the account and loads its progress from the cloud. After <see cref="LogicCode.DATA_CONFLICTED"/> the player must choose between device
    /// and cloud; then call <see cref="FinishChoice"/>.
    /// </summary>
    public async Task<ResultCode> Bind(int authMethod)
    {
        var login = await Login(authMethod);
        if (login.LogicCode != LogicCode.SUCCESS) return login;
        var load = await Singleton.Of<PlayerSaveLoadService>().LoadDataAfterBinding();
        this.Pub(MessageId.on_binding_success);
        return load;
    }

    /// <summary>Ends the linking after the player's choice. Returns whether the game must be restarted.</summary>
    public bool FinishChoice(bool selectLocal)
    {
        this.Pub(MessageId.player_reload_data_after_binding);
        return !selectLocal;
    }

    /// <summary>Deletes the account and all progress, on the device and in the cloud. The game must then be restarted.</summary>
    public async Task<ResultCode> DeleteAccount()
    {
        // Without a network only the device's copy could be deleted.
        if (!Host.Outside.Device.IsOnline) return LogicCode.NEED_CONNECT_INTERNET;
        bool isGone = await PlayerService.LeaderboardService.RemovePlayer() && await Singleton.Of<PlayerSaveLoadService>().DeletePlayerAsync();
        // After a failure the player stays signed in and can try again.
        if (!isGone || !await Firebase.DeleteAuthenticationAccount()) return LogicCode.FAILED;
        return SignOut();
    }

    /// <summary>Without a network, a guest can continue with the progress on the device.</summary>
    static ResultCode OnOfflineLogin(int authMethod) =>
        authMethod is AuthMethod.LOGIN_GUEST or AuthMethod.LOGIN_AUTO ? LogicCode.SUCCESS : LogicCode.NEED_CONNECT_INTERNET;

    static async Task<ResultCode> OnOnlineLogin(int authMethod)
    {
        switch (authMethod)
        {
            case AuthMethod.LOGIN_GUEST:
                return await Firebase.LoginGuest();
            case AuthMethod.LOGIN_AUTO or AuthMethod.LOGIN_GOOGLE or AuthMethod.BINDING_GOOGLE:
                // Google is linked to the guest's account, so the guest must be signed in first.
                await Firebase.LoginGuest();
                return await Firebase.LoginGoogle();
            case AuthMethod.LOGIN_APPLE or AuthMethod.BINDING_APPLE:
                return await Firebase.LoginApple();
            default:
                LogHelper.LogError($"Login {authMethod} is not implemented");
                return LogicCode.FAILED;
        }
    }
}
