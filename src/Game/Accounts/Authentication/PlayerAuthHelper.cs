using VelFirebase;

namespace Authentication;

public static class PlayerAuthHelper
{
    /// <summary>Creates the record of a new account on this device.</summary>
    public static PlayerAuthCollection CreateNewPlayerAuth()
    {
        var user = Singleton.Of<FirebaseService>().GetFirebaseUser();
        var account = new PlayerAuthCollection { PlayerId = user?.Id ?? "", PlayerName = user?.Name ?? "", Email = user?.Email ?? "" };
        account.OnRegister();
        return account;
    }
}
