/*
 * Shows the player's name, total hero level, equipped hero and a list of progress lines. Each line
 * pairs a label with a function that reads its value, and the update loop runs these functions
 * again while the page is in use. The name and total level are refreshed separately, on creation
 * and after a rename message.
 */
using Campaign;
using Gear;

namespace UI;

/// <summary>The page about the player: name, hero, and progress.</summary>
public sealed class SheetMyInfo : Sheet
{
    const float Width = ModalFrame.Width, Line = 74;

    readonly Label _playerName, _totalLevel;
    readonly List<(Label Text, Func<string> Read)> _lines = [];
    float _untilLook;

    public SheetMyInfo()
    {
        var head = Add(new Image("ui/panel").At(0, 4, Width, 330));
        head.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.5f) }.At(-10, -10, 360, 350));
        head.Add(new HeroInGear(PlayerService.GearService.Weapons, 0.95f).At(15, 21, 310, 280));
        // Markup is off, so that a name typed by the player appears letter for letter.
        _playerName = head.Add(new Label(Styles.Heading) { Markup = false }.At(340, 40, 560, 60));
        _totalLevel = head.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }).At(340, 104, 560, 44));
        var renameBtn = head.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("rename")).At(340, 186, 330, 100).Named("rename"));
        renameBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_rename).Forget();

        var lines = Add(new ScrollView().Fill(0, 350)).SetContent(new Stack { Gap = 8 });
        AddLine(lines, "power", () => PlayerService.PlayerStatsService.GetPower().GetValueTextInNormal(false));
        AddLine(lines, "current_stage", () => CampaignHelper.GetLocalizeStage(PlayerService.CampaignService.GetCurrentStage()));
        AddLine(lines, "heroes_met", () => $"{PlayerService.HeroService.GetHeroOwnedCount()}/{PlayerService.HeroService.GetMaxHeroCount()}");
        // Further lines come from the main menu's entries; the name of each is a localization key,
        // as above.
        foreach (var (name, read) in MainMenuEntries.ProfileLines) AddLine(lines, name, read);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_rename, ShowName);
        ShowName();
    }

    /// <summary>
    /// Zero makes the first update after enabling refresh the lines at once instead of waiting out
    /// the old countdown.
    /// </summary>
    protected override void OnEnabled() => _untilLook = 0;

    /// <summary>Updates the lines every second, since the game goes on meanwhile.</summary>
    protected override void OnUpdate(float seconds)
    {
        // Counts down in real time, not by the seconds passed in. With steps of 0.25 the countdown
        // goes from 1 to 0 in four updates, and the fourth one refreshes.
        if ((_untilLook -= Loop.RealStep) > 0) return;
        _untilLook = 1;
        foreach (var (text, read) in _lines) text.Text = read();
    }

    void ShowName()
    {
        _playerName.Text = PlayerService.PlayerAuthService.GetPlayerName();
        _totalLevel.Text = GetLocalizedString("level_x", PlayerService.HeroService.GetTotalHeroLevel());
    }

    /// <summary>
    /// Calls the reader once right away to fill the label, so it must already work while the page
    /// is being built.
    /// </summary>
    void AddLine(Stack lines, string name, Func<string> read)
    {
        var line = lines.Add(Pieces.Row().Sized(Width, Line));
        line.Add(Pieces.Text(Styles.Body with { Size = 30 }, GetLocalizedString(name)).Fill(28, 0, 440, 4));
        _lines.Add((line.Add(Pieces.Text(Styles.Value with { Size = 32 }, read(), Align.Right).Fill(460, 0, 28, 4)), read));
    }
}
