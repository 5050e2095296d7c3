namespace UI;

/// <param name="oldVersion">The running version.</param>
/// <param name="newVersion">The oldest version that may still be played.</param>
public readonly record struct ForceUpdateData(string oldVersion, string newVersion);

/// <summary>Says that this version is too old to be played, and leads to the new one. The player can't close it.</summary>
public sealed class ActivityForceUpdate : Activity
{
    readonly Label _oldVersion, _newVersion;

    public ActivityForceUpdate()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.85f), IsTouchTarget = true }.Fill());
        var body = Add(new Image("ui/modal").Anchored(0.5f, 0.5f, 1000, 620));
        body.Add(Pieces.Title(out _, GetLocalizedString("new_version")).Anchored(0.5f, 1, 700, 104, 0, -6));
        body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString("new_version_text"), Align.Center).At(60, 100, 880, 120));
        var versions = body.Add(Pieces.Row().At(150, 270, 700, 110));
        _oldVersion = versions.Add(Pieces.Text(Styles.Value with { Color = Palette.Quiet }, align: Align.Center).At(0, 0, 300, 106));
        versions.Add(new Image("icons/arrow") { KeepShape = true }.Anchored(0.5f, 0.5f, 70, 70, 0, 2));
        _newVersion = versions.Add(Pieces.Text(Styles.Value with { Color = Palette.Gain }, align: Align.Center).At(400, 0, 300, 106));
        var buttonYes = body.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString(Page.Length > 0 ? "get_it" : "quit_game")).At(250, 440, 500, 110).Named("yes"));
        buttonYes.OnClick += OnClickYes;
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ForceUpdateData versions, ..]) (_oldVersion.Text, _newVersion.Text) = (versions.oldVersion, versions.newVersion);
        return Task.CompletedTask;
    }

    /// <summary>Web page of the new version. Without one, the player can only quit.</summary>
    static string Page => Boot.Host.Settings.GamePage;

    static void OnClickYes()
    {
        if (Page.Length > 0) Boot.Application.OpenPage(Page);
        else Boot.Application.AskToQuit();
    }
}
