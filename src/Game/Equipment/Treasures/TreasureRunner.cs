namespace Treasures;

/// <summary>Lets the treasures of one kind help while they hang in their places and have what they need, such as a certain pet.</summary>
public sealed class TreasureRunner : IUpdateInGameTime
{
    static readonly MessageId[] s_waves =
    [
        MessageId.on_enter_game_mode, MessageId.campaign_wave_change, MessageId.dungeon_gem_wave_change,
        MessageId.dungeon_relic_wave_change, MessageId.dungeon_ring_win, MessageId.dungeon_ring_start_wave,
    ];

    readonly TreasureKind _kind;
    /// <summary>The treasures that help now. Replaced, never changed, since a treasure may start or stop another during a loop.</summary>
    TreasureAtWork[] _working = [];
    /// <summary>Treasures that have helped since the record was loaded, by id.</summary>
    readonly Dictionary<int, TreasureAtWork> _known = [];
    /// <summary>Whether no treasure may help yet.</summary>
    bool _isWaiting = true;
    /// <summary>Whether the next update lets the treasures help.</summary>
    bool _isChosen;

    internal TreasureRunner(TreasureKind kind)
    {
        _kind = kind;
        Singleton.Of<TimeUpdateService>().RegisterUpdateInGameTime(this);
        foreach (var wave in s_waves) this.Sub(wave, () => OnWave(wave));
        this.Sub(MessageId.pet_equipped, OnPetsChanged);
        this.Sub(MessageId.pet_un_equipped, OnPetsChanged);
        this.Sub<int>(MessageId.skill_active, OnSkillCast);
        this.Sub<int>(MessageId.skill_exit, skillId => EndAll(work => work.Skill.WaitsFor(skillId) && !work.EndsByItself));
        this.Sub(MessageId.skill_refresh_cool_down_new_mode, () => EndAll(work => work.Skill.WaitsForSkill));
    }

    /// <summary>The lasting effects of the treasures that help right now.</summary>
    public IReadOnlyList<EffectData> Effects { get; private set; } = [];

    public bool IsWorking(int id) => Find(id) != null;

    /// <summary>Updates which treasures help.</summary>
    internal void Follow()
    {
        _isWaiting = _isChosen = false;
        // A treasure that waits for a skill goes on if it is helping, but begins only with a cast.
        Work(
            from id in _kind.EquippedIds
            let skill = _kind.Table.GetSkill(id)!
            where skill.WaitsForSkill ? IsWorking(id) : skill.HasItsPets
            select id);
    }

    /// <summary>Stops and forgets all treasures, since another record was loaded.</summary>
    internal void Restart()
    {
        Work([]);
        foreach (var work in _known.Values) work.TakeBack();
        _known.Clear();
        _isWaiting = _isChosen = true;
    }

    internal void OnRaised(int id)
    {
        if (Find(id) is { Skill.IsPassive: true }) Gather();
    }

    void IUpdateInGameTime.UpdateInGameTime(float deltaTime)
    {
        if (_isChosen) Follow();
        foreach (var work in _working) work.Beat();
    }

    void OnWave(MessageId wave)
    {
        foreach (var work in _known.Values) work.OnWave(wave);
    }

    void OnPetsChanged()
    {
        if (!_isWaiting) Follow();
    }

    void OnSkillCast(int skillId)
    {
        if (_isWaiting || !_kind.EquippedIds.Any(Waits)) return;
        EndAll(work => Waits(work.Id));
        Work([.. _working.Select(work => work.Id), .. _kind.EquippedIds.Where(Waits)]);

        bool Waits(int id) => _kind.Table.GetSkill(id)!.WaitsFor(skillId);
    }

    void EndAll(Predicate<TreasureAtWork> which)
    {
        if (Array.Exists(_working, which)) Work(_working.Where(work => !which(work)).Select(work => work.Id));
    }

    TreasureAtWork? Find(int id) => Array.Find(_working, work => work.Id == id);

    TreasureAtWork Know(int id) => _known.TryGetValue(id, out var work) ? work : _known[id] = TreasureAtWork.Of(_kind, id);

    /// <summary>Lets these treasures help from now on, and no others.</summary>
    void Work(IEnumerable<int> ids)
    {
        var before = _working;
        _working = [.. ids.Select(Know)];
        var (gone, come) = (before.Except(_working).ToArray(), _working.Except(before).ToArray());
        foreach (var work in gone) work.End();
        foreach (var work in come) work.Begin();
        if (gone.Concat(come).Any(work => work.Skill.IsPassive)) Gather();
    }

    void Gather()
    {
        Effects = [.. from work in _working where work.Skill.IsPassive select work.Effect];
        this.Pub(_kind.SkillChanged);
    }
}
