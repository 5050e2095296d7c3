/*
 * Fills a hero's sign from the configuration, while the caller supplies the note.
 */
namespace Player;

/// <summary>Rarity and name of a hero, and a small note below.</summary>
public sealed class HeroSign : Widget
{
    readonly Image _heroRarityImg;
    readonly Label _heroNameTxt, _note;

    public HeroSign()
    {
        this.Sized(700, 88);
        _heroRarityImg = Add(new Image { KeepShape = true }.At(0, 6, 76, 76));
        _heroNameTxt = Add(Pieces.Text(Styles.OnBattle with { Size = 46 }).At(92, 0, 608, 56));
        _note = Add(Pieces.Text(Styles.OnBattleSmall).At(94, 52, 606, 36));
    }

    public void Show(int heroId, string note)
    {
        _note.Text = note;
        // One lookup decides whether both rarity and name are visible. For an unknown hero they
        // are hidden and the method stops before using the detail, but the note is still shown.
        _heroRarityImg.Visible = _heroNameTxt.Visible = PlayerService.HeroService.GetHeroDetailCsv(heroId, out var detail);
        if (!_heroNameTxt.Visible) return;
        _heroRarityImg.Sprite = LoadSpriteService.LoadHeroRarityIcon(detail.heroRarity);
        _heroNameTxt.Text = GetLocalizedString(detail.heroName);
    }
}
