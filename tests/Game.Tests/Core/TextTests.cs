/*
 * Checks the texts of the languages and the way the game finds and formats them. Texts reads the
 * files of one language into a dictionary with keys like "table/key", and the tests of the files
 * compare these dictionaries or search them for unwanted words. The other tests go through
 * LocalizeService, which keeps the chosen language and the loaded texts in static state. Tests
 * that change the culture or the content folder therefore put them back.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Boot;
using Utils;

namespace Core;

public sealed partial class TextTests : GameTest
{
    /// <summary>
    /// Taken before the test runs, since one test sets the culture of the device.
    /// </summary>
    readonly CultureInfo _culture = CultureInfo.CurrentUICulture;

    public override void Dispose()
    {
        CultureInfo.CurrentUICulture = _culture;
        base.Dispose();
    }

    [Fact]
    public void All_languages_have_the_same_texts_with_the_same_placeholders()
    {
        var first = Texts(Locale.Default);
        var faults = new List<string>();
        foreach (var locale in Locale.All)
        {
            var texts = Texts(locale);
            // Compared in both directions, so a key that is missing in the default language is
            // found as well.
            faults.AddRange(first.Keys.Except(texts.Keys).Select(key => $"{locale.Code} has no {key}"));
            faults.AddRange(texts.Keys.Except(first.Keys).Select(key => $"{Locale.Default.Code} has no {key}"));
            foreach (var (key, text) in texts)
            {
                if (text.Length == 0) faults.Add($"{locale.Code} {key} is empty");
                if (first.TryGetValue(key, out string? other) && Placeholders(text) != Placeholders(other))
                    faults.Add($"{locale.Code} {key} has other placeholders");
                // Eight arguments cover the placeholders {0} to {7}. A higher number or a broken
                // brace makes Format throw, which becomes a fault with its key.
                if (Record.Exception(() => string.Format(text, 1f, 2f, 3f, 4f, 5f, 6f, 7f, 8f)) is { } error)
                    faults.Add($"{locale.Code} {key}: {error.Message}");
            }
            // Only the table `difficulty` may repeat keys of other tables.
            faults.AddRange(texts.Keys.Where(key => !key.StartsWith("difficulty/")).GroupBy(key => key.Split('/')[1])
                .Where(group => group.Count() > 1).Select(group => $"{locale.Code}: {string.Join(" and ", group)} hide one another"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The second value is a pattern that must not occur in the language, and the third is the
    /// wording to use, which appears only in the message. Patterns respect case, hence [Aa] and
    /// [Dd].
    /// </summary>
    [Theory]
    [InlineData("en", "'", "’")]
    [InlineData("en", "[Aa]rtifact", "masterpiece")]
    [InlineData("en", "ring dungeon", "the Forge")]
    [InlineData("de", @"\s%", "% without a space")]
    [InlineData("de", "Begleiter", "Tiere")]
    [InlineData("de", "Ringkeller", "Schmiede")]
    [InlineData("de", "Veranstaltung", "Fest")]
    [InlineData("de", "Gesundheit", "Leben")]
    [InlineData("de", "Erholung", "Heilung")]
    [InlineData("de", "Werbung", "Film")]
    [InlineData("de", @"\b(Std|Min)\.", "h, min")]
    [InlineData("de", "[Dd]urchfegen", "abräumen")]
    [InlineData("de", @"Lampe \{0\}", "{0}, for it is the name of a place")]
    public void Each_term_of_the_game_has_one_translation(string language, string gone, string name) =>
        Assert.Empty(Texts(Locale.All.Single(locale => locale.Code == language)).Where(text => Regex.IsMatch(text.Value, gone))
            .Select(text => $"{text.Key} should say {name}: {text.Value}"));

    [Fact]
    public void Texts_that_a_developer_changes_are_found_when_read_again()
    {
        string content = ContentFile.Folder, folder = Directory.CreateTempSubdirectory("texts").FullName;
        // Only the default language gets a folder, so reading has to cope with languages that have
        // no files.
        string texts = Directory.CreateDirectory(Path.Combine(folder, "texts", Locale.Default.Code)).FullName;
        try
        {
            ContentFile.Folder = folder;
            File.WriteAllText(Path.Combine(texts, "a.json"), """{ "lamp": "Lamp", "road": "Road" }""");
            // This first reading sets the state with which the second is compared.
            LocalizeService.ReadAnew();
            File.WriteAllText(Path.Combine(texts, "a.json"), """{ "lamp": "Lantern", "road": "Road" }""");
            // Old and new text are returned as a pair, and the unchanged "road" is left out.
            Assert.Equal([("Lamp", "Lantern")], LocalizeService.ReadAnew());
            Assert.Equal("Lantern", LocalizeService.GetLocalizedString("lamp"));
        }
        finally
        {
            // The order matters: first the old folder, then a reading that brings the game's texts
            // back, and last the deletion.
            ContentFile.Folder = content;
            LocalizeService.ReadAnew();
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Refusals_rewards_and_rarities_have_texts()
    {
        // The keys are built from the constants and enums themselves, so a new member without a
        // text fails the test.
        string[] keys =
        [
            .. typeof(LogicCode).GetFields().Select(code => $"logic_code_{code.GetRawConstantValue()}"),
            .. Enum.GetNames<ResourceType>().Select(type => $"resource_type_{type}"),
            .. Enum.GetValues<MoneyType>().Where(type => type != MoneyType.none).Select(type => $"money_{(int)type}"),
            .. Enum.GetNames<RarityEnum>(),
        ];
        Assert.Empty(keys.Where(key => !LocalizeService.Has(key, Locale.Default)).ToArray());
    }

    /// <summary>
    /// A known chosen language wins. With an empty or unknown choice the device decides, where
    /// de-AT is served by de, and a language without texts leads to en.
    /// </summary>
    [Theory]
    [InlineData("", "de-AT", "de")]
    [InlineData("", "qps-ploc", "en")]   // a test language, which no translator adds
    [InlineData("", "", "en")]
    [InlineData("en", "de-DE", "en")]
    [InlineData("nonsense", "de-DE", "de")]
    public void The_language_is_the_chosen_one_or_that_of_the_device(string chosen, string device, string expected)
    {
        // Choice and culture must be set before Initialize, which picks the language from them.
        Host.Preferences.Set(LocalizeService.LANGUAGE_SELECTED, chosen);
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(device);

        LocalizeService.Initialize();

        Assert.Equal(expected, LocalizeService.GetSelectedLocale().Code);
        // The stored choice is left as it was, even if it is unknown.
        Assert.Equal(chosen, LocalizeService.GetLanguageSelected());
    }

    [Fact]
    public void Texts_are_found_by_key_table_and_reward()
    {
        LocalizeService.SelectLocalize(Locale.Default);
        var german = Locale.All.Single(locale => locale.Code == "de");

        Assert.Equal("Level 7", LocalizeService.GetLocalizedString("level_x", 7));
        // A missing key comes back with a # in front, so it shows on the screen instead of
        // failing.
        Assert.Equal("#no_such_key", LocalizeService.GetLocalizedString("no_such_key"));
        Assert.Equal("Legendary", LocalizeService.GetLocalizedString("legendary"));
        // The table `difficulty` has its own text for a key that means a rarity elsewhere, so the
        // table has to be named.
        Assert.Equal("First Light", LocalizeService.GetOverrideLocalize("difficulty", "legendary", Locale.Default));
        Assert.Equal("Erstes Licht", LocalizeService.GetOverrideLocalize("difficulty", "legendary", german));
        Assert.Equal("Lamp Gems", LocalizeService.GetLocalizeResourceName(ResourceType.money, (int)MoneyType.gem));
        Assert.Equal("Fizz", LocalizeService.GetLocalizeResourceName(ResourceType.hero, 103));
        Assert.Equal("Surprise", LocalizeService.GetLocalizeResourceName(ResourceType.item_random, 2));
        Assert.Equal("Deutsch", german.NativeName);
    }

    [Theory]
    [InlineData("en", "8.8%, 1,500 and 1.5A")]
    [InlineData("de", "8,8%, 1.500 and 1,5A")]
    public void Numbers_use_the_players_language_on_the_screen_and_one_format_elsewhere(string language, string read)
    {
        LocalizeService.SelectLocalize(Locale.All.Single(locale => locale.Code == language));
        var gold = new ResourceItem(ResourceType.money, (int)MoneyType.gold, 1500);

        Assert.Equal(read, string.Create(LocalizeService.PlayerCulture, $"{0.088:0.#%}, {1500:N0} and {gold.ResourceBigNumber}"));
        // Without a culture the amount keeps its point, even while German is selected; the report
        // below relies on that.
        Assert.Equal("1.5A", $"{gold.ResourceBigNumber}");
        ResourceService.Add(gold, EarnSource.mail, null, ResourceFromType.normal);
        Assert.Contains(("value_1", "1.5A"), Assert.Single(Game.Analytics.Events).Parameters);
    }

    [Fact]
    public void Marked_words_can_be_found_and_touched()
    {
        const string text = "Deals <color=blue>burn</color> damage";
        // The opening tag starts at 6 and the closing one ends at 29, the last index included.
        Assert.Equal([new LinkTagIndices(6, 29, "burn")], TextDetectCharacterHelper.ExtractLinkTagIndices(text));
        // Here the end lies behind the word: burn starts at 18 and 18 + 4 = 22. For a word that is
        // not found the start is -1, and its length is still added: -1 + 3 = 2.
        Assert.Equal([new LinkTagIndices(18, 22, "burn"), new LinkTagIndices(-1, 2, "ice")],
            TextDetectCharacterHelper.GetLinkPosition(text, ["burn", "ice"]));

        var canvas = new Canvas();
        var label = canvas.Add(new Label(new TextStyle(40, Weight.Medium, Color.White), text).At(100, 200, 900, 60));
        // At reads the places of the characters from the layout, which must exist by then.
        canvas.LayoutNow();
        Vector2 At(char letter)
        {
            // The search starts at 18, where burn begins, because the tag before it contains a u
            // as well.
            var box = label.Layout.Characters[text.IndexOf(letter, 18)];
            // The point is the middle of the letter, a little above the Y of its box, turned from
            // the label's space into that of the world.
            return Vector2.Transform(label.TextOrigin + new Vector2(box.X + box.Width / 2, box.Y - 20), label.Object.World);
        }
        Assert.Equal("burn", TextDetectCharacterHelper.FindLinkInTouchText(label, At('u')));
        Assert.Null(TextDetectCharacterHelper.FindLinkInTouchText(label, At('d')));
        // The same place moved by 60 along y no longer lies on the word.
        Assert.Null(TextDetectCharacterHelper.FindLinkInTouchText(label, At('u') + new Vector2(0, 60)));
    }

    // The texts by table and key, so that a key in two tables is noticed.
    static Dictionary<string, string> Texts(Locale locale) =>
        Directory.GetFiles(Path.Combine(ContentFile.Folder, "texts", locale.Code), "*.json").Select(Path.GetFileName)
            .SelectMany(file => ContentFile.Read<Dictionary<string, string>>($"texts/{locale.Code}/{file}")
                .Select(text => ($"{Path.GetFileNameWithoutExtension(file)}/{text.Key}", text.Value)))
            .ToDictionary();

    static string Placeholders(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => match.Groups[1].Value).Distinct().Order());

    /// <summary>
    /// Matches the number alone, so a format such as {0:N0} may differ between languages.
    /// </summary>
    [GeneratedRegex(@"\{(\d+)")]
    private static partial Regex Placeholder();
}
