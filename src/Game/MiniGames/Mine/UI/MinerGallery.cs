namespace Miner;

/// <summary>The lower gallery, along which somebody comes to the player. The lamps behind him are lit.</summary>
public sealed class MinerGallery : Widget
{
    const float Middle = 698, Length = 744, Top = 970, Floor = 1190, FirstAt = 984, Zoom = 0.62f;
    /// <summary>Hang there at their full size.</summary>
    const float MostLamps = 12;

    public MinerGallery()
    {
        this.Fill();
        TakesTouches = false;
    }

    /// <param name="lit">Lamps that were reached.</param>
    public void Show(int heroId, int lamps, int lit, bool isWalking)
    {
        Object.DestroyChildren();
        float pitch = Length / lamps, zoom = Math.Min(1, MostLamps / lamps);
        Add(new Lamps(pitch - 48 * zoom, zoom) { FromRight = true }.At(Middle - Length / 2, Top, Length, 72 * zoom)).Show(lamps, lit);

        float x = Math.Min(FirstAt, Middle + Length / 2 - (lit + (isWalking ? 0.5f : -0.5f)) * pitch);
        Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.35f) }.At(x - 170, Floor - 250, 340, 340));
        Add(new Image("fx/shadow").At(x - 70, Floor - 16, 140, 32));
        var hero = Add(new FigureImage(GameplayConstant.Hero(heroId)) { Zoom = Zoom, FacesLeft = true }.StandAt(x, Floor));
        if (isWalking) hero.Puppet.Play("run", loop: true);
        else if (lit == lamps) hero.Puppet.Cheer();
    }
}
