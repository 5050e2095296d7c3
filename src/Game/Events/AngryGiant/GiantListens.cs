namespace AngryGiant;

/// <summary>
/// Shows the giant, who fills the sky behind the hero. Hits send notes that burst on the giant's chest, and make him sleepier until he sits down and
/// sleeps. If the player loses, the giant puts his fingers in his ears.
/// </summary>
public sealed class GiantListens : Drawable
{
    /// <summary>Factor for the giant's size, and his distance behind the road in world units.</summary>
    const float Size = 1.65f, Back = 1.1f;
    /// <summary>Greatest distance of the hero from the picture's middle, in world units.</summary>
    const float HeroAside = 1.8f;
    /// <summary>Least distance of the giant from the picture's middle, in world units.</summary>
    const float GiantAside = 0.37f;
    /// <summary>Distance between hero and giant up to which both are shown, in world units.</summary>
    const float Near = 5.5f;
    const int MostNotes = 7;
    const float Flight = 0.4f, NoteWidth = 64, Arc = 120, Turn = 50;
    /// <summary>Greatest distances from the giant's chest at which notes burst, sideways and upwards.</summary>
    static readonly Vector2 s_spread = new(0.8f, 0.9f);
    const float SitsDown = 0.3f, Shake = 8;

    /// <summary>The giant's looks, each with the share of his health above which it is shown.</summary>
    static readonly (float Anger, string Look)[] s_looks = [(0.66f, "giant_wide"), (0.33f, "giant_near"), (0, "giant_drowsy")];
    const string Asleep = "giant_asleep";

    static readonly Sprite s_note = Art.Sprite("skills/note");

    readonly List<Note> _notes = [];
    ManagerModeEventAngryGiant _battle = null!;
    IAgent? _giant;
    SeenPlace _bed;
    float _sleeps = float.MaxValue;

    sealed record Note(Vector2 Aim, float Degrees)
    {
        public float Time;
    }

    protected override void OnCreated()
    {
        Layer = DrawOrder.Effects;
        _battle = Get<ManagerModeEventAngryGiant>()!;
        foreach (var (_, look) in s_looks) Art.Figure(look);
        Art.Figure(Asleep);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, _ => Meet(_battle.Boss));
        this.Sub<AwayMessage, bool>(AwayMessage.decided, isWon =>
        {
            if (!isWon) _giant?.SkeletonAnim.Play("ears", isLoop: false, 1);
        });
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Forget();
    }

    void Meet(IAgent? giant)
    {
        _giant = giant;
        if (giant is not { SkeletonAnim: var look }) return;
        (look.Growth, look.Look) = (Size, s_looks[0].Look);
        look.StandBack(Back);
        giant.AgentDamages!.OnTakenDamageAction += Hear;
        // The camera jumps to the giant instead of gliding there.
        Watch(look.Feet.Point.X);
    }

    /// <summary>Puts the camera at a place. To keep it there, call this in each frame.</summary>
    void Watch(float place)
    {
        var camera = ManagerModeBase.Camera2D;
        camera.Lead = place - _battle.Player!.SkeletonAnim.Feet.Point.X;
        camera.Position = camera.Position with { X = place };
    }

    void Forget()
    {
        _giant?.AgentDamages!.OnTakenDamageAction -= Hear;
        _giant = null;
    }

    void Hear(DamageTransfer blow)
    {
        var look = _giant!.SkeletonAnim;
        if (_giant.AgentStats.IsDead())
        {
            look.Look = Asleep;
            (_bed, _sleeps) = (look.Head, SitsDown);
            Forget();
            return;
        }
        float anger = _giant.AgentStats.GetCurrentHealthPercent();
        look.Look = Array.Find(s_looks, each => anger > each.Anger).Look;
        if (_notes.Count < MostNotes)
            _notes.Add(new Note(s_spread * new Vector2(Chance.VisualRange(-1, 1), Chance.VisualRange(-0.2f, 1)), Chance.VisualRange(-Turn, Turn)));
    }

    protected override void OnUpdate(float seconds)
    {
        if (_sleeps > 0 && (_sleeps -= seconds) <= 0)
        {
            CamShakeUtil.ShakeBy(Shake, 0.12f);
            FxAttack.Show("fx_giant-snores", _bed);
        }
        if (_giant is not { SkeletonAnim: var giant } || _battle.Player is not { SkeletonAnim: var hero }) return;
        float away = (giant.Feet - hero.Feet).X;
        // The camera stays on the giant until the hero is near.
        if (Math.Abs(away) > Near) Watch(giant.Feet.Point.X);
        else if (!_battle.IsDecided)
            _battle.Middle = hero.Feet.Point.X + Math.Clamp(Math.Abs(away) - GiantAside, 0, HeroAside) * Math.Sign(away);
        for (int i = _notes.Count - 1; i >= 0; i--)
        {
            if ((_notes[i].Time += seconds) < Flight) continue;
            FxAttack.Show("fx_note-bursts", giant.Chest + _notes[i].Aim);
            _notes.RemoveAt(i);
        }
    }

    protected override void OnDraw(Painter painter)
    {
        if (_giant is not { SkeletonAnim: var giant } || _battle.Player is not { SkeletonAnim: var hero }) return;
        foreach (var note in _notes)
        {
            float part = note.Time / Flight;
            Moment.DrawSprite(painter, s_note, Moment.PlaceOnArc(hero.Chest, giant.Chest + note.Aim, part, Arc),
                NoteWidth, Color.White, note.Degrees * part);
        }
    }
}
