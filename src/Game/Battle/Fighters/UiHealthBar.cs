namespace Battle;

/// <summary>The health bar over a fighter, shown from the first damage. A blow shortens it at once, and a paler bar follows.</summary>
public sealed class UiHealthBar(Color color) : Drawable
{
    const float TrailTime = 0.5f;
    const float Border = 3;
    static readonly Color s_trail = Color.Parse("#FFF4DC");
    static readonly Sprite s_track = Art.Sprite("ui/track"), s_fill = Art.Sprite("ui/fill");
    static readonly Sprite s_weak = Art.Sprite("states/sign-weak"), s_still = Art.Sprite("states/sign-still");
    /// <summary>Width and spacing of the signs for lasting states, and their height over the head.</summary>
    const float SignWidth = 38, NextSign = 42, SignHeight = 62;

    FighterLook _look = null!;
    IAgent _agent = null!;
    float _currentPercent = 1;
    /// <summary>Length of the paler bar, from 0 to 1, and the speed at which it gets shorter.</summary>
    float _fakePercent = 1, _fakeSpeed;
    bool _isShown;

    public bool alwaysShow { get; init; }
    /// <summary>Size in drawing units.</summary>
    public Vector2 Size { get; init; } = new(108, 18);
    /// <summary>Height of the bar's lower edge over the head, in drawing units.</summary>
    const float Height = 24;

    protected override void OnCreated()
    {
        Order = DrawOrder.Bars;
        _look = Get<FighterLook>()!;
        _agent = Object.GetInParents<IAgent>()!;
        this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, OnHealthChange);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        (_currentPercent, _fakePercent, _isShown) = (1, 1, alwaysShow);
    }

    void OnHealthChange(HealthBarChangeMessage message)
    {
        if (message.InstanceId != _agent.InstanceId) return;
        float percent = message.CurrentHealthPercent;
        if (percent >= _currentPercent) _fakePercent = percent;
        else
        {
            _isShown = true;
            _fakeSpeed = (_fakePercent - percent) / TrailTime;
        }
        _currentPercent = percent;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_fakePercent <= _currentPercent) return;
        _fakePercent = Math.Max(_currentPercent, _fakePercent - _fakeSpeed * seconds);
        if (_fakePercent <= 0) _isShown = alwaysShow;
    }

    protected override void OnDraw(Painter painter)
    {
        int sign = 0;
        if (_look.IsWeak) DrawSign(painter, s_weak, sign++);
        if (_look.IsFrozen) DrawSign(painter, s_still, sign);
        // A boss has its health bar under the stage's name, and after a fight no bar is needed.
        if (!_isShown || _agent.IsBoss || _agent.AgentDamages is { IsImmortal: true }) return;
        float unit = BattleScale.Unit;
        var place = new Matrix3x2(unit, 0, 0, unit, 0, 0) { Translation = _look.Head.Point + new Vector2(0, Height * unit) };
        var track = new Rect(-Size.X / 2, 0, Size.X, Size.Y);
        var fill = new Rect(track.X + Border, Border, Size.X - Border * 2, Size.Y - Border * 2);
        painter.DrawSliced(s_track, place, track, Color.White);
        if (_fakePercent > _currentPercent) painter.DrawPart(s_fill, place, fill, s_trail, 0, _fakePercent);
        painter.DrawPart(s_fill, place, fill, color, 0, _currentPercent);
    }
    void DrawSign(Painter painter, Sprite sign, int place) => Moment.DrawSprite(
        painter, sign, _look.Head + new Vector2((SignWidth - Size.X) / 2 + NextSign * place, SignHeight) * BattleScale.Unit, SignWidth, Color.White);
}
