namespace Battle;

/// <summary>The damage number at a fighter. After a single blow it rises at once. Quick further blows are added up before the sum rises.</summary>
public sealed partial class TextHpInGame : Drawable
{
    /// <summary>Seconds after a blow in which the next one is added to the number.</summary>
    const float Calm = 0.35f;
    /// <summary>Seconds in which a number moves to its place.</summary>
    const float Haste = 0.04f;
    /// <summary>Seconds in which a number shrinks to its usual size.</summary>
    const float Settle = 0.1f;
    /// <summary>Shares by which a number starts larger: after a single blow, as a sum or beside others, and in a crowd.</summary>
    const float First = 0.35f, Further = 0.2f, Crowded = 0.08f;
    const float SingleTime = 0.6f, SingleFade = 0.2f, SumTime = 0.5f;
    const int MostVisible = 6, MostInCrowd = 10;
    static readonly Vector2 s_singleWay = new Vector2(56, 70) * BattleScale.Unit, s_sumWay = new Vector2(0, 60) * BattleScale.Unit;

    /// <summary>The oldest first.</summary>
    static readonly List<TextHpInGame> s_visible = [];

    readonly TextLayout _layout = new();
    BigNumber _sum;
    TextStyle _style = FloatingNumbers.Hit;
    /// <summary>Id of the fighter whose damage is added up; 0 once it is dead.</summary>
    int _fighterId;
    int _blows;
    bool _isWritten;
    /// <summary>The fighter with which the number moves; null over an enemy.</summary>
    IAgent? _hero;
    /// <summary>Position over the fighter, relative to <see cref="Origin"/>.</summary>
    Vector2 _place;
    /// <summary>Position with enough room, to which the number moves, relative to <see cref="Origin"/>.</summary>
    Vector2 _goal;
    /// <summary>Drawn position without the rise, relative to <see cref="Origin"/>.</summary>
    Vector2 _seen;
    /// <summary>Seconds since the last blow.</summary>
    float _time;
    /// <summary>Opacity of a number that fades because it is in the way of another.</summary>
    float _left;

    static Vector2 Middle => new(ManagerModeBase.Camera2D.Seen.Center.X, 0);
    /// <summary>Point with which the number moves: the hero, or the middle of the picture.</summary>
    Vector2 Origin => _hero != null ? new(_hero.HealthTextPos.Point.X, 0) : Middle;

    bool IsWaiting => _time < Calm;
    bool IsSum => _blows > 1;
    bool IsOverFoe => _style != FloatingNumbers.Loss;
    /// <summary>Share of the rise that is done.</summary>
    float Part => IsSum ? Math.Clamp((_time - Calm) / SumTime, 0, 1) : Math.Min(1, _time / SingleTime);
    Vector2 Risen => (IsSum || !_isAlone ? s_sumWay : s_singleWay) * new Vector2(Part, Ease.QuadOut.At(Part));

    /// <summary>Middle of the number, counted from the middle of the picture.</summary>
    Vector2 Seen
    {
        get
        {
            var place = _seen + Risen + Origin - Middle;
            return place with { X = InWindow(place.X) };
        }
    }

    /// <summary>The number that waits for further blows to a fighter.</summary>
    public static TextHpInGame? Find(int fighterId)
    {
        foreach (var number in s_visible)
            if (number._fighterId == fighterId && number.IsWaiting) return number;
        return null;
    }

    public void InitData(IAgent fighter, in BigNumber stat, bool isCritical)
    {
        _hero = fighter.CharacterType == CharacterType.Enemy ? null : fighter;
        var place = fighter.HealthTextPos.Point - Origin;
        if (Object.Active)
        {
            // A further blow brings the risen number back down.
            _seen += Risen;
            _goal += new Vector2(InWindow(place.X) - InWindow(_place.X), place.Y - _place.Y);
        }
        else
        {
            _goal = _seen = place;
            (_sum, _blows, _time, _left, _isNew, _isAlone, _isInCrowd) = (BigNumber.Zero, 0, 0, 1, true, true, false);
            _style = _hero == null ? FloatingNumbers.Hit : FloatingNumbers.Loss;
            Object.Active = true;
        }
        (_place, _blows, _isWritten, s_isArranged) = (place, _blows + 1, false, false);
        _sum += stat;
        if (isCritical) _style = FloatingNumbers.Critical;
        // A fallen fighter's number takes no further blows, since the fighter may be back at once.
        bool isLast = fighter.AgentStats.IsDead();
        _fighterId = isLast ? 0 : fighter.InstanceId;
        _time = isLast && IsSum ? Calm : 0;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        s_visible.Add(this);
        // More numbers would only hide the fight.
        if (s_visible.Count > (CollectWaiting() < Crowd ? MostVisible : MostInCrowd)) PoolUtil.ReturnGO(s_visible[0].Object);
    }

    protected override void OnDisabled()
    {
        s_visible.Remove(this);
        base.OnDisabled();
    }

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        _seen += (_goal - _seen) * (1 - MathF.Exp(-seconds / Haste));
        if (_left < 1 || IsInTheWay) _left -= seconds / GivingWay;
        if (Part >= 1 || _left <= 0) PoolUtil.ReturnGO(Object);
    }

    void Write()
    {
        string text = _isWritten ? _layout.Text : _sum.GetValueTextInThreeDigits();
        _layout.Set(text, _isInCrowd ? InCrowd(_style) : _style);
        _isWritten = true;
    }

    protected override void OnDraw(Painter painter)
    {
        if (!s_isArranged) Arrange();
        if (!_isWritten) Write();
        float size = BattleScale.Unit * (1 + (_isInCrowd ? Crowded : IsSum || !_isAlone ? Further : First) * Math.Max(0, 1 - _time / Settle));
        var place = Seen;
        var middle = new Matrix3x2(size, 0, 0, size, place.X + Middle.X, place.Y);
        float alpha = IsSum ? 1 - Part : Math.Min(1, (1 - Part) * SingleTime / SingleFade);
        painter.DrawText(_layout, middle, new Vector2(-_layout.Size.X, _layout.Size.Y) / 2, alpha * _left);
    }
}
