/*
 * Builds the sandbox's fighters and bullets out of components. Register stores factories under
 * names that Hero, Enemy and BulletOf make from an id or type, and GameplayManager spawns fighters
 * by the same names. MakeHero, MakeEnemy and MakePet choose the parts that differ, such as body,
 * stats and attack state, and MakeCharacter adds those that all of them share. Ranged attack
 * states get only the name of a bullet's template, so that name has to be registered before the
 * fighter shoots.
 */
using Pet;
// Components of the game's own fighters, under the sandbox's names.
using CharacterEffectBridge = Battle.AgentEffects;
using EnemyBehaviour = Battle.EAgentBehavior;
using EnemyBehaviourDungeonTrait = Battle.ETraitBehavior;
using EnemyDamageBridge = Battle.EAgentDamages;
using EnemyStatsBridge = Battle.EAgentStats;
using PetStatsBridge = Pet.PetAgentStats;
using PlayerDamageBridge = Battle.PAgentDamages;
using PlayerStatsBridge = Battle.PAgentStats;

namespace Sandbox;

/// <summary>Templates of the sandbox's fighters, which have the bodies of the game's own fighters, but other states.</summary>
public static class SandboxTemplates
{
    /// <summary>
    /// The first three are enemy types, compared in MakeEnemy to choose the parts. Light and Sack
    /// are names of bullet templates, of which Register adds only Sack.
    /// </summary>
    const string Sniper = "404", Sacker = "405", Climber = "e_trait_dungeon", Light = "Boss4405Bullet_1_3", Sack = "sandbox_sack";
    /// <summary>
    /// Shared by the bullets made with Pointing and Upright, which include those of the pets.
    /// </summary>
    const float Speed = 8;

    /// <summary>One enemy strikes, one shoots, one throws, and one gains levels instead of dying.</summary>
    public static readonly string[] Foes = ["401", Sniper, Sacker, Climber];

    /// <summary>Bullets by hero id.</summary>
    static readonly Dictionary<int, Func<PlayerBullet>> s_bullets = new()
    {
        [101] = () => Pointing(("hero_skills/fire-lantern", 0.5f)),
        [102] = () => Upright(("hero_skills/hand-flame-1", 0.7f)),
        [103] = () => Pointing(("hero_skills/test-rocket", 0.6f)),
        [104] = () => Upright(("hero_skills/bell", 0.32f), ("hero_skills/tram-bell", 0.4f)),
        [105] = () => Pointing(("hero_skills/express-letter", 0.55f)),
        [106] = () => Pointing(("hero_skills/feather", 1)),
        [107] = () => Upright(("hero_skills/hand-flame-2", 0.7f)),
        [108] = () => Upright(("hero_skills/sky-kite", 0.18f)),
        [109] = () => new Hero109Bullet(("hero_skills/crescent", 1.1f), ("hero_skills/star-yarn", 0.42f)),
        [110] = () => Upright(("hero_skills/anchor", 0.24f)),
        [111] = () => Upright(("hero_skills/road-lantern", 0.4f)),
        [112] = () => Upright(("hero_skills/wish-star", 0.45f)),
        [113] = () => Pointing(("hero_skills/bramble-1", 0.5f), ("hero_skills/bramble-3", 0.4f)),
        [115] = () => Pointing(("hero_skills/ticket", 1)),
    };

    /// <summary>
    /// Must stay below s_bullets, since static fields are initialized from top to bottom and the
    /// dictionary would still be null. A hero added there also appears in the page's stepper.
    /// </summary>
    public static readonly int[] Heroes = [.. s_bullets.Keys];

    public static string Hero(int heroId) => $"sandbox_hero_{heroId}";
    public static string Enemy(string enemyType) => $"sandbox_enemy_{enemyType}";
    static string BulletOf(int heroId) => $"sandbox_bullet_{heroId}";
    /// <summary>
    /// Uses the enum's name, which can't start with a digit, so it doesn't collide with the bullet
    /// of a hero id.
    /// </summary>
    static string BulletOf(PetType kind) => $"sandbox_bullet_{kind}";

    /// <summary>A bullet whose picture points in the direction of flight.</summary>
    static PlayerBullet Pointing(params (string Sprite, float Size)[] pictures) => new(isUpright: false, pictures) { speed = Speed };
    static PlayerBullet Upright(params (string Sprite, float Size)[] pictures) => new(isUpright: true, pictures) { speed = Speed };

