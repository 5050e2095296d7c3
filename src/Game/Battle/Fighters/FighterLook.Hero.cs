namespace Battle;

/// <summary>The part that only heroes need: they carry a lantern, and sit down after a defeat.</summary>
public sealed partial class FighterLook
{
    const int GlowTrack = 3;
    const float HopTime = 0.34f, HopHeight = 70 * BattleScale.Unit;
    /// <summary>Offset of the flame from the joint where the lantern hangs.</summary>
    static readonly Vector2 s_flame = new(0, -34);

    /// <summary>Offset from the feet at which a step raises dust.</summary>
    static readonly Vector2 s_heel = new(-0.25f, 0);

    HeroLight? _light;
    /// <summary>Effects that move with the hero.</summary>
    EffectView? _around;
    bool _isSitting;

    /// <summary>Drawn position of the lantern's flame.</summary>
    public SeenPlace Lantern => Joint("lantern", s_flame);

    void AddLight()
    {
        _light = _figure.Object.Add(new HeroLight());
        var around = new SceneObject("around", _figure.Object) { Scale = new Vector2(BattleScale.Figure) };
        _around = around.Add(new EffectView { Layer = DrawOrder.Fighters, Order = _figure.Order - 1 });
    }

    void OnMoment(string moment)
    {
        if (moment == "step") FxAttack.Show("fx_dust", Ahead(s_heel), Facing);
    }

    public void Glow() => Play("lantern_glow", isLoop: false, GlowTrack);

    /// <summary>Shows that the light of a trained level has joined the lantern.</summary>
    public void TakeLight()
    {
        Glow();
        PoolUtil.Rent("fx_lantern-bursts")?.Get<FxAttack>()?.Play(Lantern, Facing, 0.7f);
        _around?.Effect.Start("trained");
        _light?.Swell();
    }

    /// <summary>Shows the hero sitting until it runs again.</summary>
    public void Sit()
    {
        Footing.Settle();
        _isSitting = true;
        _figure.Puppet.Play("sit", loop: true);
    }

    void GetUp()
    {
        _isSitting = IsStill = false;
        Play("cheer", isLoop: false, 1);
        Tween.Run(this, "hop", HopTime, t => Nudge = new Vector2(0, HopHeight * 4 * t * (1 - t)), Ease.Linear);
    }
}
