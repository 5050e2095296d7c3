namespace Skills;

/// <summary>Hot cocoa: the hero hits harder for a while.</summary>
public sealed class Skill104 : SkillBase
{
    LastingEffectView? _mug;

    public required string assetKeyMug { get; init; }

    public override void OnEnter()
    {
        base.OnEnter();
        TriggerEffectForSelf();
        LastingEffectView.Begin(ref _mug, assetKeyMug, player!, skillData.effects);
    }
}

/// <summary>A mug that follows the hero as long as the cocoa works.</summary>
public sealed class Skill104Mug : LastingEffectView
{
    const float Drinks = 0.3f, Follows = 1, Farewell = 0.85f, Small = 0.62f, SteamEvery = 1, Moving = 9;
    const float Dim = 0.45f;
    /// <summary>Positions of the mug: distance behind the hero, and height over the road.</summary>
    static readonly Vector2 s_comes = new(150, 280), s_mouth = new(52, 262), s_follows = new(185, 95);

    FigureView _mug = null!;
    SpriteView _glow = null!;
    Vector2 _place;
    float _nextSteam;
    bool _drinks, _leaves;

    public required string assetKeySteam { get; init; }
    public required string assetKeyGulp { get; init; }
    /// <summary>Effect where the hero's blows land, instead of the usual star.</summary>
    public required string assetKeyBlow { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _mug = Object.AddFigure("skill_104", DrawOrder.Effects);
        _glow = Object.AddPicture("fx/glow", 3.7f, DrawOrder.Behind).Get<SpriteView>()!;
    }

    protected override void OnBegun()
    {
        (_place, _nextSteam, _drinks, _leaves) = (s_comes, Follows, false, false);
        _mug.Puppet.Play("appear", then: "idle");
        Hero.SkeletonAnim.HitStar = assetKeyBlow;
        Show();
    }

    protected override void Show()
    {
        var look = Hero.SkeletonAnim;
        if (Age >= Drinks && !_drinks) Drink();
        if (Left < Farewell && !_leaves) Leave();
        bool isAtMouth = Age is >= Drinks and < Follows;
        // The mug stays at the mouth even if the hero leaps while drinking.
        var mouth = s_mouth + (look.Feet - look.Ground) / BattleScale.Unit;
        var way = (Age < Drinks ? s_comes : isAtMouth ? mouth : s_follows) - _place;
        _place += way * Math.Min(1, Loop.GameStep * Moving * (isAtMouth ? 3 : 1));
        Object.Position = look.Beside(_place.X, _place.Y).Point;
        // In the drawing, the hero drinks from the mug's left side.
        _mug.FacesLeft = isAtMouth && !look.FacesLeft;
        _mug.Object.Scale = new Vector2(1 - (1 - Small) * Math.Clamp((Age - Follows) * 4, 0, 1));
        _glow.Object.WorldPosition = look.Chest.Point;
        _glow.Tint = Palette.Lamplight.Fade(Math.Min(Math.Clamp((Age - Drinks) * 5, 0, 1), Math.Clamp(Left, 0, 1)) * (isAtMouth ? 1 : Dim));
        if (Age < _nextSteam || _leaves) return;
        _nextSteam += SteamEvery;
        FxAttack.Show(assetKeySteam, SeenPlace.Of(Object));
    }

    void Drink()
    {
        _drinks = true;
        _mug.Puppet.Play("attack", then: "idle");
        FxAttack.Show(assetKeyGulp, Hero.SkeletonAnim.Head);
    }

    void Leave()
    {
        _leaves = true;
        _mug.Puppet.Play("disappear");
    }

    protected override void OnDisabled() => Hero?.SkeletonAnim.HitStar = null;
}
