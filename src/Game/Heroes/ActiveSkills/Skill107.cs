namespace Skills;

/// <summary>All fighters stand still while a sleepy bell swings. Each toll hurts the enemies round the hero.</summary>
public sealed class Skill107 : SkillBase
{
    /// <summary>Height at which the bell hangs, just below the sign that shows the stage, and scale of the bell.</summary>
    const float Height = 3.65f, Larger = 1.18f;
    static readonly Vector2 s_mouth = new(0, -150);

    FigureView _bell = null!;
    SeenPlace _hangs;

    public float aoeRange { get; init; } = 7;
    public required string assetKeyToll { get; init; }
    public required string assetKeySleep { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _bell = Object.AddFigure("skill_107");
        _bell.Object.Scale = new Vector2(Larger);
    }

    protected override SeenPlace Seen => _hangs;

    public override void OnEnter()
    {
        _hangs = new SeenPlace(player!.SkeletonAnim.Feet.Point with { Y = Height });
        base.OnEnter();
        _bell.Puppet.Play("appear", then: "idle");
        Battlefield!.InvokeHitStopEffect(skillData.skillDuration, HitStop.All);
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyToll, new SeenPlace(_bell.Joint("bell", s_mouth)));
        ShowOnEnemies(assetKeySleep, player!.Position.X, aoeRange, static look => look.Head);
        DamageDealerUtil.DamageInCircle(LoadDamage(), player.PivotPosition, aoeRange, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        _bell.Puppet.Play("disappear");
        // The enemies wake with a start.
        foreach (var enemy in Battlefield!.DictEnemies.Values) enemy.PlayAnim(AnimName.Hit, isLoop: false, trackIndex: 1);
        base.OnStartExit();
    }
}
