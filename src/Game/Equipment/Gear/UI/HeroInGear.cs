namespace Gear;

/// <summary>The chosen hero with his weapon and, in the list of armour, his armour beside him.</summary>
public sealed class HeroInGear : Widget
{
    const float Turn = 0.25f;

    readonly GearKind _kind;
    readonly FigureImage _figure;
    readonly Image _armor = new() { KeepShape = true };

    /// <param name="zoom">Scale of the hero, who stands on the widget's lower edge.</param>
    public HeroInGear(GearKind kind, float zoom)
    {
        _kind = kind;
        _figure = Add(new FigureImage(Look) { Zoom = zoom }.Fill());
        Add(_armor.Anchored(1, 0, 130, 130, -66, 66));
    }

    public Puppet Puppet => _figure.Puppet;

    static string Look => GameplayConstant.Hero(PlayerService.HeroService.GetHeroUsing());

    protected override void OnCreated()
    {
        this.Sub(MessageId.hero_change, Dress);
        this.Sub(MessageId.gear_equipped_change, () =>
        {
            if (IsEnabled) TurnRound();
        });
    }

    protected override void OnEnabled() => Dress();

    void Dress()
    {
        var gear = PlayerService.GearService;
        (_figure.Puppet.Look, _figure.Puppet.Held) = (Look, gear.Weapons.WornPicture);
        _armor.Sprite = gear.Armors.WornPicture;
        _armor.Visible = _kind == gear.Armors && _armor.Sprite != null;
    }

    void TurnRound() => Tween.Run(_figure, "turn", Turn, t =>
    {
        _figure.Object.Scale = new Vector2(MathF.Cos(t * MathF.Tau), 1);
        // After a quarter turn the hero is seen edge-on, so his gear can change unnoticed.
        if (t >= 0.25f) Dress();
    }, Ease.Linear, realTime: true);
}
