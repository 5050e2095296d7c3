using Dungeons;
using Pet;

namespace Sandbox;

/// <summary>The sandbox's battle: an endless fight in which the player can lead the hero.</summary>
public sealed class GameplayManager : Arena
{
    /// <summary>Chases the light in the hero's lantern, and shows a hit on each enemy that it touches.</summary>
    readonly SceneObject _moth = new("moth") { Active = false };
    readonly SceneObject _light = new("light");
    SceneObject? _pet;

    public GameplayManager() : base("401", "404", "405", "401")
    {
        HeroReturnsAfter = AfterFight;
        _moth.AddPicture("icons/moth", 0.8f).Rotation = -90;
        _moth.Add(new Collider { Radius = 0.2f, TriggerMask = LayerConstant.MobLayer });
        _moth.Add(new PlayerDamage());
        _moth.Add(new HomingMissile { target = _light });
    }

    public CharacterBridge Hero => (CharacterBridge)Player!;

    public int HeroId
    {
        get;
        set
        {
            field = value;
            if (!IsRunning) return;
            SpawnInstanceHero();
            // Otherwise the enemies would still attack the previous hero.
            foreach (var foe in DictEnemies.Values) foe.AgentBehavior.InitData();
        }
    } = PlayerService.HeroService.GetHeroUsing();

    public bool HasMoth { set => _moth.Active = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Touch.Typed += OnTyped;
        _light.SetParent(Scene.Root);
        _moth.SetParent(Scene.Root);
        int petId = PlayerService.PetService.Pets.Places[PetConstant.PET_SLOT_LEADER];
        if (petId != PetConstant.PET_NONE) SendPet(petId);
    }

    protected override void OnDestroyed()
    {
        Touch.Typed -= OnTyped;
        _pet?.Destroy();
        _moth.Destroy();
        _light.Destroy();
        base.OnDestroyed();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_moth.Active) _light.Position = Hero.SkeletonAnim.Lantern.Point;
    }

    void OnTyped(char key)
    {
        if (key == '1') StopFoes();
    }

    /// <summary>Stops the enemies for a moment.</summary>
    public void StopFoes() => InvokeHitStopEffect(-1, HitStop.ExclusePlayer);

    protected override IAgent MakeHero(Vector2 position)
    {
        // Enemies that have gained levels would beat the new hero at once.
        foreach (var foe in GetListEnemies())
        {
            if (foe.AgentStats is not EAgentStats { Level: > DungeonConstant.DEFAULT_LEVEL }) continue;
            Forget(foe.InstanceId);
            foe.DeSpawnCharacter();
        }
        return GamePlayHelper.SpawnAgent(SandboxTemplates.Hero(HeroId), position);
    }

    protected override IAgent MakeEnemy(Vector2 position, string enemyType)
    {
        var enemy = GamePlayHelper.SpawnAgent(SandboxTemplates.Enemy(enemyType), position);
        // A pooled enemy may still have the level of its last life.
        if (enemy.AgentStats is EAgentStats stats) stats.Level = DungeonConstant.DEFAULT_LEVEL;
        return enemy;
    }

    /// <summary>Enemies grow with the player's stats, so the fight is equally hard for every player.</summary>
    protected override (BigNumber Health, BigNumber Attack) GetStrength()
    {
        const float Blows = 6, Bites = 60;
        var player = PlayerService.PlayerStatsService;
        var blow = player.GetPlayerStat(StatType.attack) * player.GetPlayerStat(StatType.critical_damage)
            * (BigNumber.One + player.GetPlayerStat(StatType.damage_bonus_enemy));
        return (blow * Blows, player.GetPlayerStat(StatType.health) * (1 / Bites));
    }

    void SendPet(int petId)
    {
        _pet = SandboxTemplates.MakePet(petId);
        _pet.Active = false;
        _pet.SetParent(Scene.Root);
        _pet.Get<IAgent>()!.OnSpawned(Hero.Position, Vector2.Zero);
    }
}
