/*
 * Tracks which account is signed in through the given sign-in object and tells analytics about
 * each new one. Initialize must run first, because it sets the object that the other methods use;
 * from then on the Changed event drives AuthStateChanged.
 */
using Boot;
using Outside;

namespace VelFirebase;

/// <summary>Holds the ways to sign in, and reports the signed-in user to analytics.</summary>
public sealed class VelFirebaseAuth
{
    public ISignIn Instance { get; private set; } = null!;

    public User? User { get; private set; }
    public FirebaseGuestLogin GuestLogin { get; private set; } = null!;
    public FirebaseGoogleLogin GoogleLogin { get; private set; } = null!;

    public void Initialize(ISignIn signIn)
    {
        Instance = signIn;
        Instance.Changed += AuthStateChanged;
        // Reads the state once by hand, because an account that is already signed in need not
        // raise the event.
        AuthStateChanged();
        GuestLogin = new FirebaseGuestLogin(signIn);
        GoogleLogin = new FirebaseGoogleLogin(signIn);
        LogHelper.Log("[FIREBASE AUTH] Initialize done");
    }

    void AuthStateChanged()
    {
        var before = User;
        User = Instance.User;
        // The event may repeat for the same account; only a changed id is logged and reported.
        if (User?.Id == before?.Id) return;
        if (before != null && User == null) LogHelper.Log($"[FIREBASE AUTH] Signed out ID = {before.Id}");
        if (User == null) return;
        LogHelper.Log($"[FIREBASE AUTH] Signed in ID = {User.Id}");
        Host.Outside.Analytics.SetUser(User.Id);
    }

    public ResultCode SignOut()
    {
        try
        {
            Instance.SignOut();
            return LogicCode.SUCCESS;
        }
        catch (Exception error)
        {
            LogHelper.LogError($"SIGN OUT EXCEPTION: {error.Message}");
            return LogicCode.FAILED;
        }
    }
}
