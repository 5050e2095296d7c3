/*
 * Builds the three help pages at once, lays them in the same body and lets Show make one of them
 * visible. A single button leads through them in order and closes the window on the last page. The
 * levels and rates are read from the zodiac config, so they follow the tables, while the rules are
 * fixed pairs of an icon and a text key.
 */
namespace Zodiac;

/// <summary>Explains the night sky on three pages: the rules, the levels of the player's eye, and the probability of each find.</summary>
public sealed class ModalZodiacInstruction : ModalFrame
{
    const float Height = 880, ListTop = 70;

    readonly Widget[] _pages;
    readonly BaseButtonUI _next;
    /// <summary>
    /// Index into _pages, counted from 0. Only Show writes it, which keeps it in step with the
    /// visible page and the button's name.
    /// </summary>
    int _currentIndex;

    public ModalZodiacInstruction() : base(GetLocalizedString("zodiac"))
    {
        _pages = [MakeRules(), MakeLevels(), MakeRates()];
        Body.AddAll(_pages);
        _next = new BaseButtonUI(ButtonLook.Primary).Named("next");
        _next.OnClick += () =>
        {
            if (_currentIndex == _pages.Length - 1) Close();
            else Show(_currentIndex + 1);
        };
        AddButtons((_next, 1));
        // Must follow the creation of the pages and the button, since Show changes both.
        Show(0);
    }

    static ZodiacConfigData Config => PlayerService.ZodiacService.Config;

    void Show(int page)
    {
        _currentIndex = page;
        for (int i = 0; i < _pages.Length; i++) _pages[i].Visible = i == page;
        // Uses the same test as the click handler, so the name tells what a tap does: pages 0 and
        // 1 go on, page 2 closes.
        _next.SetButtonName(GetLocalizedString(page == _pages.Length - 1 ? "close" : "go_on"));
    }

    static Stack MakeRules()
    {
        var page = new Stack { Gap = 16 }.Sized(Width, Height);
        (string Icon, string Key)[] rules =
            [("icon_currency/zodiac_ticket", "ticket"), ("icon_zodiac/rare", "star"), ("zodiac/star-gold", "pin"), ("zodiac/leo", "sign")];
        foreach (var (icon, key) in rules)
        {
            var row = page.Add(Pieces.Row().Sized(Width, 208));
            row.Add(new Image(icon) { KeepShape = true }.At(30, 34, 136, 136));
            // The key completes the name of the text, so "ticket" shows sky_help_ticket; a further
            // rule needs a text named in this way.
            var rule = new Label(Styles.Body with { Size = 32 }, GetLocalizedString($"sky_help_{key}")) { Wraps = true };
            row.Add(rule.Fill(196, 10, 28, 14));
        }
        return page;
    }

    static Widget MakeLevels()
    {
        var page = MakePage("sky_help_levels");
        var icon = LoadSpriteService.LoadCurrencyIcon(MoneyType.zodiac_exp);
        var (attack, health) = (GetLocalizedString("short_attack"), GetLocalizedString("short_health"));
        var levels = page.Add(new RecyclingList
        {
            CellHeight = StatRow.Height,
            MakeCell = () => new StatRow(icon, ""),
            FillCell = (cell, place) =>
            {
                // Places count from 0 and levels from 1, so place 0 shows level 1. The map must
                // therefore hold every key from 1 to its count. Cells are reused, so the name and
                // the note are both set on each fill.
                var (row, level) = ((StatRow)cell, Config.zodiacLevelMap[place + 1]);
                row.Name = GetLocalizedString("level_x", level.level);
                row.Note = string.Create(PlayerCulture, $"+{level.attackBuff:0%} {attack}, +{level.hpBuff:0%} {health}");
            },
        }.Fill(0, ListTop));
        levels.Reload(Config.zodiacLevelMap.Count);
        return page;
    }

    static Widget MakeRates()
    {
        var page = MakePage("sky_help_rates");
        var rows = page.Add(new Stack { Gap = 8 }.Fill(0, ListTop));
        foreach (var (reward, rate) in Config.zodiacRollRates)
        {
            string name = GetLocalizeResourceName(reward.ResourceType, reward.ResourceId);
            // For a random star the ResourceId is a rarity, so the note names that rarity; other
            // rewards show their count. The value is the share of the total rate, so the rates
            // need not add up to 100: 5 out of 200 means 2.5%.
            rows.Add(new StatRow(LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)!, name)
            {
                Note = reward.ResourceType == ResourceType.zodiac_star_random
                    ? GetLocalizedString($"{(RarityEnum)reward.ResourceId}") : $"{reward.Count}",
                Value = string.Create(PlayerCulture, $"{rate / Config.GetTotalRate() * 100:0.##}%"),
            });
        }
        return page;
    }

    static Widget MakePage(string heading)
    {
        var page = new Widget().Sized(Width, Height);
        // The heading takes the top 50 units; the callers start their lists at ListTop, 70, to
        // stay clear of it.
        page.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString(heading), Align.Center).Across(0, 50));
        return page;
    }
}
