namespace Battle;

/// <summary>The part that shows lasting states, such as weakness, and how the hero dodges.</summary>
public sealed partial class FighterLook
{
    /// <summary>Width, height and seconds of a dodging hero's leap, and least seconds from one leap to the next.</summary>
    const float DodgeWay = 130 * BattleScale.Unit, DodgeHeight = 40 * BattleScale.Unit, DodgeTime = 0.35f, NextDodge = 0.5f;
    /// <summary>Distance from the hero to the gust of a blow that misses.</summary>
    const float Gust = 60 * BattleScale.Unit;
    /// <summary>Width of the shadow for which the effects of lasting states are drawn.</summary>
    const float UsualShadow = 180;
    /// <summary>Share by which a weakened fighter is squashed.</summary>
    const float Sagging = 0.08f;
    static readonly Color s_ice = Color.Parse("#C2DDF8");

    float _sinceDodge = NextDodge, _dodgeSide, _weakFor;

    /// <summary>Whether the fighter is shown as weakened, since it strikes less hard.</summary>
    public bool IsWeak => _weakFor > 0;

    /// <summary>Whether the fighter is shown frozen by a hit stop.</summary>
    public bool IsFrozen
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) ShowState("fx_state-still");
            ShowTint();
        }
    }

    Vector2 Leap => _sinceDodge >= DodgeTime ? Vector2.Zero
        : new Vector2(_dodgeSide * DodgeWay, DodgeHeight) * MathF.Sin(_sinceDodge / DodgeTime * MathF.PI);

    void ForgetStates() => (_sinceDodge, _weakFor, IsFrozen) = (NextDodge, 0, false);

    void ShowTint() => _figure.Tint = IsFrozen ? Tint.Times(s_ice) : Tint;

    void ShowState(string key) => PoolUtil.Rent(key)?.Get<FxAttack>()?.Play(Ground, 1, ShadowWidth * Size / UsualShadow);

    public void Weaken(float seconds)
    {
        if (!IsWeak) ShowState("fx_state-weak");
        _weakFor = seconds;
    }

    /// <summary>Shows that a blow has missed the hero.</summary>
    public void Dodge(FighterLook attacker)
    {
        if (_sinceDodge < NextDodge || IsStill || _isSitting) return;
        FxAttack.Show("fx_dodge", Chest + new Vector2(Facing * Gust, 0), Facing);
        Ghosts.Stay(DodgeTime);
        (_sinceDodge, _dodgeSide) = (0, (Feet - attacker.Feet).X < 0 ? -1 : 1);
    }
}
