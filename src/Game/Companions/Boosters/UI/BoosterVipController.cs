/*
 * Shows the player's level among the Friends of the Lamp as a row of lamps with a glow behind
 * them, and a bar of films watched toward the next level. The constructor builds the widgets once;
 * LoadData fills them whenever the widget is enabled and on each booster_vip_update message. A
 * click on the row opens modal_booster_vip.
 */
namespace Booster;

/// <summary>The Friends of the Lamp: a lamp for each of the first levels, and the advertisements until the next level.</summary>
public sealed class BoosterVipController : Widget
{
    /// <summary>
    /// Pitch is the distance from one lamp's left edge to the next: 48 * 1.28 + 26 = 87.44.
    /// </summary>
    const float Left = 28, Gap = 26, Zoom = 1.28f, Pitch = 48 * Zoom + Gap, Spill = 70;

    readonly Label _effectTxt;
    readonly Image _light = new("fx/glow") { Tint = Color.Parse("#FFC878").Fade(0.8f) };
    readonly Lamps _lamps = new(Gap, Zoom);
    readonly Bar _films = new(Palette.Experience);

    public BoosterVipController()
    {
        this.Sized(ModalFrame.Width, 250);
        var row = Add(new BaseButtonUI("ui/row").Fill().Named("vip"));
        row.OnClick += () => UIService.OpenModalAsync(ModalType.modal_booster_vip).Forget();
        row.AddAll(
            _light,
            Pieces.Text(Styles.Heading with { Size = 36 }, GetLocalizedString("booster_vip")).At(Left, 20, 400, 48),
            _effectTxt = Pieces.Text(Styles.Name with { Color = Palette.Accent }, align: Align.Right).At(444, 20, 456, 48),
            _lamps.Anchored(0.5f, 1, 872, 86, 0, -126),
            _films.At(Left, 186, 872, 40));
    }

    static BoosterVipService Friends => PlayerService.BoosterVipService;

    protected override void OnCreated() => this.Sub(MessageId.booster_vip_update, LoadData);

    protected override void OnEnabled() => LoadData();

    void LoadData()
    {
        int level = Friends.Level, watched = Friends.GetNumberWatchAds(), needed = Friends.GetNumberAdsRequired(level + 1);
        _effectTxt.Text = Friends.Describe(level);
        int lamps = Friends.Config.AdsRequired.Length;
        _lamps.Show(lamps, level);
        _light.Visible = level > 0;
        // The glow starts Spill before the first lamp and ends Spill after the last lit one. Level
        // 3 with at least three lamps gives 3 * 87.44 + 140 = 402.32. The level can exceed the
        // number of lamps, so Math.Min stops the glow from growing past the row.
        _light.At(Left - Spill, 30, Math.Min(level, lamps) * Pitch + 2 * Spill, 190);
        _films.Amount = (float)watched / needed;
        _films.Text.Text = GetLocalizedString("x_of_films", watched, needed);
    }
}
