namespace Player;

/// <summary>
/// A hero in the light, standing on the middle of the widget's lower edge. When another hero is shown, the previous one runs off to the left,
/// and the new one comes in from the right.
/// </summary>
public sealed class HeroOnStage : Widget
{
    const float Walk = 0.3f, Way = 760, ShadowWidth = 184, GlowSize = 420;
    /// <summary>Tint of heroes that are not owned yet.</summary>
    static readonly Color s_dusk = Color.Lerp(Color.White, Palette.Ink, 0.55f);

    readonly FigureImage _hero, _former;

    /// <param name="zoom">Scale of the hero.</param>
    public HeroOnStage(float zoom)
    {
        Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.5f) }.Anchored(0.5f, 0, GlowSize * zoom, GlowSize * zoom, 0, 130 * zoom));
        Add(new Image("fx/shadow").Anchored(0.5f, 0, ShadowWidth * zoom, 40 * zoom));
        _former = Add(new FigureImage(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = zoom, FacesLeft = true, Visible = false });
        _hero = Add(new FigureImage(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = zoom });
        _former.StandOnEdge(0.5f);
        _hero.StandOnEdge(0.5f);
    }

    public int HeroId { get; private set; }

    /// <param name="isMet">False shows only a dark figure.</param>
    public void Show(int heroId, bool isMet = true)
    {
        if (HeroId != 0 && HeroId != heroId && IsEnabled) ChangePlaces();
        else if (HeroId == heroId && isMet && _hero.Tint != Color.White) Cheer();
        HeroId = heroId;
        _hero.Puppet.Look = GameplayConstant.Hero(heroId);
        _hero.Puppet.Held = heroId == PlayerService.HeroService.GetHeroUsing() ? PlayerService.GearService.Weapons.WornPicture : null;
        _hero.Tint = isMet ? Color.White : s_dusk;
    }

    public void Cheer() => _hero.Puppet.Cheer();

    void ChangePlaces()
    {
        (_former.Puppet.Look, _former.Tint, _former.Visible) = (_hero.Puppet.Look, _hero.Tint, true);
        _former.Puppet.Play("run", loop: true);
        _hero.Puppet.Play("run", loop: true);
        _hero.FacesLeft = true;
        Tween.Run(this, "walk", Walk, t =>
        {
            _former.StandOnEdge(0.5f, -Way * t);
            _hero.StandOnEdge(0.5f, Way * (1 - t));
        }, Ease.Linear, realTime: true).Then(() =>
        {
            (_former.Visible, _hero.FacesLeft) = (false, false);
            Cheer();
        });
    }
}
