/*
 * Builds a row for each rarity once, then only rewrites the percentages. The opening argument and
 * the steps of the stepper both lead to Show, which remembers the level so that the next step
 * counts from it.
 */
namespace Gacha;

/// <summary>Shows the chance of each rarity at each level of a summon lantern.</summary>
public sealed class ModalGachaRateInfoUI : ModalFrame
{
    readonly Stepper _level = new(height: 96);
    /// <summary>
    /// Ascending order matters, because Show pairs rows and rates by position. Negative enum values
    /// get no row.
    /// </summary>
    readonly GachaRateRowUI[] _rows =
        [.. Enum.GetValues<RarityEnum>().Where(rarity => rarity >= 0).Order().Select(rarity => new GachaRateRowUI(rarity))];
    int _shown = 1;

    public ModalGachaRateInfoUI() : base(GetLocalizedString("summon_rates"))
    {
        Body.Add(_level).Stepped += step => Show(_shown + step);
        var rows = Body.Add(new Stack { Gap = 6, FitHeight = true }.Sized(Width, 0));
        rows.AddAll(_rows);
    }

    public override Task Initialize(object?[] args)
    {
        Show(args is [int level, ..] ? level : 1);
        return Task.CompletedTask;
    }

    void Show(int level)
    {
        var config = PlayerService.GachaService.GachaConfigData;
        _shown = level;
        // Tells the stepper where the range ends: nothing is below level 1 or above MaxLevel.
        _level.Show(GetLocalizedString("level_x", level), hasLess: level > 1, hasMore: level < config.MaxLevel);
        float[] rates = config.GetRates(level);
        foreach (var (row, rate) in _rows.Zip(rates)) row.Rate = rate;
    }
}

/// <summary>Row with a rarity and its chance.</summary>
public sealed class GachaRateRowUI : Widget
{
    readonly Label _rateTxt;

    public GachaRateRowUI(RarityEnum rarity)
    {
        var style = Styles.Rarity(RarityService.GetColor(rarity));
        this.Sized(ModalFrame.Width, 96);
        Add(Pieces.Row().Fill());
        Add(new Image(LoadSpriteService.LoadHolderRaritySprite(rarity)) { KeepShape = true }.At(16, 10, 76, 76));
        Add(Pieces.Text(style, GetLocalizedString($"{rarity}")).Fill(116, 0, 340, 2));
        _rateTxt = Add(Pieces.Text(style, align: Align.Right).Fill(600, 0, 28, 2));
    }

    public float Rate
    {
        set
        {
            // The value is already a percentage: 0.5 becomes 0.5%, and 12.34567 is rounded to
            // 12.3457%. A rarity with no chance is dimmed below.
            _rateTxt.Text = string.Create(PlayerCulture, $"{value:0.####}%");
            Alpha = value > 0 ? 1 : 0.45f;
        }
    }
}
