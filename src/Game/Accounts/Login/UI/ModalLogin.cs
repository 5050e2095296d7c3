/*
 * Offers a new player the choice between signing in with Google and playing as a guest. Both
 * buttons run their step through Await of the base class, which blocks taps meanwhile, and both
 * end in OnBound once they succeed. OnBound announces the login, brightens the light in the
 * doorway and then closes the window. A refused attempt leaves it open for another try.
 */
using Login;
using VelFirebase;

namespace UI;

/// <summary>Window for a player who has no account yet, not even a guest's.</summary>
public sealed class ModalLogin : AccountFrame
{
    const float Height = 552, Opening = 0.6f, ButtonHeight = 116;
    static readonly Color s_warmth = Color.Parse("#FFD98A");

    readonly Image _light;

    public ModalLogin() : base(GetLocalizedString("who_is_there"), "doorstep", Height)
    {
        _light = Window.Inside.Add(Pieces.Glow(650, 330, 900, s_warmth));
        // The glow starts invisible because OnBound raises its alpha from here.
        _light.Alpha = 0;
        AddWick(300, 500);
        Body.Add(Pieces.Paragraph(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("who_is_there_text"), Align.Center).Sized(Width - 80, 0));
        var loginGoogleBtn = Body.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("me_with_google")).Sized(Width, ButtonHeight).Named("google"));
        loginGoogleBtn.AddIcon("icons/globe");
        loginGoogleBtn.OnClick += () => Bind(AuthMethod.LOGIN_GOOGLE).Forget();
        var loginGuestBtn = Body.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("just_a_guest")).Sized(Width, ButtonHeight).Named("guest"));
        loginGuestBtn.OnClick += () => OnClickLoginGuest().Forget();
    }

    async Task OnClickLoginGuest()
    {
        // An exception in the login arrives here as FAILED, since Await catches it.
        if (UIService.Refuses(await Await(() => Service.Login(AuthMethod.LOGIN_GUEST)))) return;
        // Without a network there is still no account, and the player is asked again next time.
        if (Singleton.Of<FirebaseService>().GetFirebaseUser() == null) OnBound();
        else Welcome();
    }

    protected override void OnBound()
    {
        // Published before the animation, so listeners need not wait for the window to close.
        this.Pub(MessageId.log_in_success);
        Tween.Run(this, "open", Opening, t => _light.Alpha = t, realTime: true).Then(Close);
    }
}
