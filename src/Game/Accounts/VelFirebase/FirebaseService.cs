using Boot;
using Outside;

namespace VelFirebase;

/// <summary>Access to the online account: its documents, and the user who is signed in.</summary>
public sealed class FirebaseService
{
    VelFirebaseAuth? _auth;

    /// <summary>Prepares the sign-in and reads the remote settings. The user of the last run is still signed in.</summary>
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

    /// <summary>Whether the user has linked an account, such as Google's.</summary>
    public bool IsLinked => GetFirebaseUser() is { IsGuest: false };

    /// <summary>Checks whether the linked accounts still belong to the user. Without a network, nothing changes.</summary>
    public Task Reload() => Auth.Instance.Reload();

    public Task<ResultCode> LoginGuest() => Auth.GuestLogin.LoginGuest();
    public Task<ResultCode> LoginGoogle() => Auth.GoogleLogin.LoginGoogle();
    public Task<ResultCode> UnbindingGoogleAccount() => Auth.GoogleLogin.UnbindingGoogleAccount();

    /// <summary>Always fails, since a desktop has no sign-in with Apple.</summary>
    public Task<ResultCode> LoginApple() => Task.FromResult<ResultCode>(LogicCode.FAILED);

    public ResultCode SignOut() => Auth.SignOut();

    public async Task<bool> DeleteAuthenticationAccount()
    {
        if (GetFirebaseUser() == null) return true;
        var answer = await Auth.Instance.DeleteUser();
        if (answer.Error != SignInError.None) LogHelper.LogError($"[FIREBASE AUTH] The account was not deleted: {answer.Error}");
        return answer.Error == SignInError.None;
    }

    VelFirebaseAuth Auth => _auth ?? throw new InvalidOperationException($"{nameof(FirebaseService)}.{nameof(Initialize)} must be called before any sign-in.");
}
