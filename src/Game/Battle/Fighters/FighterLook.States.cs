namespace Battle;

/// <summary>What has befallen a fighter is told at its feet and beside it, and as long as it lasts by a sign over its bar.</summary>
public sealed partial class FighterLook
{
    /// <summary>A hero leaps back and home again, in drawing units and seconds, but not at every blow that misses it.</summary>
    const float DodgeWay = 130 * BattleScale.Unit, DodgeHeight = 40 * BattleScale.Unit, DodgeTime = 0.35f, NextDodge = 0.5f;
    /// <summary>How far before it the blow is seen to go past.</summary>
    const float Gust = 60 * BattleScale.Unit;
    /// <summary>What is drawn for one with this shadow is as large for others as theirs.</summary>
    const float UsualShadow = 180;
    /// <summary>How far one that is weaker is pressed together.</summary>
    const float Sagging = 0.08f;
    static readonly Color s_ice = Color.Parse("#C2DDF8");

    float _sinceDodge = NextDodge, _dodgeSide, _weakFor;

    /// <summary>It strikes less hard.</summary>
    public bool IsWeak => _weakFor > 0;

    /// <summary>The whole field stands still, and it has cold feet.</summary>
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

    /// <summary>A blow has missed it.</summary>
    public void Dodge(FighterLook attacker)
    {
        if (_sinceDodge < NextDodge || IsStill || _isSitting) return;
        FxAttack.Show("fx_dodge", Chest + new Vector2(Facing * Gust, 0), Facing);
        Ghosts.Stay(DodgeTime);
        (_sinceDodge, _dodgeSide) = (0, (Feet - attacker.Feet).X < 0 ? -1 : 1);
    }
}
