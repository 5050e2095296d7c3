/*
 * Fills the page in its constructor: first the text styles side by side, then mark-up, line
 * breaks, tappable words and shrinking, and last some real texts in each language. Say makes the
 * short samples, while longer texts take the full width of the page.
 */
namespace Workshop;

/// <summary>Shows texts in all styles and languages.</summary>
sealed class TextPage : Page
{
    public TextPage()
    {
        Heading("Text: size, weight, outline");
        Samples(70, (Say(Styles.Title, "Screen 46", 270), ""), (Say(Styles.Heading, "Heading 42", 260), ""), (Say(Styles.Value, "Value 34", 170), ""), (Say(Styles.Name, "Name 32", 150), ""));
        Samples(70, (Say(Styles.Body, "Body 28", 130), ""), (Say(Styles.Small, "Small 25", 130), ""), (Say(Styles.Count, "Lv.34", 100), ""), (Say(Styles.OnBattle, "On battle", 190), ""),
            (Say(FloatingNumbers.Critical, "1.84K", 200), ""));
        Samples(70, (Say(Styles.Small with { Color = Palette.Gain }, "+210", 90), ""), (Say(Styles.Small with { Color = Palette.Loss }, "-4%", 90), ""),
            (Say(Styles.Value with { Color = Palette.Maximum }, "MAX", 100), ""));
        // Rarities with a negative value are left out. The others come in ascending order, each
        // written as its enum name in its own colour.
        Samples(60, [.. Enum.GetValues<RarityEnum>().Where(rarity => rarity >= 0).Order()
            .Select(rarity => ((Widget)Say(Styles.Rarity(RarityService.GetColor(rarity), 26), rarity.ToString(), 130), ""))]);

        Heading("Lines and mark-up");
        Put(Pieces.Paragraph(Styles.Body, "<color=#FFC64D>Every 8th strike sets the road alight</color> for 240% attack over 3 seconds. <b>Bold words</b> stand out, "
            + "long texts are broken where the width ends, and a line break is kept:\nhere it was.").Sized(Width, 0));
        // The keys of the dictionary repeat the coloured phrases letter for letter, so change both
        // together. A tap shows the value the callback receives for the word in a toast.
        Put(new ClickableText(Styles.Body).Sized(Width, 110)).InitData(
            new(107, "Still warm. During <color=#FFC64D>Warm Rain</color> 12% more attack, and <color=#FFC64D>Owl Round</color> every 20 s: "
                + "words that can be tapped are underlined where they stand first, <color=#FFC64D>even if they continue in the next line</color>.",
                new() { ["Warm Rain"] = 107, ["Owl Round"] = 106, ["even if they continue in the next line"] = 1 }),
            (_, skill) => UIService.ShowToastNotification($"{skill}"));
        Put(Pieces.Text(Styles.Heading, "A line that is too long for its place gets smaller instead of running over the edge of it").Sized(Width, 60));

        // The locale is passed with each key, so all languages can be compared at once, whichever
        // one the game is set to.
        foreach (var locale in Locale.All)
        {
            Heading(locale.NativeName);
            foreach (string key in new[] { "mine_closed", "mini_game_closed", "event_angry_giant_closed" })
                Put(Pieces.Paragraph(Styles.Body, LocalizeService.GetOverrideLocalize("openings", key, locale)).Sized(Width, 0));
        }
    }

    /// <summary>
    /// All samples are 60 high and centred, but the caller must choose a width that suits the text
    /// and its style.
    /// </summary>
    static Label Say(TextStyle style, string text, float width) => Pieces.Text(style, text, Align.Center).Sized(width, 60);
}
