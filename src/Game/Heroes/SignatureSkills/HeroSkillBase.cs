namespace Skills;

/// <summary>
/// A hero's signature skill, which is cast automatically. At its end it only publishes a message, and <see cref="HeroSkillController"/>
/// returns it to the pool.
/// </summary>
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

    /// <summary>Whether the hero stands on the road. A hero who is frozen in a jump would hang in the air.</summary>
    protected static bool IsStanding(IAgent hero) => hero.Position.Y <= 0;

    /// <summary>Stops the hero and plays the skill's animation.</summary>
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
    /// <param name="costume">Suffix of the hero's look in looks.json; empty for the usual clothes.</param>
    protected void Dress(string costume = "") => player?.SkeletonAnim.Look = $"hero_{skillId}{costume}";

    protected void FreezeFighters(HitStop hitStop) => Battlefield!.InvokeHitStopEffect(skillData.skillDuration, hitStop);
}
