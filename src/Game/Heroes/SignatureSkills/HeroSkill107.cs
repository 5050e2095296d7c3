/*
 * Drops a shower of harmless embers under a cloud, while the interval trigger does the real damage
 * in a circle round the hero. UpdateStatus spaces the embers out and Drop launches them from the
 * pool; Show moves the cloud and makes the glow pulse with each trigger. OnEnter resets the ember
 * count and gap, so that every use rains afresh.
 */
namespace Skills;

/// <summary>Sister Ember lets embers rain, but only the waves of warmth round her hurt enemies.</summary>
public sealed class HeroSkill107 : HeroSkillBase
{
    const float Radius = 10, StartHeight = 7, LongestGap = 0.02f;
    const float CloudHeight = 4.1f, Sinking = 0.3f;
    const int Arms = 1;
    /// <summary>Share of the embers that fall behind the fighters.</summary>
    const float Behind = 0.75f;
    /// <summary>Heights at which the embers land behind the fighters and in front of them.</summary>
    const float FarSide = -0.02f, NearSide = -0.4f;

    SceneObject _cloud = null!, _glow = null!;
    int _dropped;
    float _gap;

    public required string assetKeyProjectile { get; init; }
    public required string assetKeyWave { get; init; }
    public required string assetKeySteam { get; init; }
    public int numberBullets { get; init; } = 30;

    protected override SeenPlace Seen => player!.SkeletonAnim.Chest;

    protected override void OnCreated()
    {
        base.OnCreated();
        _glow = Object.AddPicture("fx/glow", 4, DrawOrder.Behind);
        _glow.Get<SpriteView>()!.Tint = Color.Parse("#FFB25E");
        _cloud = Object.AddPicture("hero_skills/warm-cloud", 0.92f, DrawOrder.Behind, order: 1);
    }

    public override void OnEnter()
    {
        (_dropped, _gap) = (0, 0);
        base.OnEnter();
        player!.PlayAnim("send", isLoop: false, Arms);
    }

    protected override void UpdateStatus(float dt)
    {
        // The gap carries over between frames, so the rain keeps its pace at any frame rate. With
        // a gap of 0 and a frame of 0.05 seconds it falls to -0.05, and at least three embers drop
        // before it is positive again. An ember the pool can't supply still counts.
        for (_gap -= dt; _gap <= 0 && _dropped < numberBullets; _dropped++)
        {
            _gap += Chance.VisualRange(0, LongestGap);
            Drop();
        }
    }

    void Drop()
    {
        if (PoolUtil.Rent(assetKeyProjectile)?.Get<HeroSkill107Bullet>() is not { } ember) return;
        var place = new Vector2(Chance.VisualRange(-ManagerModeBase.WallBound, ManagerModeBase.WallBound), 0);
        // Must be set before Launch, which picks the drawing layer from it.
        ember.IsBehind = Chance.VisualRange(0, 1) < Behind;
        var seen = new SeenPlace(place with { Y = ember.IsBehind ? FarSide : NearSide });
        ember.SpawnAt(place with { Y = StartHeight }, seen + new Vector2(0, StartHeight));
        // The default damage transfer carries no damage from the skill.
        ember.Launch(place, seen, default, rotateToTarget: false);
    }

    protected override void Show()
    {
        // The cloud sinks from 6.1 to 4.1 in 0.3 seconds and rises again as the skill exits.
        float sunk = Ease.QuadOut.At(Math.Min(Age / Sinking, 1 - ExitProgress));
        _cloud.WorldPosition = SeenPlace.InView(0, CloudHeight + 2 * (1 - sunk)).Point;
        _cloud.Scale = new Vector2(Picture.EdgeToEdgeScale, 1);
        // The pulse is 1.2 at a trigger and decays towards 0.8; a quarter of a second later it is
        // about 0.95.
        _glow.Scale = new Vector2(sunk * (0.8f + 0.4f * MathF.Exp(-4 * SinceTrigger)));
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyWave, player!.SkeletonAnim.Ground);
        // Uses the same radius as the strike below, so the steam matches the reach of the damage.
        ShowOnEnemies(assetKeySteam, player.Position.X, Radius, enemy => enemy.Head);
        Strike(player.Position, Radius);
        AudioUtil.PlaySfx("heat_beat");
    }
}

/// <summary>An ember. Different speeds make the rain last about as long as the skill.</summary>
public sealed class HeroSkill107Bullet : FallingBullet
{
    SceneObject _drops = null!;

    public bool IsBehind { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _drops = Object.AddPicture("hero_skills/ember-drop");
    }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
        // Has to follow the base call, which would otherwise overwrite the slower speed. Size and
        // layer are also set anew here, since a pooled ember keeps those of its last fall.
        direction *= Chance.VisualRange(0.3f, 1);
        _drops.Scale = new Vector2(Chance.VisualRange(0.5f, 0.8f));
        _drops.Get<SpriteView>()!.Layer = IsBehind ? DrawOrder.Behind : DrawOrder.Effects;
    }
}
