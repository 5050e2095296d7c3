namespace Booster;

/// <summary>The levels of the Friends of the Lamp and their effects. Each level that the player has reached has a lit lamp.</summary>
public sealed class ModalBoosterVip : ModalFrame
{
    const float Pitch = 116;

    public ModalBoosterVip() : base(GetLocalizedString("booster_vip"))
    {
        var friends = PlayerService.BoosterVipService;
        int level = friends.Level, watched = friends.GetNumberWatchAds(), needed = friends.GetNumberAdsRequired(level + 1);
        var films = new Bar(Palette.Experience) { Amount = (float)watched / needed };
        films.Text.Text = GetLocalizedString("x_of_films", watched, needed);
        Body.Add(new Widget().Sized(Width, 150)).AddAll(
            Pieces.Text(Styles.Heading, GetLocalizedString("vip_x", level)).At(4, 0, 440, 56),
            Pieces.Text(Styles.Name with { Color = Palette.Accent }, friends.Describe(level), Align.Right).At(460, 4, 464, 48),
            Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("booster_vip_line")).At(4, 56, 920, 40),
            films.At(0, 106, Width, 42));

        // Levels go on beyond the table, so the list moves along to keep the next level in sight.
        int first = Math.Max(1, level - friends.Config.AdsRequired.Length + 2);
        var road = Body.Add(new Stack { Gap = 10, FitHeight = true }.Sized(Width, 0));
        for (int next = first; next < first + friends.Config.AdsRequired.Length; next++) road.Add(MakeRow(next, level));
    }

    static Widget MakeRow(int level, int reached)
    {
        var friends = PlayerService.BoosterVipService;
        var row = Pieces.Row(isInLight: level == reached + 1).Sized(Width, Pitch - 10);
        string lamp = level <= reached ? "on" : level == reached + 1 ? "now" : "off";
        row.AddAll(
            new Image($"ui/wave-{lamp}") { KeepShape = true }.At(28, 13, 60, 80),
            Pieces.Text(Styles.Name, GetLocalizedString("x_films", friends.GetNumberAdsRequired(level))).At(116, 28, 300, 50),
            Pieces.Text(Styles.Name with { Color = level <= reached ? Palette.Gain : Palette.Text }, friends.Describe(level), Align.Right)
                .At(400, 28, 500, 50));
        return row;
    }
}
