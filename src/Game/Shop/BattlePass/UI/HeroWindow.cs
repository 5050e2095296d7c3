namespace BattlePass;

/// <summary>Shows the season's hero at home, inside a picture frame. The left side has room for texts.</summary>
public sealed class HeroWindow : Widget
{
    const float Height = 344, HeroX = 690, Ground = 26;

    readonly PictureWindow _home = new(Art.Sprite("lands/night-road"), zoom: 0.5f, top: 180);
    readonly HeroOnStage _hero = new(1.22f);

    public HeroWindow()
    {
        this.Sized(ModalFrame.Width, Height);
        Add(_home.Fill());
        _home.AddBefore(_hero.At(HeroX - 200, 0, 400, Height - Ground));
    }

    public HeroWindow Show(int heroId)
    {
        _hero.Show(heroId);
        if (PlayerService.HeroService.GetHeroDetailCsv(heroId, out var detail)) _home.Picture = Art.Sprite($"lands/{detail.home}");
        return this;
    }
}
