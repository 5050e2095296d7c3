namespace Skills;

/// <summary>
/// Skills that something else than the skill bar casts. They come a moment after they were called, so that one sees by whom, and run to
/// their end. The bar knows nothing of them.
/// </summary>
public sealed class CalledSkills : SceneComponent, IFindable
{
    /// <summary>Seconds from the call to the skill.</summary>
    public const float Delay = 0.54f;

    static readonly Predicate<SkillBase> s_hasEnded = skill => !skill.IsRunning;

    readonly List<(int SkillId, double At)> _called = [];
    readonly List<SkillBase> _running = [];

    protected override void OnCreated()
    {
        this.Sub(MessageId.skill_exit, () => _running.RemoveAll(s_hasEnded));
        this.Sub(MessageId.skill_remove_all_active_object, _called.Clear);
        this.Sub(MessageId.select_snapshot_finish, EndAll);
    }

    /// <returns>
    /// How far from the hero's feet it will appear; nothing when it would hit nobody, or when the last one that was called has not ended.
    /// </returns>
    public Vector2? Call(int skillId)
    {
        if (IsThere(skillId) || RentReady(skillId) is not { } skill) return null;
        var way = skill.Entrance - ManagerModeBase.Instance!.Player!.SkeletonAnim.Feet;
        skill.DeSpawnSkill();
        _called.Add((skillId, Loop.GameTime + Delay));
        return way;
    }

    /// <summary>It shall not come any more, unless it has already.</summary>
    public void CallOff(int skillId) => _called.RemoveAll(called => called.SkillId == skillId);

    bool IsThere(int skillId)
    {
        foreach (var called in _called)
            if (called.SkillId == skillId) return true;
        foreach (var skill in _running)
            if (skill.skillId == skillId) return true;
        return false;
    }

    static SkillBase? RentReady(int skillId)
    {
        if (ManagerModeBase.HitStop == HitStop.All || SkillTemplates.RentSkill(skillId) is not { } skill) return null;
        if (skill.CanActiveSkill() && PlayerService.SkillService.TryGetSkillEffectDataMessage(skillId, out var data))
        {
            skill.InitData(data);
            return skill;
        }
        skill.DeSpawnSkill();
        return null;
    }

    protected override void OnFixedUpdate(float seconds)
    {
        for (int i = _called.Count - 1; i >= 0; i--)
        {
            if (_called[i].At > Loop.GameTime || RentReady(_called[i].SkillId) is not { } skill) continue;
            _called.RemoveAt(i);
            _running.Add(skill);
            skill.OnEnter();
        }
        // Backwards, since skills leave when they end.
        for (int i = _running.Count - 1; i >= 0; i--)
            if (i < _running.Count) _running[i].Tick(seconds);
    }

    /// <summary>They belong to a player who is no longer there.</summary>
    void EndAll()
    {
        _called.Clear();
        while (_running.Count > 0) _running[^1].OnExit();
    }
}
