namespace Modes;

/// <summary>
/// Runs a battle: updates the hero and the living enemies, and passes every hit to its target. The derived modes decide when a battle is won or lost.
/// </summary>
public abstract class ManagerModeBase(GameplayMode gameplayMode) : SceneComponent
{
    /// <summary>Half the width of the arena, in world units.</summary>
    public const float WallBound = 8.64f;
    /// <summary>Seconds for which the player sees how a fight has ended.</summary>
    public const float AfterFight = 2;

    const float BeyondWall = 3, AtWall = 0.1f, SpawnHeight = 5, UsualHitStop = 0.2f;

    static readonly Func<bool> s_isNoHitStop = () => HitStop == HitStop.None;

    readonly Collider[] _found = new Collider[10];
    readonly Collider[] _foundAny = new Collider[1];
    CancellationTokenSource _delay = new();
    float _hitStopTime;

    /// <summary>The open mode, or the last one while the next is being made.</summary>
    public static ManagerModeBase? Instance => Shared.Instance;

    public static HitStop HitStop
    {
        get => Shared.HitStop;
        private set => Shared.HitStop = value;
    }

    static Field Shared => Singleton.Of<Field>();

    /// <summary>State that all modes share.</summary>
    sealed class Field
    {
        public readonly Camera Camera = new() { Zoom = BattleScale.Zoom };
        public readonly LandLight Light = new();
        public ManagerModeBase? Instance;
        public HitStop HitStop;
        public SceneObject? Map;
    }

    public GameplayMode gameplayMode { get; } = gameplayMode;

    /// <summary>The hero, dead or alive; null if there is none.</summary>
    public IAgent? Player { get; private set; }

    public EnemyManager EnemyManager { get; } = new();

    /// <summary>The living enemies by the id of their colliders.</summary>
    public Dictionary<int, IAgent> DictEnemies => EnemyManager.Living;

    public List<IAgent> GetListEnemies() => [.. DictEnemies.Values];

    /// <summary>The last boss that came. The campaign remembers it until the next wave, other modes until it falls.</summary>
    public IAgent? Boss { get; protected set; }

    /// <summary>Whether the fight is won or lost, so that its result can't change.</summary>
    public bool IsDecided { get; protected set; }

    /// <summary>Whether the fighters are updated every frame.</summary>
    protected bool IsRunning { get; set; }

    public static Camera Camera2D => Shared.Camera;

    /// <summary>The light on the landscape. It stays when the landscape changes.</summary>
    public static LandLight Light => Shared.Light;

    /// <summary>Horizontal position on which the camera is centred; null to centre it between the hero and the enemies.</summary>
    public float? Middle { get; set; }

    protected override void OnCreated()
    {
        Shared.Instance = this;
        HitStop = HitStop.None;
        FixedCamBoundaries();
        this.Sub<int>(MessageId.character_die, OnCharacterDie);
    }

    protected virtual void FixedCamBoundaries() => (Camera2D.Left, Camera2D.Right) = (-WallBound - BeyondWall, WallBound + BeyondWall);

    /// <summary>Derived modes build the battle here, and set <see cref="IsRunning"/> when it is ready.</summary>
    public virtual Task OnOpenModeAsync()
    {
        CancelDelay();
        return Task.CompletedTask;
    }

    public virtual void OnCloseMode()
    {
        IsRunning = false;
        CancelDelay();
    }

    protected override void OnUpdate(float seconds)
    {
        if (!IsRunning) return;
        if (_hitStopTime > 0 && (_hitStopTime -= seconds) <= 0) SetHitStop(HitStop.None);
        if (Player is not { } hero) return;
        hero.OnUpdate(Vector2.Zero);
        EnemyManager.OnUpdate(hero.Position);
    }

    // --- Finding fighters ---

    public IAgent? GetEnemyById(int id) => DictEnemies.GetValueOrDefault(id);

    public IAgent? GetAgentById(int id) => Player is { } hero && hero.InstanceId == id && !hero.AgentStats.IsDead() ? hero : GetEnemyById(id);

