namespace Battle;

/// <summary>The part that arranges the damage numbers over foes inside the window, side by side or in two rows.</summary>
public sealed partial class TextHpInGame
{
    /// <summary>Number of damage numbers that make a crowd while they wait for further blows.</summary>
    const int Crowd = 5;
    const float RowHeight = 48 * BattleScale.Unit, Gap = 20 * BattleScale.Unit, Margin = 62 * BattleScale.Unit;
    /// <summary>Width of the buttons at either edge of the picture.</summary>
    const float Buttons = 140 * BattleScale.Unit;
    /// <summary>Seconds in which a number fades if it is in the way of another one.</summary>
    const float GivingWay = 0.1f;
    /// <summary>Share of a line's height that its digits fill.</summary>
    const float Figures = 0.7f;
    static readonly TextStyle
        s_hitInCrowd = FloatingNumbers.Hit with { Size = 34 },
        s_criticalInCrowd = FloatingNumbers.Critical with { Size = 34, Outline = FloatingNumbers.Hit.Outline };

    /// <summary>Waiting numbers over foes, from left to right.</summary>
    static readonly List<TextHpInGame> s_waiting = [];
    static readonly Comparison<TextHpInGame> s_byPlace = (a, b) => a._place.X.CompareTo(b._place.X);
    static bool s_isArranged;

    /// <summary>Whether the number has been in a crowd. It does not grow again afterwards.</summary>
    bool _isInCrowd;
    bool _isUpper, _isNew;
    /// <summary>Whether the number has always been alone, and has room to drift aside.</summary>
    bool _isAlone;

    static TextStyle InCrowd(TextStyle style) => style == FloatingNumbers.Critical ? s_criticalInCrowd : s_hitInCrowd;

    static int CollectWaiting()
    {
        s_waiting.Clear();
        foreach (var number in s_visible)
            if (number.IsWaiting && number.IsOverFoe) s_waiting.Add(number);
        return s_waiting.Count;
    }

    static void Arrange()
    {
        s_isArranged = true;
        bool isCrowd = CollectWaiting() >= Crowd;
        s_waiting.Sort(s_byPlace);
        TextHpInGame? last = null;
        foreach (var number in s_waiting)
        {
            number._isInCrowd |= isCrowd;
            if (s_waiting.Count > 1) number.StopDrifting();
            number.Write();
            // A number stays where it has found room, since rising numbers may be beside it.
            number._goal = number._isNew ? number._place : number._goal with { Y = number._place.Y };
            if (number._isNew) number._isUpper = last is { _isUpper: false } && (isCrowd || last.Overlap(number) > 0);
            if (number._isUpper) number._goal.Y += Math.Max(RowHeight, (last ?? number)._layout.Size.Y * BattleScale.Unit);
            last = number;
        }
        Spread(isUpper: false);
        Spread(isUpper: true);
        foreach (var number in s_waiting)
            if (number._isNew) (number._seen, number._isNew) = (number._goal, false);
    }

    void StopDrifting()
    {
        _seen += Risen;
        _isAlone = false;
        _seen -= Risen;
    }

    /// <summary>Moves overlapping numbers of a row apart.</summary>
    static void Spread(bool isUpper)
    {
        const int Steps = 24;
        for (int step = 0; step < Steps; step++)
        {
            TextHpInGame? last = null;
            foreach (var number in s_waiting)
            {
                if (number._isUpper != isUpper) continue;
                if (last != null && last.Overlap(number) is var overlap and > 0)
                {
                    last._goal.X = last.InWindow(last._goal.X - overlap / 2);
                    number._goal.X += overlap / 2;
                }
                number._goal.X = number.InWindow(number._goal.X);
                last = number;
            }
        }
    }

    /// <summary>Whether the number already rises and covers one that still waits.</summary>
    bool IsInTheWay
    {
        get
        {
            if (IsWaiting || !IsOverFoe) return false;
            foreach (var other in s_visible)
            {
                if (!other.IsWaiting || !other.IsOverFoe) continue;
                var (away, room) = (Vector2.Abs(other.Seen - Seen), (other._layout.Size + _layout.Size) / 2 * BattleScale.Unit);
                if (away.X < room.X && away.Y < room.Y * Figures) return true;
            }
            return false;
        }
    }

    float Overlap(TextHpInGame right) => (_layout.Size.X + right._layout.Size.X) / 2 * BattleScale.Unit + Gap - (right._goal.X - _goal.X);

    float InWindow(float x)
    {
        float room = Math.Max(0, ManagerModeBase.Camera2D.Seen.Width / 2 - Math.Max(Margin, _layout.Size.X / 2 * (1 + Further) * BattleScale.Unit));
        room = Math.Max(0, room - Buttons);
        return Math.Clamp(x, -room, room);
    }
}
