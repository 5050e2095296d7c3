namespace UI;

/// <summary>The best of the player's new rewards, shown large on a <see cref="StageFrame"/>, with its name.</summary>
public sealed class BestReward : Widget
{
    /// <summary>Distance from the stage's top to the middle of the picture.</summary>
    public const float Y = 386;
    const float Side = 380, Seconds = 0.25f;

    static readonly Sprite s_star = Art.Sprite("fx/spark");
    static readonly (float X, float Y, float Size)[] s_stars =
        [(330, 120, 34), (250, 210, 62), (800, 160, 48), (860, 420, 74), (210, 470, 40), (742, 560, 36)];

    readonly Label _name;

    public BestReward()
    {
        this.At(0, 0, Canvas.Width, 700);
        Visible = false;
        Picture = Add(new Image { KeepShape = true }.At((Canvas.Width - Side) / 2, Y - Side / 2, Side, Side));
        _name = Add(Pieces.Text(Styles.Rarity(Palette.Text, 60), align: Align.Center).At(40, 596, 1000, 80));
    }

    public Image Picture { get; }

    public void Show(ResourceItem best)
    {
        var rarity = RarityService.GetRarity(best.ResourceType, best.ResourceId);
        Picture.Sprite = LoadSpriteService.LoadIcon(best.ResourceType, best.ResourceId)?.Fine;
        _name.Text = GetLocalizeResourceName(best.ResourceType, best.ResourceId);
        _name.Color = rarity >= 0 ? RarityService.GetColor(rarity) : Palette.Text;
        // The pictures are loaded before the reward appears.
        Painter.Ready(this).Forget();
    }

    public void Appear()
    {
        Visible = true;
        _name.PopIn(0, Seconds);
        Picture.PopIn(0, Seconds);
    }

    /// <summary>Colour of the light behind a reward: gold above <see cref="RarityEnum.rare"/>, otherwise pale.</summary>
    public static Color LightOf(ResourceItem best) => RarityService.GetRank(best) > (int)RarityEnum.rare ? Palette.Accent : Palette.Quiet;

    protected override void OnDraw(Painter painter, float alpha)
    {
        const float Beat = 3;
        var corner = new Vector2(Rect.Left, Rect.Top);
        foreach (var (x, y, size) in s_stars)
        {
            float twinkling = size * (0.8f + 0.25f * (float)Math.Sin(Loop.RealTime * Beat + x));
            painter.Draw(s_star, Object.World, Rect.Around(corner + new Vector2(x, -y), twinkling, twinkling), Palette.Text.Fade(alpha));
        }
    }
}