    public IAgent? FindNearestEnemyInRange(Vector2 fromPos, float range)
    {
        IAgent? nearest = null;
        float shortest = float.MaxValue;
        int count = Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _found);
        for (int i = 0; i < count; i++)
        {
            if (!DictEnemies.TryGetValue(_found[i].InstanceId, out var enemy)) continue;
            float distance = Vector2.DistanceSquared(enemy.Position, fromPos);
            if (distance < shortest) (nearest, shortest) = (enemy, distance);
        }
        return nearest;
    }

    public IAgent? FindRandomEnemyInRange(Vector2 fromPos, float range)
    {
        int count = Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _found);
        return count == 0 ? null : GetEnemyById(_found[Chance.Next(count)].InstanceId);
    }

    public bool HasEnemyInRange(Vector2 fromPos, float range) =>
        Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _foundAny) > 0;

    // --- Hits ---

    /// <summary>Passes a hit to the living fighter with this id, if there is one. Every hit goes through here.</summary>
    public void OnAgentTakeDamage(int id, in DamageTransfer damageTransfer)
    {
        if (Player is { } hero && hero.InstanceId == id)
        {
            if (!hero.AgentStats.IsDead()) hero.TakeDamage(damageTransfer);
            return;
        }
        if (!DictEnemies.TryGetValue(id, out var enemy) || enemy.AgentStats.IsDead()) return;
        enemy.TakeDamage(damageTransfer);
        // After this death, a listener may have spawned a new enemy from the same pooled object. The new enemy has to stay.
        if (enemy.AgentStats.IsDead()) Forget(id);
    }

    protected void Forget(int id) => EnemyManager.Remove(id);

    /// <summary>Freezes the fighters for a moment. A weaker stop than the current one is ignored.</summary>
    public void InvokeHitStopEffect(float time, HitStop hitStop)
    {
        if (hitStop < HitStop) return;
        _hitStopTime = time > 0 ? time : UsualHitStop;
        SetHitStop(hitStop);
    }

    void SetHitStop(HitStop hitStop)
    {
        HitStop = hitStop;
        Player?.OnHitStopHandler(hitStop);
        foreach (var enemy in GetListEnemies())
        {
            enemy.OnHitStopHandler(hitStop);
            enemy.SkeletonAnim.IsFrozen = hitStop != HitStop.None;
        }
    }

    // --- Deaths, and the end of a fight ---

    void OnCharacterDie(int id)
    {
        if (Player?.InstanceId == id)
        {
            if (!IsDecided) OnPlayerDead();
        }
        else if (GetEnemyById(id) is { } foe) OnFoeDead(foe);
    }

    protected virtual void OnPlayerDead() { }

    /// <summary>Called while the foe still counts as living.</summary>
    protected virtual void OnFoeDead(IAgent foe) { }

    /// <summary>Ends the fight: enemies and skills stop, and a beaten hero sits down.</summary>
    protected virtual void Decide(bool isWon)
    {
        IsDecided = true;
        CancelDelay();
        StopAllEnemies();
        SetImmortalAllEnemies();
        this.Pub(MessageId.skill_remove_all_active_object);
        // If the time ran out, the hero sits down as after any other defeat. This comes last, since removing the skills also removes a sitting hero.
        if (!isWon && Player is { } hero && !hero.AgentStats.IsDead()) hero.AgentStates.ToState(StateDefine.Die);
    }

    // --- Spawning and removing ---

    public static Vector2 GetPlayerSpawnPos() => new(AtWall - WallBound, SpawnHeight);

    public static Vector2 GetEnemySpawnPos(bool isBoss)
    {
        if (isBoss) return Vector2.Zero;
        float x = Chance.Range(0, 1) >= 0.5f ? WallBound - AtWall : AtWall - WallBound;
        return new Vector2(x, Chance.Range(0, SpawnHeight));
    }

    protected virtual IAgent MakeHero(Vector2 position) => GamePlayHelper.AsyncSpawnPlayer(position, PlayerService.HeroService.GetHeroUsing());

    protected virtual IAgent MakeEnemy(Vector2 position, string enemyType) => GamePlayHelper.AsyncSpawnEnemy(position, enemyType);

    protected IAgent SpawnInstanceHero() => SpawnInstanceHero(GetPlayerSpawnPos());

    protected IAgent SpawnInstanceHero(Vector2 position)
    {
        DespawnHero();
        var hero = MakeHero(position);
        Player = hero;
        hero.SetForce(GamePlayHelper.PlayerRangeForceX, GamePlayHelper.MobRangeForceY);
        hero.OnSpawned(position, GamePlayHelper.StartForce);
        Camera2D.Target = hero.SkeletonAnim.Figure;
        return hero;
    }

    /// <summary>Spawns an enemy, which waits until <see cref="EnemyManager"/> lets it chase the hero. The caller sets its stats.</summary>
    protected IAgent SpawnInstanceEnemy(Vector2 pos, string enemyType, bool isBoss)
    {
        var enemy = MakeEnemy(pos, enemyType);
        int side = pos.X > 0 ? -1 : 1;
        enemy.IsBoss = isBoss;
        enemy.SetDirection(side);
        enemy.SetForce(GamePlayHelper.PlayerRangeForceX * Chance.Range(1.2f, 1.5f), GamePlayHelper.MobRangeForceY * Chance.Range(0.33f, 0.66f));
        enemy.OnSpawned(pos, GamePlayHelper.StartForce with { X = GamePlayHelper.StartForce.X * side });
        EnemyManager.Add(enemy);
        if (isBoss)
        {
            Boss = enemy;
            Player?.Target = enemy;
        }
        return enemy;
    }

    protected IAgent SpawnFoe(string type, (BigNumber Health, BigNumber Attack) strength, bool isBoss, Vector2 place)
    {
        var foe = SpawnInstanceEnemy(place, type, isBoss);
        var stats = new Stats();
        stats.ReplaceStat(StatType.health, strength.Health);
        stats.ReplaceStat(StatType.attack, strength.Attack);
        foe.AgentStats.InitStatCustom(stats);
        if (isBoss) this.Pub(MessageId.boss_instance_id, new BossInstanceIdMessage(gameplayMode, foe.InstanceId));
        return foe;
    }

    protected void DespawnHero()
    {
        Player?.DeSpawnCharacter();
        Player = null;
    }

    protected void DespawnAllAgents()
    {
        DespawnHero();
        ClearAllEnemies();
    }

    protected virtual void ClearAllEnemies()
    {
        foreach (var enemy in GetListEnemies()) enemy.DeSpawnCharacter();
        EnemyManager.Clear();
    }

    protected virtual void StopAllEnemies()
    {
        foreach (var enemy in GetListEnemies()) enemy.StopAction();
    }

    protected virtual void SetImmortalAllEnemies()
    {
        foreach (var enemy in GetListEnemies()) enemy.SetImmortal(true);
    }

    /// <summary>Ends all skills, and makes them ready to be used again.</summary>
    protected void ClearSkills()
    {
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(MessageId.skill_refresh_cool_down_new_mode);
    }

    /// <summary>Shows the hero's speed effect. Only in the workshop's sandbox does the hero really run faster.</summary>
    protected void PlayerPassStage()
    {
        if (Player is not { } hero) return;
        hero.ReloadMoveSpeed(true);
        if (hero.AgentBehavior is PAgentBehavior behavior) behavior.InWave = false;
        GamePlayHelper.SpawnSpeedEffect(hero.SkeletonAnim.Feet);
    }

    // --- Changing the mode ---

    /// <summary>Closes a screen, if it is still the open one.</summary>
    public static void CloseScreen(ScreenType screen)
    {
        if (ScreenContainer.Find(UiConstant.SCREENS)?.Current?.ResourcePath == $"{screen}")
            UIService.CloseScreenAsync(playAnimation: false).Forget();
    }

    /// <param name="chooser">The window in which the player chose the battle. A second tap there would start the battle again.</param>
    public static async Task Enter(GameplayMode mode, ModalFrame chooser)
    {
        chooser.IsFrozen = true;
        await UIService.CloseAllModalsAsync();
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode);
    }

    public static Task BackToRoad() => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.campaign);

    // --- Time ---

    /// <summary>
    /// Lets a flow, such as a wave, wait for some seconds of game time. The flow is cancelled if another one starts to wait or the mode closes.
    /// </summary>
    protected Task DelayTime(float timeDelay) => Pause(cancel => Wait.Seconds(timeDelay, cancel));

    /// <summary>Lets the flow wait in the same way until no hit stop freezes the fighters.</summary>
    protected Task WaitForNoHitStop() => s_isNoHitStop() ? Task.CompletedTask : Pause(cancel => Wait.Until(s_isNoHitStop, cancel));

    protected void CancelDelay() => _delay.Cancel();

    async Task Pause(Func<CancellationToken, Task> wait)
    {
        CancelDelay();
        var delay = _delay = new CancellationTokenSource();
        await wait(delay.Token);
        delay.Token.ThrowIfCancellationRequested();
    }

    // --- The scene around the battle ---

    /// <summary>Shows the landscape with this key. It stays, in all modes, until another one is shown.</summary>
    protected static void SpawnMap(string mapKey)
    {
        var old = Shared.Map;
        if (old.IsAlive() && old.Name == mapKey) return;
        if (Templates.Make(mapKey) is not { } map) return;
        map.SetParent(Scene.Root);
        Shared.Map = map;
        old?.Destroy();
    }
}

/// <summary>A boss with a health bar at the top of the screen has been spawned.</summary>
public readonly record struct BossInstanceIdMessage(GameplayMode gameplayMode, int bossInstanceId);
