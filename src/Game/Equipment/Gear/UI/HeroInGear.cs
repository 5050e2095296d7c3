namespace Gear;

/// <summary>The hero in use. The weapon or the armor that he wears is in his hand, and for a new one he turns once.</summary>
public sealed class HeroInGear : Widget
{
    const float Turn = 0.25f;

    readonly GearKind _kind;
    readonly FigureImage _figure;

    /// <param name="zoom">How large he is; his feet stand in the middle of the widget's lower edge.</param>
    public HeroInGear(GearKind kind, float zoom)
    {
        _kind = kind;
        _figure = Add(new FigureImage(Look) { Zoom = zoom }.Fill());
    }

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

    void Dress() => (_figure.Puppet.Look, _figure.Puppet.Held) = (Look, _kind.WornPicture ?? Puppet.Nothing);

    void TurnRound() => Tween.Run(_figure, "turn", Turn, t =>
    {
        _figure.Object.Scale = new Vector2(MathF.Cos(t * MathF.Tau), 1);
        // Nobody sees his hands now.
        if (t >= 0.25f) Dress();
    }, Ease.Linear, realTime: true);
}
