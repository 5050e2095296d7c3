namespace Battle;

/// <summary>
/// The scene after a defeat. Nobody dies in this game: the hero sits down for some cocoa, and the nearest enemies come for the warmth. None of
/// this affects the fight.
/// </summary>
/// <param name="voice">Number of the hero's set of sounds, 1 to 8.</param>
public sealed class CocoaBreak(int voice) : SceneComponent
{
    const float Bump = 0.3f, Cocoa = 0.9f, SteamEvery = 0.35f, GuestsCome = 1.2f, GuestsSit = 1.75f;
    /// <summary>Seconds until the scene ends. Clouds that cover the change of the stage have closed by then.</summary>
    const float Length = ManagerModeBase.AfterFight + CloudTransitionEffect.ClosingTime + 0.075f;
    /// <summary>Width of the hero's light when the fight's time has run out, in drawing units.</summary>
    const float Ducking = 120;
    /// <summary>Width of the hero's light with cocoa, in drawing units.</summary>
    const float PoolOfLight = 760;
    /// <summary>Most guests on each side, and in all.</summary>
    const int MostBeside = 2, MostGuests = 3;
    /// <summary>Distances from the hero to the nearest seat, and from one seat to the next.</summary>
    const float Nearest = 1.05f, Next = 1;
    /// <summary>Range within which enemies are invited.</summary>
    const float Farthest = 4.5f;
    static readonly Vector2 s_mug = new Vector2(66, 92) * BattleScale.Unit;

    readonly List<(FighterLook Look, float Way)> _guests = [];
    FigureView _figure = null!;
    HeroLight _light = null!;
    SceneObject _mug = null!;
    EffectView _steam = null!;
    float _height, _time, _nextSteam;

    protected override void OnCreated()
    {
        _figure = Get<FigureView>()!;
        _figure.Order = DrawOrder.Hero;
        _light = Get<HeroLight>()!;
        var sprite = Art.Sprite("skills/skill-104");
        _mug = new SceneObject("mug", Object) { Scale = new Vector2(BattleScale.Figure) };
        _mug.Add(new SpriteView { Sprite = sprite, Size = 84 / sprite.Size.X, Layer = DrawOrder.Fighters, Order = DrawOrder.Hero + 1 });
        _steam = _mug.Add(new EffectView { Layer = DrawOrder.Effects });
        this.Sub(MessageId.skill_remove_all_active_object, Leave);
    }

    /// <param name="isHit">False if the fight's time has run out.</param>
    public void Begin(bool isHit)
    {
        (_time, _nextSteam, _light.Pool) = (0, Cocoa, isHit ? 0 : Ducking);
        _height = Object.Position.Y - _figure.Ground;
        _mug.Active = false;
        _mug.Position = s_mug * new Vector2(_figure.FacesLeft ? -1 : 1, 1);
        Object.Active = true;
        _figure.Puppet.Play("sit_down", then: "sit");
        AudioUtil.PlaySfx("hero_sits");
        if (!isHit) return;
        _figure.Puppet.Flash = 1;
        AudioUtil.PlaySfx($"hero_{voice}_die");
    }

    protected override void OnUpdate(float seconds)
    {
        float before = _time;
        _time += seconds;
        float fallen = Math.Min(1, _time / Bump);
        Object.Position = Object.Position with { Y = _figure.Ground + _height * (1 - fallen * fallen) };
        if (Passes(Bump)) Sit();
        if (Passes(Cocoa)) (_mug.Active, _light.Pool) = (true, PoolOfLight);
        if (_time >= _nextSteam)
        {
            _nextSteam += SteamEvery;
            _steam.Effect.Start("mug-steam");
        }
        if (Passes(GuestsCome)) Invite();
        if (_time >= GuestsCome) Gather(Math.Min(1, (_time - GuestsCome) / (GuestsSit - GuestsCome)));
        if (Passes(GuestsSit)) foreach (var (guest, _) in _guests) guest.Play("cosy", isLoop: true, 0);
        if (_time > Length) Leave();

        bool Passes(float moment) => before < moment && moment <= _time;
    }

    void Sit()
    {
        for (int direction = -1; direction <= 1; direction += 2)
            PoolUtil.Rent("fx_dust")?.Get<FxAttack>()?.Play(SeenPlace.Of(Object), direction);
        CamShakeUtil.ShakeBy(6, 0.12f);
    }

    /// <summary>Invites the nearest enemies from both sides, if their fight is over.</summary>
    void Invite()
    {
        if (ManagerModeBase.Instance is not { } battle) return;
        var place = SeenPlace.Of(Object);
        var guests =
            from side in battle.DictEnemies.Values.Where(enemy => enemy.AgentDamages is { IsImmortal: true })
                .Select(enemy => (Look: enemy.SkeletonAnim, Away: (enemy.SkeletonAnim.Feet - place).X))
                .Where(near => Math.Abs(near.Away) < Farthest).OrderBy(near => Math.Abs(near.Away)).GroupBy(near => near.Away < 0)
            from seated in side.Take(MostBeside).Select((near, i) => (near.Look, near.Away, Seat: Nearest + i * Next))
            orderby seated.Seat
            select seated;
        foreach (var (guest, away, seat) in guests.Take(MostGuests))
        {
            _guests.Add((guest, Math.Sign(away) * seat - away));
            guest.FacesLeft = away > 0;
            guest.Play(AnimName.Run, isLoop: true, 0);
        }
    }

    void Gather(float part)
    {
        foreach (var (guest, way) in _guests) guest.Nudge = new Vector2(way * Ease.SineInOut.At(part), 0);
    }

    void Leave()
    {
        _guests.Clear();
        PoolUtil.ReturnGO(Object);
    }
}
