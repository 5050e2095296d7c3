/*
 * Builds the page that the end-of-season and fight-result modals share. The constructor lays out
 * the road, the giant on his pillow and the rewards, and hands the take button to the caller's
 * close action. Line, Note and the medal start out empty, so each modal adds what it needs after
 * creating the page.
 */
namespace AngryGiant;

/// <summary>Page after a fight or a season: the giant on his pillow, and the rewards.</summary>
sealed class GiantPage : GiftPage
{
    const float GiantZoom = 1.08f, PillowTop = 730, GiftsTop = 1400;
    const int Snores = 3;
    static readonly Color s_dusk = Color.Parse("#6A5E9C"), s_cold = Color.Parse("#8FA6E8");

    /// <param name="rank">The league on whose pillow the giant sits.</param>
    public GiantPage(string title, EventAngryGiantRankType rank, bool isAsleep, List<ResourceItem> rewards, Action close)
        : base(title, "night-road", clothTop: null, GetLocalizedString(rewards.Count > 0 ? "take_it_all" : "ok"))
    {
        // The fight screen uses the same zoom, so the road keeps its size when this page follows a
        // fight.
        Scenery.Land!.Zoom = ScreenEventAngryGiant.LandZoom;
        Scenery.Land.Tint = s_dusk;
        Picture.Add(new Rays(isAsleep ? Palette.Accent : s_cold).At(-260, -60, 1600, 1600));
        var giant = Picture.Add(new GiantOnPillow(rank, GiantZoom, isAsleep));
        giant.At((Canvas.Width - giant.SizeDelta.X) / 2, PillowTop, giant.SizeDelta.X, giant.SizeDelta.Y);
        if (!isAsleep) giant.Giant.Puppet.Play("ears");
        // An awake giant gets no snores, as the condition fails at once. Asleep, the three are
        // 100, 74 and 48 units wide.
        for (int i = 0; i < Snores && isAsleep; i++)
            Picture.Add(new Image("fx/snore") { KeepShape = true }.At(60 + 80 * i, 160 + 110 * i, 100 - 26 * i, 100 - 26 * i));
        Line = Picture.Add(new Stack { Horizontal = true, Gap = 24, Along = 0.5f }.At(40, 1146, Canvas.Width - 80, 110));
        Note = Picture.Add(Pieces.Text(Styles.OnBattleSmall with { Size = 32 }, align: Align.Center).At(40, 1274, Canvas.Width - 80, 50));
        Picture.Add(new ModuleShowItemRewards { FitHeight = true, Pivot = new(0.5f, 1) }.Across(GiftsTop, 0)).InitData(rewards);
        TakeButton.OnClick += close;
    }

    /// <summary>Row below the pillow for the result.</summary>
    public Stack Line { get; }
    public Label Note { get; }

    public static Label Word(string text, Color color)
    {
        var word = new Label(Styles.OnBattle with { Size = 60, Outline = 6, Color = color }, text) { FitWidth = true };
        return word.Sized(0, 110);
    }

    /// <summary>Adds the medal of a place to the edge of the pillow.</summary>
    public void AddMedal(int place)
    {
        const int Medals = 3;
        // Places 1 to 3 have pictures of their own. Place 7 takes picture 4, which the later
        // places share, and gets its number written on it.
        var medal = Picture.Add(new Image(Art.Sprite($"angry_giant_rank/{Math.Min(place, Medals + 1)}")) { KeepShape = true }.At(800, 930, 150, 150));
        if (place > Medals) medal.Add(Pieces.Text(Styles.OnBattle with { Size = 60 }, $"{place}", Align.Center).Fill(0, 0, 0, 8));
    }
}
