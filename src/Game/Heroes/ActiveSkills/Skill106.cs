namespace Skills;

/// <summary>Four bolts of lightning strike random enemies. Their light shows the weathercock that sends them.</summary>
public sealed class Skill106 : SkillBase
{
    const int TOTAL_STRIKE = 4;
    const float Lit = 0.2f, Width = 0.92f, Creaking = 7, Pointing = 22, Turn = 9;
    /// <summary>Position of the weathercock's foot in drawing units: distance behind the hero, and height over the road.</summary>
    const float Back = -90, Up = 320;
    /// <summary>Offset from the weathercock's foot to the middle of its drawing.</summary>
    static readonly Vector2 s_middle = new(0.13f, 0.3f);

    SpriteView _faint = null!, _lit = null!;
    int _strikeNumber;
    /// <summary>Direction in which the weathercock points: -1 left, 1 right.</summary>
    int _way;

    public float attackRange { get; init; } = 4;
    public required string assetKeyThunder { get; init; }
    /// <summary>Effect over the enemies' heads before the first bolt.</summary>
    public required string assetKeyHair { get; init; }
    public required string assetKeyLeaves { get; init; }
    public required string sfxStrike { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _faint = AddVane("skills/vane-faint");
        _lit = AddVane("skills/vane-lit");

        SpriteView AddVane(string sprite)
        {
            var vane = Object.AddPicture(sprite, Width, DrawOrder.Behind);
            vane.Position = s_middle;
            return vane.Get<SpriteView>()!;
        }
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.Beside(Back, Up);

    public override void OnEnter()
    {
        base.OnEnter();
        (_strikeNumber, _way) = (0, 1);
    }

    protected override void Show()
    {
        float light = Math.Clamp(1 - (SinceTrigger - Lit) * 10, 0, 1);
        // At first, the weathercock spins.
        float spin = skillState == SkillState.Enter ? MathF.Cos(Age * Age * 90) : 1;
        Object.Scale = new Vector2(_way * spin, 1);
        Object.Rotation = light > 0 ? -Pointing * _way : Turn * MathF.Sin(Age * Creaking);
        _faint.Tint = Color.White.Fade(Presence * (1 - light));
        _lit.Tint = Color.White.Fade(light);
    }

    protected override void OnStartExecute()
    {
        base.OnStartExecute();
        ShowOnEnemies(assetKeyHair, player!.Position.X, attackRange, static look => look.Head);
    }

    protected override void OnIntervalTrigger()
    {
        if (_strikeNumber >= TOTAL_STRIKE)
        {
            FxAttack.Show(assetKeyLeaves, SeenPlace.Of(Object) + s_middle);
            OnExit();
            return;
        }
        if (Battlefield!.FindRandomEnemyInRange(player!.Position, attackRange) is not { } enemy) return;
        _strikeNumber++;
        var ground = enemy.SkeletonAnim.Ground;
        _way = (ground - SeenPlace.Of(Object)).X < 0 ? -1 : 1;
        ExplosionObject.Burst(assetKeyThunder, ground, enemy.Position, LoadDamage(enemy));
        AudioUtil.PlaySfx(sfxStrike, isRandomPitch: true);
    }
}
