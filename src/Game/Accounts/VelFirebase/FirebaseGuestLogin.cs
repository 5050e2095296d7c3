using Outside;

namespace VelFirebase;

/// <summary>Signs the player in without asking, as the owner of the saved progress or as a new guest.</summary>
public sealed class FirebaseGuestLogin(ISignIn signIn)
{
    public async Task<ResultCode> LoginGuest()
    {
        if (signIn.User != null) return LogicCode.SUCCESS;
        string owner = Singleton.Of<PlayerSaveLoadService>().ReadOwner();
        var answer = await (owner.Length == 0 ? signIn.SignInAsGuest() : signIn.SignInAgain(owner));
        if (answer.User != null) return LogicCode.SUCCESS;
        LogHelper.LogError($"[FIREBASE AUTH] The guest sign-in failed: {answer.Error}");
        return LogicCode.FAILED;
    }
}
