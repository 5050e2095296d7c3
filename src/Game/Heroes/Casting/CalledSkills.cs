namespace Skills;

/// <summary>
/// Casts skills for callers outside the skill bar, such as relics, and without its cooldowns. Each skill appears a moment after the call, so that the
/// player sees the caller.
/// </summary>
public sealed class CalledSkills : SceneComponent, IFindable
{
    /// <summary>Least seconds from the call until the skill appears.</summary>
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

    /// <returns>Offset from the hero's feet to the target of the relic's spark; null if the skill can't be cast now.</returns>
    public Vector2? Call(int skillId)
    {
        if (IsCalledOrRunning(skillId) || RentReady(skillId) is not { } skill) return null;
        var way = skill.Entrance - ManagerModeBase.Instance!.Player!.SkeletonAnim.Feet;
        skill.DeSpawnSkill();
        _called.Add((skillId, Loop.GameTime + Delay));
        return way;
    }

    /// <summary>Cancels a call whose skill has not appeared yet.</summary>
    public void CallOff(int skillId) => _called.RemoveAll(called => called.SkillId == skillId);

    bool IsCalledOrRunning(int skillId)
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
        // Backwards, since a skill that ends removes itself from the list.
        for (int i = _running.Count - 1; i >= 0; i--)
            if (i < _running.Count) _running[i].Tick(seconds);
    }

    /// <summary>Ends all skills, since the player may have switched to the journey in the cloud.</summary>
    void EndAll()
    {
        _called.Clear();
        while (_running.Count > 0) _running[^1].OnExit();
    }
}
