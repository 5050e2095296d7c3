/*
 * Shows the ascension row that belongs to a hero's level and carries out the ascension on a click.
 * The constructor builds the widgets empty; Initialize stores the hero and perhaps a level, then
 * has LoadData fill them, or destroys the modal if there is no row for that level. A click on the
 * button asks HeroService for the ascension and closes the modal once it is granted.
 */
namespace Player;

/// <summary>Lets a hero ascend: shows what the ascension brings, and its price in stones.</summary>
public sealed class ModalAscension : ModalFrame
{
    const float WindowHeight = 600, RowHeight = 96;

    static HeroService Heroes => PlayerService.HeroService;

    /// <summary>The hero's level, unless the workshop has passed another one.</summary>
    int Level => _level ?? Heroes.GetHeroLevel(_heroType);

    readonly HeroOnStage _hero = new(1.5f);
    readonly HeroSign _sign = new();
    readonly Label _levels, _effects;
    readonly CostButton _ascensionBtn;
    int _heroType;
    int? _level;

    public ModalAscension() : base(GetLocalizedString("ascend"))
    {
        var window = Body.Add(new PictureWindow("zodiac", zoom: 0.86f).Sized(Width, WindowHeight)).Inside;
        window.Add(_hero.Anchored(0.5f, 0, 600, 400, 0, 260));
        window.Add(_sign.At(24, 24, 700, 88));
        _levels = AddRow(Styles.Heading);
        _effects = AddRow(Styles.Name);
        _ascensionBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("ascend")).Named("ascend");
        _ascensionBtn.OnClick += OnClickAscension;
        AddButtons((_ascensionBtn, 1));
    }

    Label AddRow(TextStyle style) =>
        Body.Add(Pieces.Row().Sized(Width, RowHeight)).Add(Pieces.Text(style, align: Align.Center).Fill(24, 0, 24, 4));

    public override Task Initialize(object?[] args)
    {
        // The two patterns are tested separately: [101] sets just the hero, [101, 40] sets both,
        // and with three or more arguments the second one is ignored as a level.
        if (args is [int heroType, ..]) _heroType = heroType;
        if (args is [_, int level]) _level = level;
        // Without an ascension, the modal is destroyed instead of closed, since it is not open yet.
        if (Heroes.HeroConfigData.GetHeroAscensionConfig(Level).IsFound) LoadData();
        else Object.Destroy();
        return Task.CompletedTask;
    }

    void LoadData()
    {
        // Read once, so that the next ascension and the active one are looked up for the same
        // level.
        int level = Level;
        var (isFound, next) = Heroes.HeroConfigData.GetHeroAscensionConfig(level);
        if (!isFound)
        {
            Close();
            return;
        }
        _hero.Show(_heroType);
        _sign.Show(_heroType, GetLocalizedString($"hero_title_{_heroType}"));
        _levels.Text = FromTo(GetLocalizedString("level_x", next.heroLevel), GetLocalizedString("level_x", next.nextLevel));
        var (hasStar, current) = Heroes.HeroConfigData.GetActiveAscension(level);
        // Before the first ascension there is nothing to compare with, so the new effect stands
        // alone without an arrow.
        _effects.Text = hasStar ? FromTo(TextOf(current), TextOf(next)) : TextOf(next);
        _ascensionBtn.Show(next.Price, besideOwned: true);
    }

    static string TextOf(HeroAscensionConfigCsv row) => row.GetOwnedEffectStats().GetStatDetailInTextWithColor();

    static string FromTo(string from, string to) => $"{from}   <color={Palette.Accent}>›</color>   {to}";

    void OnClickAscension()
    {
        // A refusal leaves the modal open and silent; the sound and the closing belong to a
        // granted ascension.
        if (UIService.Refuses(Heroes.OnAscensionHero(_heroType))) return;
        AudioUtil.PlaySfx(ConstantAudio.SFX_STAR_UP_BOX, volume: 0.8f);
        Close();
    }
}
