namespace Skills;

/// <summary>The beam of a lighthouse sweeps once from wall to wall.</summary>
public sealed class HeroSkill111 : HeroSkillBase
{
    const float BeforeWall = 5, BehindWall = 15;
    static readonly Vector2 s_band = new(2, 20);
    static readonly Collider[] s_found = new Collider[10];

    readonly HashSet<int> _hit = [];
    DamageTransfer _damageTransfer;
    Vector2 _place;

    public float moveSpeed { get; init; } = 16;

    protected override void OnCreated()
    {
        base.OnCreated();
        var beam = Object.AddPicture("hero_skills/beam");
        beam.Rotation = -90;
        beam.Position = new Vector2(0, 3.2f);
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.Road(_place);

    public override void OnEnter()
    {
        _hit.Clear();
        _damageTransfer = LoadDamage();
        _place = new Vector2(-BeforeWall - ManagerModeBase.WallBound, 0);
        base.OnEnter();
    }

    protected override void UpdateStatus(float dt)
    {
        var place = _place;
        _place.X += moveSpeed * dt;
        if (place.X > ManagerModeBase.WallBound + BehindWall)
        {
            OnExit();
            return;
        }
        var count = Physics.OverlapBox(place, s_band, LayerConstant.MobLayer, s_found);
        for (var i = 0; i < count; i++)
        {
            var id = s_found[i].InstanceId;
            if (_hit.Add(id)) Battlefield!.OnAgentTakeDamage(id, _damageTransfer);
        }
    }
}
