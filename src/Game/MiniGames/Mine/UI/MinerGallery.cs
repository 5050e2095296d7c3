namespace Miner;

/// <summary>The mine's lower gallery, along which a hero comes to the player. The lamps behind the hero are lit.</summary>
public sealed class MinerGallery : Widget
{
    const float Right = 1070, Length = 744, Top = 970, Floor = 1190, FirstAt = 984, Zoom = 0.62f;

    readonly Lamps _lamps = new Lamps { FromRight = true, Length = Length }.At(Right - Length, Top, Length, 72);
    readonly Widget _place;
    readonly FigureImage _hero = new(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = Zoom, FacesLeft = true };

    public MinerGallery()
    {
        this.Fill();
        TakesTouches = false;
        Add(_lamps);
        _place = Add(new Widget());
        _place.Add(Pieces.Glow(0, -80, 340, Palette.Accent.Fade(0.35f)));
        _place.Add(new Image("fx/shadow").At(-70, -16, 140, 32));
        _place.Add(_hero.StandAt(0, 0));
    }

    /// <param name="lit">Number of lamps that the hero has reached.</param>
    public void Show(int heroId, int lamps, int lit, bool isWalking)
    {
        _lamps.Show(lamps, lit);
        _place.At(Math.Min(FirstAt, Right - (lit + (isWalking ? 0.5f : -0.5f)) * Length / lamps), Floor, 0, 0);
        _hero.Puppet.Look = GameplayConstant.Hero(heroId);
        if (lit == lamps) _hero.Puppet.Cheer();
        else _hero.Puppet.Play(isWalking ? "run" : "idle", loop: true);
    }
}
