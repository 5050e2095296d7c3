using Outside;

namespace VelFirebase;

/// <summary>Links the player's Google account, or signs in as the user who owns it already.</summary>
public sealed class FirebaseGoogleLogin(ISignIn signIn)
{
    public async Task<ResultCode> LoginGoogle()
    {
        if (await signIn.AskForAccount(Providers.Google) is not { } account) return LogicCode.LOGIN_GOOGLE_FAILED;
        var user = Taken(await signIn.Link(account)) ?? Taken(await signIn.SignIn(account));
        if (user == null) return LogicCode.BINDING_GOOGLE_FAILED;
        // If this fails, the login still succeeds, since the account is linked already.
        Taken(await signIn.ChangeEmail(account.Email));
        return LogicCode.SUCCESS;
    }

    public async Task<ResultCode> UnbindingGoogleAccount() =>
        Taken(await signIn.Unlink(Providers.Google)) != null ? LogicCode.SUCCESS : LogicCode.FAILED;

    static User? Taken(SignInAnswer answer)
    {
        if (answer.User == null) LogHelper.LogWarning($"[FIREBASE AUTH] Google: {answer.Error}");
        return answer.User;
    }
}
