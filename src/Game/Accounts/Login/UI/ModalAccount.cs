/*
 * Shows whether the player's account is linked and lets them link it, replace a damaged cloud copy
 * or delete the account. The constructor builds the picture and the buttons without any state;
 * LoadData then derives the texts, visible buttons and lamp from the account service and the save
 * service. It runs when the window is initialized, on two messages and after a successful action,
 * so the window keeps no copy of that state. Linking goes through Bind of the base class, which
 * comes back to OnBound, and there the lights are played as an animation.
 */
using Login;

namespace UI;

/// <summary>The account's window. In its picture a lamp is lit once the cloud keeps the player's progress.</summary>
public sealed class ModalAccount : AccountFrame
{
    const float Height = 512, Kindling = 0.5f;
    /// <summary>
    /// Centres of the sparks, in the order in which they light up. Kindle goes by the index, so a
    /// new point belongs at its place along the way, not simply at the end.
    /// </summary>
    static readonly Vector2[] s_way = [new(365, 274), new(397, 236), new(426, 204), new(455, 179), new(485, 167), new(515, 165), new(546, 166)];
    static readonly Color s_cold = Color.Parse("#A99BFF"), s_warmth = Color.Parse("#FFD98A"), s_dark = Color.Parse("#5A4E78");

    readonly Image[] _sparks;
    readonly Image _lamp, _light, _linked;
    readonly Label _note, _googleStatusTxt;
    readonly BaseButtonUI _googleBindingBtn, _writeAnewBtn, _deleteAccountBtn;

    public ModalAccount() : base(GetLocalizedString("account"), "fork", Height, top: 318)
    {
        var night = Window.Inside;
        night.Add(new Image("home/moon") { KeepShape = true }.At(400, 38, 90, 90));
        night.Add(Pieces.Glow(230, 300, 620, s_warmth.Fade(0.6f)));
        AddWick(221, 474);
        _light = night.Add(Pieces.Glow(690, 150, 520, s_warmth));
        night.Add(new Image("account/cloud").At(489, 129, 420, 258));
        _lamp = night.Add(new Image(Art.Sprite("icons/lantern").Fine).At(622, 66, 154, 154));
        // Half of the 44 wide image is subtracted to centre it on its point: (365, 274) gives the
        // corner (343, 252).
        _sparks = [.. s_way.Select(place => night.Add(new Image("fx/spark").At(place.X - 22, place.Y - 22, 44, 44)))];

        _note = Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, "", Align.Center).Sized(Width - 80, 0));
        var row = Body.Add(Pieces.Row().Sized(Width, 186));
        row.Add(Pieces.IconWell(Art.Sprite("icons/globe")).At(24, 34, 116, 116));
        row.Add(Pieces.Text(Styles.Heading, "Google").At(168, 38, 420, 56));
        _googleStatusTxt = row.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }).At(168, 94, 420, 46));
        _googleBindingBtn = row.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("link_account")).At(632, 38, 268, 108).Named("google"));
        _googleBindingBtn.OnClick += () => Bind(AuthMethod.BINDING_GOOGLE).Forget();
        // Lies where the link button is (x 786 to 878, within 632 to 900). They do not collide,
        // because LoadData shows one only when it hides the other.
        _linked = row.Add(new Image("icons/check") { KeepShape = true }.At(786, 46, 92, 92));
        _writeAnewBtn = Body.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("write_cloud_anew")).Sized(Width, 110).Named("write_anew"));
        _writeAnewBtn.OnClick += () =>
            UIService.OpenModalPopupWarning(WriteAnew, GetLocalizedString("confirm_write_cloud_anew"), isForGood: true).Forget();
        _deleteAccountBtn = Body.Add(new BaseButtonUI("ui/segment").Sized(400, 72).Named("delete"));
        _deleteAccountBtn.Add(Pieces.Text(Styles.Small, GetLocalizedString("delete_account"), Align.Center).Fill());
        _deleteAccountBtn.OnClick += OnClickedDeleteAccount;
    }

    /// <summary>
    /// A link or reload that finishes while the window is open changes what LoadData reads, so both
    /// messages run it again.
    /// </summary>
    protected override void OnCreated()
    {
        this.Sub(MessageId.on_binding_success, LoadData);
        this.Sub(MessageId.player_reload_data_after_binding, LoadData);
    }

    public override Task Initialize(object?[] args)
    {
        LoadData();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Reached after linking and after WriteAnew. LoadData comes first to set the texts and buttons
    /// at once; the tween then plays Kindle from dark to lit over the end state that LoadData gave
    /// the lamp.
    /// </summary>
    protected override void OnBound()
    {
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
        LoadData();
        Tween.Run(this, "kindle", Kindling, Kindle, realTime: true);
    }

    static PlayerSaveLoadService Saves => Singleton.Of<PlayerSaveLoadService>();

    static bool IsLinked => PlayerService.PlayerAuthService.IsAccountConnected(AuthBinding.google);

    /// <param name="lit">Share of the way to the cloud that is lit, 0 to 1.</param>
    void Kindle(float lit)
    {
        // A spark is warm once the lit share of the seven has passed its index: at 0.5, 3.5 is
        // greater than 0 to 3, so four are warm. At 0 none is, at 1 all are.
        for (int i = 0; i < _sparks.Length; i++) _sparks[i].Tint = lit * _sparks.Length > i ? s_warmth : s_cold;
        // The lamp and its glow wait for the full share, so they come on after the last spark.
        _lamp.Tint = lit >= 1 ? Color.White : s_dark;
        _light.Alpha = lit >= 1 ? 1 : 0;
    }

    void LoadData()
    {
        // The first case that applies wins. Damage is tested before a takeover, since a damaged
        // cloud offers no choice of progress, and the last text is for a linked account whose
        // cloud may not be written.
        _note.Text = GetLocalizedString(!IsLinked ? "account_text"
            : Saves.IsCloudDamaged ? "account_damaged_text"
            : Saves.IsCloudTaken ? "account_taken_text"
            : Saves.MayOverwriteCloud ? "account_linked_text" : "account_alone_text",
            Boot.Application.Options.CloudFolder);
        _googleStatusTxt.Text = GetLocalizedString(IsLinked ? "connected" : "not_linked");
        _googleBindingBtn.Visible = !IsLinked;
        _writeAnewBtn.Visible = IsLinked && Saves.IsCloudDamaged;
        _linked.Visible = _deleteAccountBtn.Visible = IsLinked;
        Kindle(IsLinked && Saves.MayOverwriteCloud ? 1 : 0);
    }

    /// <summary>
    /// Success means that the upload is queued, not that it has arrived. MayOverwriteCloud is
    /// already true by then, so LoadData finds the lamp lit. Offline, the call is refused and the
    /// window stays as it is.
    /// </summary>
    void WriteAnew()
    {
        if (!UIService.Refuses(Saves.WriteCloudAnew())) OnBound();
    }

    void OnClickedDeleteAccount() =>
        UIService.OpenModalPopupWarning(() => DeleteAccount().Forget(), GetLocalizedString("confirm_delete_account"), isForGood: true).Forget();

    async Task DeleteAccount()
    {
        // Await blocks taps meanwhile and turns an exception into FAILED, which then leads to the
        // restart request like other failures. Only a missing network leaves the game running as
        // before.
        var deleted = await Await(Service.DeleteAccount);
        if (deleted.LogicCode == LogicCode.NEED_CONNECT_INTERNET) UIService.ShowLogicCodePopup(deleted.LogicCode);
        else AskToReopen(deleted.IsSuccess ? "need_reopen_app" : "delete_account_failed");
    }
}
