using Boot;
using Outside;

namespace VelFirebase;

/// <summary>The game's one way to the online account: its documents and who is signed in.</summary>
public sealed class FirebaseService
{
    VelFirebaseAuth? _auth;

    /// <summary>Starts the bridges. Without a network they know the user of the run before.</summary>
    public void Initialize()
    {
        _auth = new VelFirebaseAuth();
        _auth.Initialize(Host.Outside.SignIn);
        VelFirebaseRemoteConfig.Initialize().Forget();
        LogHelper.Log("[FIREBASE CORE] Initialize done");
    }

    public CloudDocument GetDocument(string collectionName, string playerId) => new(Host.Outside.Cloud, collectionName, playerId);

    public User? GetFirebaseUser() => _auth?.Instance.User;
    public string GetPlayerId() => GetFirebaseUser()?.Id ?? "";
    public string GetEmail() => GetFirebaseUser()?.Email ?? "";

    /// <summary>The user has an account with a provider, so the progress is kept in the cloud too.</summary>
    public bool IsLinked => GetFirebaseUser() is { IsGuest: false };

    /// <summary>Finds out whether the account is still there. Without a network it is believed to be.</summary>
    public Task Reload() => Auth.Instance.Reload();

    public Task<ResultCode> LoginGuest() => Auth.GuestLogin.LoginGuest();
    public Task<ResultCode> LoginGoogle() => Auth.GoogleLogin.LoginGoogle();
    public Task<ResultCode> UnbindingGoogleAccount() => Auth.GoogleLogin.UnbindingGoogleAccount();

    /// <summary>There is no such sign-in on a desktop.</summary>
    public Task<ResultCode> LoginApple() => Task.FromResult<ResultCode>(LogicCode.FAILED);

    public ResultCode SignOut() => Auth.SignOut();

    /// <summary>Deletes the user. False when the sign-in service kept it.</summary>
    public async Task<bool> DeleteAuthenticationAccount()
    {
        if (GetFirebaseUser() == null) return true;
        var answer = await Auth.Instance.DeleteUser();
        if (answer.Error != SignInError.None) LogHelper.LogError($"[FIREBASE AUTH] The account was not deleted: {answer.Error}");
        return answer.Error == SignInError.None;
    }

    VelFirebaseAuth Auth => _auth ?? throw new InvalidOperationException($"{nameof(FirebaseService)}.{nameof(Initialize)} comes before any sign-in.");
}
