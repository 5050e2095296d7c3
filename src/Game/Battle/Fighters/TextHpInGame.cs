namespace Battle;

/// <summary>A number that pops out of a fighter, leaps aside and fades.</summary>
public sealed class TextHpInGame : Drawable
{
    const float Settle = 0.1f;
    const float Fade = 0.2f;
    const float FirstSize = 1.35f;
    /// <summary>World units for one unit of the leap.</summary>
    static readonly Vector2 s_reach = new(0.55f, 0.4f);
    const int MostVisible = 6;
    /// <summary>So long a number keeps others at a distance.</summary>
    const float Crowded = 0.35f;
    /// <summary>Where else a number may begin, in its own widths and heights.</summary>
    static readonly Vector2[] s_fan =
        [new(0, 0), new(0.5f, 0.85f), new(-0.5f, 0.9f), new(1, 0), new(-1, 0.05f), new(0, 1.7f), new(1.1f, 0.9f), new(-1.1f, 0.95f)];

    /// <summary>For the word over a critical hit.</summary>
    static readonly TextStyle s_mark = new(30, Weight.Bold, Color.Parse("#FF9A4A"), 4, null, 3);
    static readonly List<TextHpInGame> s_visible = [];
    static readonly Predicate<TextHpInGame> s_isFreshMark = other => other._critical.Text != "" && other._time < Crowded;

    readonly TextLayout _layout = new();
    readonly TextLayout _critical = new();
    Vector2 _start, _target;
    float _time, _length, _jump;

    public void InitData(in BigNumber stat, bool isCritical, bool isOwn = false)
    {
        // Once is enough for a blow that goes through a crowd.
        var isFirst = isCritical && !s_visible.Exists(s_isFreshMark);
        _critical.Set(isFirst ? GetLocalizedString("critical_hit") : "", s_mark);
        Show(stat, isCritical ? FloatingNumbers.Critical : isOwn ? FloatingNumbers.Loss : FloatingNumbers.Hit);
    }

    public void InitDataHeal(in BigNumber stat)
    {
        _critical.Set("", s_mark);
        Show(stat, FloatingNumbers.Heal);
    }

    void Show(in BigNumber stat, TextStyle style)
    {
        _layout.Set(stat.GetValueTextInNormal(includeNormalType: false), style);
        _start = Object.Position;
        // Numbers that appear together spread like a fan.
        var first = _start;
        for (var i = 1; i < s_fan.Length && IsCrowded(); i++) _start = first + s_fan[i] * _layout.Size * BattleScale.Unit;
        _target = _start + new Vector2(Chance.Range(1, 1.5f), 1) * s_reach;
        _jump = Chance.Range(0.25f, 0.75f) * s_reach.Y;
        _length = Chance.Range(0.75f, 1);
        _time = 0;
        Object.Active = true;
    }

    bool IsCrowded()
    {
        foreach (var other in s_visible)
        {
            // They may touch, not cover each other.
            var room = (other._layout.Size + _layout.Size) / 2 * BattleScale.Unit * 0.8f;
            var away = Vector2.Abs(other._start - _start);
            if (other._time < Crowded && away.X < room.X && away.Y < room.Y) return true;
        }
        return false;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // More would only hide the fight.
        if (s_visible.Count >= MostVisible) PoolUtil.ReturnGO(s_visible[0].Object);
        s_visible.Add(this);
    }

    protected override void OnDisabled()
    {
        s_visible.Remove(this);
        base.OnDisabled();
    }

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        var t = Math.Min(1, _time / _length);
        Object.Position = Vector2.Lerp(_start, _target, t) + new Vector2(0, 4 * _jump * t * (1 - t));
        if (t >= 1) PoolUtil.ReturnGO(Object);
    }

    protected override void OnDraw(Painter painter)
    {
        var size = BattleScale.Unit * (FirstSize + (1 - FirstSize) * Math.Min(1, _time / Settle));
        var place = new Matrix3x2(size, 0, 0, size, Object.Position.X, Object.Position.Y);
        var alpha = Math.Min(1, (_length - _time) / Fade);
        painter.DrawText(_layout, place, new Vector2(-_layout.Size.X, _layout.Size.Y) / 2, alpha);
        if (_critical.Text == "") return;
        painter.DrawText(_critical, place, new Vector2(-_critical.Size.X / 2, _layout.Size.Y / 2 + _critical.Size.Y * 0.75f), alpha);
    }
}
