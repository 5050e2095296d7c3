namespace Pet;

/// <summary>Brings the leading pet into the fight, at the hero's shoulder.</summary>
public sealed class PetManager : SceneComponent, IPetManager
{
    static readonly Vector2 s_overShoulder = new(-0.9f, 2);

    SceneObject _anchor = null!;
    PetAgent? _pet;

    public void Init(HeroAgent hero)
    {
        _anchor = new SceneObject("pet", Object) { Position = s_overShoulder };
        foreach (var change in PlayerService.PetService.Pets.Places.Changes)
            this.Sub(change, () =>
            {
                if (IsEnabled) InitData();
            });
    }

    /// <summary>Replaces the pet in the fight if another one leads now.</summary>
    public void InitData()
    {
        int petId = PlayerService.PetService.Pets.Places[PetConstant.PET_SLOT_LEADER];
        if (petId == _pet?.PetId) return;
        Release();
        if (petId == PetConstant.PET_NONE || GamePlayHelper.AsyncSpawnPet(_anchor.WorldPosition, petId) is not PetAgent pet) return;
        _pet = pet;
        pet.SetAnchor(_anchor);
        pet.OnSpawned(_anchor.WorldPosition, Vector2.Zero);
    }

    public void OnUpdate()
    {
        if (IsEnabled) _pet?.OnUpdate(Vector2.Zero);
    }

    public void Release()
    {
        _pet?.DeSpawnCharacter();
        _pet = null;
    }

    /// <summary>While the hero is beaten, the pet only hovers.</summary>
    protected override void OnDisabled() => _pet?.AgentStates.ToState(StateDefine.Fly);

    protected override void OnDestroyed() => _pet?.Trans.Destroy();
}
