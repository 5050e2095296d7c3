using Boot;
using Login;
using Outside;
using VelFirebase;

namespace UI;

/// <summary>The developer's panel for accounts, to try the game without a network or without signing in.</summary>
public sealed class CheatAccount : CheatPanel
{
    public CheatAccount() : base("Account")
    {
        AddButton("Toggle network", () =>
        {
            if (Host.Outside.Device is not LocalDevice device) return;
            device.IsOnline = !device.IsOnline;
            UIService.ShowToastNotification(device.IsOnline ? "Online" : "Offline");
        });
        AddButton("Unlink", () => Unlink().Forget());
        AddButton("Sign out", () => UIService.Refuses(Singleton.Of<LoginService>().SignOut()));
    }

    static async Task Unlink() => UIService.Refuses(await Singleton.Of<FirebaseService>().UnbindingGoogleAccount());
}
