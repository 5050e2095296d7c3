namespace Battle;

/// <summary>The part that shows blows: the figure flashes, stops for a moment, is thrown back, and returns.</summary>
public sealed partial class FighterLook
{
    /// <summary>Seconds for which both fighters stop at a blow, and at a critical blow.</summary>
    const float HitHold = 0.05f, CriticalHold = 0.09f;
    /// <summary>
    /// Distances by which a blow and a critical blow throw the target back, seconds of that flight, and seconds until the target has
    /// returned.
    /// </summary>
    const float Thrown = 14 * BattleScale.Unit, ThrownFar = 40 * BattleScale.Unit, Flight = 0.04f, Return = 0.25f;
    /// <summary>Seconds without a critical blow, after which the next one darkens the land again. If each one did, the land would flicker.</summary>
    const double Rare = 1.5;
    /// <summary>Whiteness of a weak flash: for hits by enemies and pets, and for others if a strong light has just been shown.</summary>
    public const float Glimmer = 0.12f;
    const float WeaponReach = 1.2f;
    /// <summary>Seconds in which a figure that was stopped makes up for most of the distance that it has missed.</summary>
    const float Late = 0.05f;
    static readonly Color s_dip = Color.Parse("#5A5698");
    static double s_lastCritical;

    /// <summary>Seconds for which the figure will still be stopped, and seconds for which it has been.</summary>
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
    /// Shows a hit on this fighter as a flash. A blow of the hero also stops the target and throws sparks. Other hits don't: enemies hit
    /// the hero too often for that, and the shots of pets have their own sparks.
    /// </summary>
    public void ShowHit(in DamageTransfer transfer)
    {
        if (transfer.sourceDamage.CharacterType != CharacterType.Player)
        {
            Flash(Glimmer);
            return;
        }
        // The larger the figure, the weaker its flash. Otherwise a figure that fills the picture would make all of it flicker.
        Flash(Math.Min(Effect.MayShine() ? 1 : Glimmer, MathF.Pow(Growth, -3)));
        var (attacker, half) = (transfer.sourceDamage.SkeletonAnim, _collider.Size.X * Object.Scale.X / 2);
        // The figure is not stopped again before it has returned to its place, or it would stutter under quick blows.
        if (_sinceThrown >= Return)
        {
            Hold(transfer.isCritical);
            (_thrown, _sinceThrown) = (Math.Sign((Feet - attacker.Feet).X) * (transfer.isCritical ? ThrownFar : Thrown), 0);
        }
        if (transfer.isCritical) ShowCritical();
        // The star appears at the weapon, but never outside the body.
        float weapon = (attacker.Feet - Feet).X + attacker.Facing * WeaponReach;
        var place = Chest + new Vector2(Math.Clamp(weapon, -half, half), 0);
        // Only the first target of a blow gets a large star. More of them would hide the targets and the blow.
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
