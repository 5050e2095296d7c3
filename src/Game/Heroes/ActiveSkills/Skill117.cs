namespace Skills;

/// <summary>A street singer on a floating lamp post. With each chorus her lamp fills the road round the hero with light.</summary>
public sealed class Skill117 : HoveringHelper
{
    /// <summary>Brightness of the light between two choruses, and seconds for which a chorus makes it brighter.</summary>
    const float Calm = 0.5f, Beat = 0.4f;
    /// <summary>Offset of the light's source from the lamp's joint, and size of the light's drawing.</summary>
    static readonly Vector2 s_lamp = new(0, -72), s_size = new Vector2(1000, 578) * BattleScale.Unit;
    /// <summary>In that drawing, as shares of its size: distance of the lamp from the middle, and height of the lit road.</summary>
    const float LampAside = 0.092f, Road = 0.1f;

    SpriteView _light = null!;

    /// <summary>Distance to each side, and height, within which the light hits enemies.</summary>
    public Vector2 damageArea { get; init; } = new(3.5f, 3);
    /// <summary>Effects on the road at each chorus, on each enemy, and on the road when the song ends.</summary>
    public required string assetKeyChorus { get; init; }
    public required string assetKeyHit { get; init; }
    public required string assetKeyFlowers { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _light = Object.AddPicture("skills/song-light", 10 / 9f, DrawOrder.Behind, order: -1).Get<SpriteView>()!;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Figure.Puppet.Play("appear", then: "idle");
    }

    protected override void Show()
    {
        base.Show();
        var (lamp, ground) = (Figure.Joint("lamp", s_lamp), player!.SkeletonAnim.Ground.Point);
        // The light always reaches down to the road, and leans towards the hero.
        float aside = (ground.X - lamp.X) / (LampAside * s_size.X);
        float height = (lamp.Y - ground.Y) / (1 - Road) / s_size.Y;
        _light.Object.Scale = new Vector2(aside < 0 ? -1 : 1, height) / Object.Scale;
        _light.Object.WorldPosition = new Vector2(
            lamp.X + LampAside * s_size.X * Math.Sign(aside), ground.Y + (0.5f - Road) * height * s_size.Y);
        float beat = Math.Clamp(1 - SinceTrigger / Beat, 0, 1);
        _light.Tint = Color.White.Fade(SinceTrigger > Age ? 0 : (Calm + (1 - Calm) * beat) * (1 - ExitProgress));
    }

    protected override void OnTriggerNears()
    {
        Figure.Puppet.Play("sing", then: "idle");
    }

    protected override void OnIntervalTrigger()
    {
        var from = new Vector2(player!.Position.X, 0);
        FxAttack.Show(assetKeyChorus, player.SkeletonAnim.Ground);
        ShowOnEnemies(assetKeyHit, from.X, damageArea.X, static look => look.Ground);
        DamageDealerUtil.DamageInArea(LoadDamage(), from - damageArea with { Y = 0 }, from + damageArea, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        Figure.Puppet.Play("disappear");
        FxAttack.Show(assetKeyFlowers, player!.SkeletonAnim.Ground);
        base.OnStartExit();
    }
}
