namespace Battle;

/// <summary>The part that shows blows: the figure flashes, stops, is thrown back, and returns.</summary>
public sealed partial class FighterLook
{
    /// <summary>Seconds for which both fighters stop at a blow, and at a critical blow.</summary>
    const float HitHold = 0.05f, CriticalHold = 0.09f;
    /// <summary>Distances by which a blow and a critical blow throw the target.</summary>
    const float Thrown = 14 * BattleScale.Unit, ThrownFar = 40 * BattleScale.Unit;
    /// <summary>Seconds for which a thrown target flies.</summary>
    const float Flight = 0.04f;
    /// <summary>Seconds from the start of the flight until the target has returned.</summary>
    const float Return = 0.25f;
    /// <summary>Seconds without a critical blow before one darkens the land again. Otherwise the land would flicker.</summary>
    const double Rare = 1.5;
    /// <summary>Whiteness of a weak flash.</summary>
    public const float Glimmer = 0.12f;
    const float WeaponReach = 1.2f;
    /// <summary>Seconds in which a figure makes up most of the distance that it missed while stopped.</summary>
    const float Late = 0.05f;
    static readonly Color s_dip = Color.Parse("#5A5698");
    static double s_lastCritical;

    /// <summary>Seconds until a stopped figure moves again, and since it stopped.</summary>
    float _held, _missed;
    /// <summary>Offset of the figure from where it would be if no blow had stopped it.</summary>
    Vector2 _late;
    /// <summary>Distance by which the figure was last thrown, and seconds since then.</summary>
    float _thrown, _sinceThrown = Return;
    /// <summary>Game time at which this fighter last hit another one.</summary>
    double _lastStar;

    Vector2 Recoil => new(_thrown * (_sinceThrown < Flight ? _sinceThrown / Flight
        : _sinceThrown < Return ? 1 - Ease.QuadOut.At((_sinceThrown - Flight) / (Return - Flight)) : 0), 0);

    /// <summary>Key of the effect that appears where this fighter's blows land; null for the usual star.</summary>
    public string? HitStar { get; set; }

    void ForgetBlows() => (_held, _missed, _late, _thrown, _sinceThrown, HitStar) = (0, 0, Vector2.Zero, 0, Return, null);

    /// <param name="held">Drawn position of the feet while the figure was stopped.</param>
    void CatchUp(float seconds, SeenPlace held)
    {
        if (_missed > 0) _late += held - Footing.Feet;
        _late *= MathF.Exp(-seconds / Late);
        ShowFigure();
    }

    /// <summary>Stops the figure for a moment, so that the player feels the blow.</summary>
    public void Hold(bool isCritical) => _held = Math.Max(_held, isCritical ? CriticalHold : HitHold);

    /// <summary>
    /// Shows a hit on this fighter. Only the hero's blows stop the target and throw sparks: enemies hit too often for that, and the shots of pets
    /// have their own sparks.
    /// </summary>
    public void ShowHit(in DamageTransfer transfer)
    {
        if (transfer.sourceDamage.CharacterType != CharacterType.Player)
        {
            Flash(Glimmer);
            return;
        }
        // A large figure flashes weakly, or the whole picture would flicker.
        Flash(Math.Min(Effect.MayShine() ? 1 : Glimmer, MathF.Pow(Growth, -3)));
        var (attacker, half) = (transfer.sourceDamage.SkeletonAnim, _collider.Size.X * Object.Scale.X / 2);
        // A figure that is stopped again before it has returned would stutter.
        if (_sinceThrown >= Return)
        {
            Hold(transfer.isCritical);
            (_thrown, _sinceThrown) = (Math.Sign((Feet - attacker.Feet).X) * (transfer.isCritical ? ThrownFar : Thrown), 0);
        }
        if (transfer.isCritical) ShowCritical();
        // The star appears at the weapon, but never outside the body.
        float weapon = (attacker.Feet - Feet).X + attacker.Facing * WeaponReach;
        var place = Chest + new Vector2(Math.Clamp(weapon, -half, half), 0);
        // Only the first target of a blow gets a large star, since more would hide the fight.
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
