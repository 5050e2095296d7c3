namespace Kit;

/// <summary>Rarity and name of a hero, and how the player gets the hero.</summary>
public sealed class FriendLines : Widget
{
    readonly Label _line;

    public FriendLines(int hero, string line)
    {
        this.Sized(1000, 100);
        _line = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, line).At(110, 54, 890, 40);
        AddAll(new Image(LoadSpriteService.LoadHeroRarityIcon(PlayerService.HeroService.GetHeroRarity(hero))) { KeepShape = true }.At(0, 6, 84, 84),
            Pieces.Text(Styles.Heading, GetLocalizeResourceName(ResourceType.hero, hero)).At(110, 0, 800, 56), _line);
    }

    public string Line { set => _line.Text = value; }
}
