using Collectibles;
using Treasures;

namespace Workshop;

/// <summary>
/// Shows the <see cref="Arena"/>: ./play --open arena. Numbers after the key choose what is tried: a skill by its id (arena:110), a hero by its id
/// plus 1000, a pet plus 2000, a relic plus 3000, an artifact plus 5000, or a boss by its type. They can be combined: arena:1104:4401 is hero 104
/// against boss 4401.
/// </summary>
public sealed class ArenaScreen : Screen
{
    public const string Key = "arena";
    const int Heroes = 1000, Pets = 2000, Relics = 3000, Bosses = 4400, Artifacts = 5000, HeroLevel = 20, ManyBlows = 3000;

    readonly SceneObject _world = new("arena", Scene.Root);

    public override Task Initialize(object?[] args)
    {
        if (ManagerModeBase.Instance is { } battle)
        {
            battle.OnCloseMode();
            battle.Object.Active = false;
        }
        // A new journey has no open slots for skills and pets, so every condition counts as met.
        foreach (var condition in Enum.GetValues<UnlockConditionType>())
            PlayerService.UnlockFeatureService.AddProgress(condition, () => int.MaxValue, _ => "");
        string[] foes = ["401", "402", "403", "404", "401"];
        foreach (int number in args.OfType<int>())
        {
            if (number > Artifacts) EquipTreasure(PlayerService.ArtifactService.Artifacts, number - Artifacts);
            else if (number > Bosses) foes = [$"{number}"];
            else if (number > Relics) EquipTreasure(PlayerService.RelicService.Relics, number - Relics);
            else if (number > Pets) EquipCollectible(PlayerService.PetService.Pets, number - Pets);
            else if (number > Heroes) ShowHero(number - Heroes);
            else EquipCollectible(PlayerService.SkillService.Skills, number);
        }
        var camera = ManagerModeBase.Camera2D;
        Add(new WorldWindow(camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Land });
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Grass, IsFront = true });
        _world.Add(args is [int, ..]
            ? new Arena(foes) { EnemyHealth = ManyBlows, EnemyAttack = 1 }
            : new Arena("401", "402", "403", "404", "4405"));
        return Task.CompletedTask;
    }

    static void ShowHero(int heroId)
    {
        PlayerService.HeroService.OnEarnNewHero(heroId);
        PlayerService.HeroService.CheatLevelHero(heroId, HeroLevel);
        PlayerService.HeroService.OnEquipHero(heroId);
    }

    static void EquipCollectible(CollectibleKind kind, int id)
    {
        kind.Earn(id, 1);
        kind.Places.QuickEquip();
    }

    static void EquipTreasure(TreasureKind kind, int id)
    {
        kind.Earn(id);
        kind.Equip(id);
    }

    protected override void OnDestroyed()
    {
        _world.Destroy();
        base.OnDestroyed();
    }
}
