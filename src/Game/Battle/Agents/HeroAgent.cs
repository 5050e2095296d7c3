namespace Battle;

public sealed class HeroAgent(int heroId) : Agent
{
    public override int HeroId => heroId;
    public override CharacterType CharacterType => CharacterType.Player;

    /// <summary>The hero's signature skill; null if it has none.</summary>
    public IAgentSkills? AgentSkills { get; private set; }
    public IPetManager? PetManager { get; private set; }

    protected override void GetComponents()
    {
        base.GetComponents();
        AgentSkills = Object.GetInChildren<IAgentSkills>();
        PetManager = Object.GetInChildren<IPetManager>();
    }

    protected override void InitComponents()
    {
        base.InitComponents();
        AgentSkills?.Init(this);
        PetManager?.Init(this);
    }

    public override void OnSpawned(Vector2 position, Vector2 startForce)
    {
        base.OnSpawned(position, startForce);
        PetManager?.InitData();
    }

    public override void OnUpdate(Vector2 opponentPos)
    {
        base.OnUpdate(opponentPos);
        AgentSkills?.OnUpdate(Loop.GameStep);
        PetManager?.OnUpdate();
    }

    /// <summary>While only the enemies are frozen, the hero's animation goes on, since a skill may be moving the hero.</summary>
    public override void OnHitStopHandler(HitStop hitStop)
    {
        HitStop = hitStop;
        if (hitStop == HitStop.All) ForceStopAgent();
        else AgentStates.OnHitStopHandler(hitStop);
    }

    public override void DeSpawnCharacter()
    {
        PetManager?.Release();
        base.DeSpawnCharacter();
    }
}
