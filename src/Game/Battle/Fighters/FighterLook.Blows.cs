namespace Battle;

/// <summary>How a fighter answers to blows: contact, stop, throw, rest.</summary>
public sealed partial class FighterLook
{
    /// <summary>Both fighters stop for so long.</summary>
    const float HitHold = 0.05f, CriticalHold = 0.09f;
    /// <summary>Then the one that is hit is thrown back so far and for so long, and has returned after so long.</summary>
    const float Thrown = 14 * BattleScale.Unit, ThrownFar = 40 * BattleScale.Unit, Flight = 0.04f, Return = 0.25f;
    /// <summary>The land ducks under a critical blow after so many seconds without one: where they are common, it would flicker.</summary>
    const double Rare = 1.5;
    /// <summary>How white it is when a strong light would be one too many.</summary>
    public const float Glimmer = 0.12f;
    const float WeaponReach = 1.2f;
    /// <summary>While it is held its body goes on. So many seconds it needs to catch up with most of that way.</summary>
    const float Late = 0.05f;
    static readonly Color s_dip = Color.Parse("#5A5698");
    static double s_lastCritical;

    /// <summary>Seconds for which it is still held, and for which it was.</summary>
    float _held, _missed;
    /// <summary>How far it is seen behind its body.</summary>
    Vector2 _late;
    /// <summary>How far it was thrown, and how long ago.</summary>
    float _thrown, _sinceThrown = Return;
    /// <summary>When it last hit somebody.</summary>
    double _lastStar;

    Vector2 Recoil => new(_thrown * (_sinceThrown < Flight ? _sinceThrown / Flight
        : _sinceThrown < Return ? 1 - Ease.QuadOut.At((_sinceThrown - Flight) / (Return - Flight)) : 0), 0);

    /// <summary>The effect that is seen where its own blows land, instead of the usual star.</summary>
    public string? HitStar { get; set; }

    void ForgetBlows() => (_held, _missed, _late, _thrown, _sinceThrown, HitStar) = (0, 0, Vector2.Zero, 0, Return, null);

    /// <param name="held">Where it was before it went on.</param>
    void CatchUp(float seconds, SeenPlace held)
    {
        if (_missed > 0) _late += held - Footing.Feet;
        _late *= MathF.Exp(-seconds / Late);
        ShowFigure();
    }

    /// <summary>Stops it for a moment, so that a blow is felt.</summary>
    public void Hold(bool isCritical) => _held = Math.Max(_held, isCritical ? CriticalHold : HitHold);

    /// <summary>
    /// A flash, and for a blow of the hero sparks away from it and a stop. The hero itself is hit too often for that, and the light of a pet
    /// brings its own sparks.
    /// </summary>
    public void ShowHit(in DamageTransfer transfer)
    {
        if (transfer.sourceDamage.CharacterType != CharacterType.Player)
        {
            Flash(Glimmer);
            return;
        }
        // One that fills the picture must not let all of it flicker.
        Flash(Math.Min(Effect.MayShine() ? 1 : Glimmer, MathF.Pow(Growth, -3)));
        var (attacker, half) = (transfer.sourceDamage.SkeletonAnim, _collider.Size.X * Object.Scale.X / 2);
        // Under a hail of blows it would only stutter.
        if (_sinceThrown >= Return)
        {
            Hold(transfer.isCritical);
            (_thrown, _sinceThrown) = (Math.Sign((Feet - attacker.Feet).X) * (transfer.isCritical ? ThrownFar : Thrown), 0);
        }
        if (transfer.isCritical) ShowCritical();
        // Where the weapon is, if that reaches the body.
        float weapon = (attacker.Feet - Feet).X + attacker.Facing * WeaponReach;
        var place = Chest + new Vector2(Math.Clamp(weapon, -half, half), 0);
        // As large for everybody whom one blow hits, stars would hide them, and the blow.
        bool isFirst = attacker._lastStar != Loop.GameTime;
        attacker._lastStar = Loop.GameTime;
        FxAttack.Show(isFirst && transfer.isCritical ? "fx_critical" : attacker.HitStar ?? (isFirst ? "fx_hit" : "fx_hit-too"), place, attacker.Facing);
    }

    void Flash(float white) => _figure.Puppet.Flash = Math.Max(_figure.Puppet.Flash, white);

    static void ShowCritical()
    {
        CamShakeUtil.ShakeBy(8, 0.12f);
        if (Math.Abs(Loop.GameTime - s_lastCritical) > Rare) ManagerModeBase.Light.Dip(s_dip, CriticalHold);
        s_lastCritical = Loop.GameTime;
    }
}
