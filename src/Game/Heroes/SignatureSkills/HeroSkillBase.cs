namespace Skills;

/// <summary>The skill that a hero casts by itself. At its end it only says so: the hero puts it back.</summary>
public abstract class HeroSkillBase : SkillBase
{
    const int OfAllHeroes = -1;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.hero_skill_force_end, OnSkillHeroForceEnd);
    }

    protected virtual void OnSkillHeroForceEnd(int heroId)
    {
        if (heroId == OfAllHeroes || heroId == skillId) OnExit();
    }

    protected override void AnnounceExit() => this.Pub(MessageId.hero_skill_exit, skillId);

    /// <summary>Hits all enemies round a point at once.</summary>
    protected void Strike(Vector2 center, float radius, HitLevel hitLevel = HitLevel.None) =>
        DamageDealerUtil.DamageInCircle(LoadDamage(hitLevel: hitLevel), center, radius, LayerConstant.MobLayer);

    /// <summary>A hero who is held in the middle of a jump would hang in the air.</summary>
    protected static bool IsStanding(IAgent hero) => hero.Position.Y <= 0;

    /// <summary>The hero stops where it is and does what the skill shows.</summary>
    protected void TakeHeroOver(string animation = "skill")
    {
        player!.SetAnimSpeed(1);
        player.AgentStates.ToState(StateDefine.Skill);
        player.Rig2D.Velocity = player.Rig2D.Velocity with { X = 0 };
        player.PlayAnim(animation, isLoop: false, 0);
    }

    protected void ReleaseHero()
    {
        if (player is { } hero && !hero.AgentStats.IsDead()) hero.RevertVelocity(autoState: true);
    }

    /// <summary>Dresses the hero for a part of the skill.</summary>
    /// <param name="costume">The end of a line in looks.json; nothing for its usual clothes.</param>
    protected void Dress(string costume = "") => player?.SkeletonAnim.Look = $"hero_{skillId}{costume}";

    protected void StopTheField(HitStop hitStop) => Battlefield!.InvokeHitStopEffect(skillData.skillDuration, hitStop);
}
