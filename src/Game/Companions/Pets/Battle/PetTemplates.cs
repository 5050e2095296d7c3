namespace Pet;

/// <summary>The templates of the pets and of the lights that they shoot. The looks of the pets are in looks.json.</summary>
public static class PetTemplates
{
    /// <summary>Adds the picture of a light, behind the hero, or it would fly across the hero's face.</summary>
    public static SceneObject AddLight(this SceneObject place, PetType kind) =>
        place.AddPicture($"pet_shots/{kind}", layer: DrawOrder.Fighters, order: DrawOrder.Hero - 1);

    public static string BulletKey(PetType kind) => $"pet_bullet_{kind}";

    public static void Register()
    {
        FighterTemplates.AddToHeroes(_ => new PetManager());
        FighterTemplates.AddEffects("pet-gather", "pet-spit", "pet-trail", "pet-hit");
        foreach (int petId in Enumerable.Range(101, 21)) Templates.Add(GameplayConstant.Pet(petId), () => MakePet(petId));

        Light(PetType.wolf, speed: 11);
        Light(PetType.bat, speed: 11, pointsAhead: false, spin: 560);
        Light(PetType.crow, speed: 14);
        Light(PetType.fox, speed: 12);
        Light(PetType.owl, speed: 9, pointsAhead: false);
        Light(PetType.drake, speed: 9);
        Light(PetType.wyrm, speed: 10);
        Light(PetType.eagle, speed: 17);
        Light(PetType.dragon, speed: 11);
    }

    /// <summary>The components that a pet needs to be seen.</summary>
    public static SceneComponent[] PetBody(int petId) =>
    [
        new Body { GravityScale = 0 },
        new Collider(),
        new FighterLook(GameplayConstant.Pet(petId), Role.Pet) { Size = 0.66f, ShadowWidth = 0 },
    ];

    /// <summary>A pet of two kinds shoots like the first kind.</summary>
    static SceneObject MakePet(int petId) => FighterTemplates.Make(DrawOrder.Fighters,
    [
        .. PetBody(petId),
        new PetAgentStats(),
        new PetAgentBehavior(),
        new PetAgentStates(new PetFlyState(), new PetAttackState(PlayerService.PetService.GetPetType(petId)[0])),
        new PetAgent(petId),
    ]);

    static void Light(PetType kind, float speed, bool pointsAhead = true, float spin = 0) => Templates.Add(BulletKey(kind), () =>
    {
        var light = FighterTemplates.Make(DrawOrder.Effects, new PetBullet(speed, pointsAhead, spin), new Trail("fx_pet-trail", 0.035f));
        light.AddLight(kind);
        return light;
    });
}
