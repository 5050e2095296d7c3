namespace Skills;

/// <summary>A chimney grows out of the road. Its smoke wraps and follows the hero, and chokes the enemies nearby.</summary>
public sealed class Skill108 : SkillBase
{
    const float Radius = 10;
    /// <summary>The chimney: distance behind the hero, seconds to grow, age at which it sinks, seconds to sink, and half its height.</summary>
    const float Back = 140, Grown = 0.15f, Sinks = 0.8f, Sunk = 0.2f, Half = 0.8f;
    /// <summary>The smoke's fall on the hero: age of the skill at its start, duration, and height.</summary>
    const float Blows = 0.3f, Falling = 0.3f, From = 2.2f;
    /// <summary>Share by which the smoke swells at each hit, and for how many seconds.</summary>
    const float Swelling = 0.16f, Beat = 0.3f;
    static readonly Vector2 s_scarf = new(0, 0.25f);

    SceneObject _chimney = null!;
    SpriteView _smoke = null!;
    SeenPlace _stands;

    public required string assetKeyRoll { get; init; }
    public required string assetKeyCough { get; init; }
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _chimney = new SceneObject("chimney", Object);
        _chimney.AddPicture("skills/chimney", 0.83f, DrawOrder.Behind).Position = new Vector2(0, Half);
        _smoke = Object.AddPicture("skills/skill-108", 0.74f).Get<SpriteView>()!;
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.Ground;

    public override void OnEnter()
    {
        base.OnEnter();
        _stands = player!.SkeletonAnim.Beside(Back, 0);
        Show();
    }

    protected override void Show()
    {
        // The chimney begins wide and flat, and briefly grows too high.
        float grown = Ease.BackOut.At(Age / Grown) * Math.Clamp((Sinks + Sunk - Age) / Sunk, 0, 1);
        _chimney.Active = grown > 0;
        _chimney.WorldPosition = _stands.Point;
        _chimney.Scale = new Vector2(2 - Math.Min(1, Age / Grown), grown);

        float fallen = Ease.QuadIn.At((Age - Blows) / Falling);
        float beat = Swelling * Math.Clamp(1 - SinceTrigger / Beat, 0, 1);
        _smoke.Object.Position = s_scarf + new Vector2(0, From * (1 - fallen));
        _smoke.Object.Scale = new Vector2(1 + beat, 1 - beat / 2);
        _smoke.Tint = Color.White.Fade(Math.Clamp((Age - Blows) * 6, 0, 1) * (1 - ExitProgress));
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyRoll, Seen);
        ShowOnEnemies(assetKeyCough, player!.Position.X, Radius, static look => look.Head);
        DamageDealerUtil.DamageInCircle(LoadDamage(), player.Position, Radius, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        FxAttack.Show(assetKeyLeaves, player!.SkeletonAnim.Head);
        base.OnStartExit();
    }
}