    /// <summary>
    /// Has to run before the sandbox's mode is opened, since that mode is itself one of these
    /// templates. The factories build nothing until a template is used.
    /// </summary>
    public static void Register()
    {
        foreach (var (heroId, bullet) in s_bullets)
        {
            Templates.Add(Hero(heroId), () => MakeHero(heroId));
            // Calls bullet inside the factory, so each object gets its own PlayerBullet. A
            // component made once outside would be shared by all of them.
            Templates.Add(BulletOf(heroId), () => MakeBullet(bullet()));
        }
        // Pets shoot by type and not by id, so one bullet for each type is enough for all pets.
        foreach (var kind in Enum.GetValues<PetType>())
            Templates.Add(BulletOf(kind), () => MakeBullet(Pointing(($"pet_shots/{kind}", 1))));
        // SandboxPage opens this mode, and so gets a GameplayManager as its battle.
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.coming_soon), () => FighterTemplates.Make(0, new GameplayManager()));
        foreach (string type in Foes) Templates.Add(Enemy(type), () => MakeEnemy(type));
        // The only bullet here that is set to hit the player's layer, as an enemy throws it.
        Templates.Add(Sack, () =>
            MakeBullet(new BulletCurve { layerTarget = LayerConstant.PlayerLayer, impactAssetKey = "fx_puff" }, "fx/puff"));
    }

    static SceneObject MakeBullet(Bullet bullet, string? picture = null)
    {
        // PlayerBullet gets its pictures in its constructor, so picture is null for those.
        // BulletCurve is given none and needs it here.
        var made = FighterTemplates.Make(DrawOrder.Effects, bullet, new Trail("fx_pet-trail"));
        if (picture != null) made.AddPicture(picture);
        return made;
    }

    /// <summary>
    /// Reach is added to the attack range as an effect at each spawn. PlayerRunState stands in for
    /// MovingState because it also announces when the hero runs.
    /// </summary>
    static SceneObject MakeHero(int heroId) => MakeCharacter(new CharacterBridge(CharacterType.Player, heroId) { Reach = 1.3f },
    [
        .. FighterTemplates.HeroBody(heroId),
        new CharacterEffectBridge(),
        new PlayerStatsBridge(),
        new PlayerDamageBridge(),
        new PlayerBehaviour(),
        new PlayerRunState(),
        new PlayerAttackState(BulletOf(heroId)),
        heroId == 106 ? new Player106SkeletonBridge("attack_2") : new CharacterSkeletonBridge("attack_2"),
    ]);

    static SceneObject MakeEnemy(string type)
    {
        // Null means that the enemy fights hand to hand, as "401" and Climber do. It then gets the
        // melee state and a reach of 0, for which CharacterBridge adds no effect.
        string? bullet = type switch { Sniper => Light, Sacker => Sack, _ => null };
        return MakeCharacter(new CharacterBridge(CharacterType.Enemy, enemyType: type) { Reach = bullet == null ? 0 : 2 },
        [
            .. FighterTemplates.EnemyBody(FighterTemplates.PlanOf(type)),
            new CharacterEffectBridge(),
            new EnemyStatsBridge(),
            type == Climber ? new EnemyDamageBridgeDungeonTrait() : new EnemyDamageBridge(),
            type == Climber ? new EnemyBehaviourDungeonTrait() : new EnemyBehaviour(),
            new MovingState(),
            bullet == null ? new EnemyMeleeAttackState() : new EnemyRangeAttackState(bullet),
            new CharacterSkeletonBridge(AnimName.Attack),
        ]);
    }

    /// <summary>A fight has only one pet, so it is not pooled and has no template.</summary>
    public static SceneObject MakePet(int petId) => MakeCharacter(new CharacterBridge(CharacterType.Pet, petId),
    [
        .. PetTemplates.PetBody(petId),
        new PetStatsBridge(),
        new PetBehaviour(),
        new PetRangeAttackState(BulletOf(PlayerService.PetService.GetPetType(petId)[0])),
        new CharacterSkeletonBridge(AnimName.Attack),
    ]);

    /// <summary>
    /// The controller finds its states among these components, so a fighter can do only what is
    /// listed. Each caller has to pass an attack state and a CharacterSkeletonBridge, which the
    /// shared states use for their animations. A running state is optional: pets have none and idle
    /// instead.
    /// </summary>
    static SceneObject MakeCharacter(CharacterBridge bridge, params IEnumerable<SceneComponent> parts) => FighterTemplates.Make(
        DrawOrder.Fighters, [.. parts, new IdleState(), new FreezeState(), new DieState(), new CharacterStateController(), bridge]);
}
