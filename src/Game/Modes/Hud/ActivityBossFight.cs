namespace UI;

/// <summary>A boss enters: it gets dark, cold flames rise, and hero and boss face each other. Arguments: hero id, enemy type.</summary>
public sealed class ActivityBossFight : Activity
{
    const float Enter = 0.35f, Threat = 0.3f, Leave = 0.25f, Length = 1.9f;
    const float FromOutside = 700;

    static readonly Color s_cold = Color.Parse("#CFFFE8");

    readonly Image _shade;
    readonly Label _name;
    FigureImage _hero = null!, _boss = null!;

    public ActivityBossFight()
    {
        TakesTouches = false;
        _shade = Add(new Image("fx/boss-shade").Across(220, 580));
        _name = Add(Pieces.Text(new TextStyle(68, Weight.Bold, s_cold, 6, null, 4), "", Align.Center).Across(296, 100, 40, 40));
    }

    public override Task Initialize(object?[] args)
    {
        var (heroId, enemyType) = ((int)args[0]!, (string)args[1]!);
        _name.Text = GetLocalizedString($"enemy_name_{enemyType}");
        _hero = Add(new FigureImage(GameplayConstant.Hero(heroId)).Anchored(0, 1, 300, 300, 230, -572));
        _boss = Add(new FigureImage(GameplayConstant.Enemy(enemyType)) { FacesLeft = true, Zoom = 0.78f }.Anchored(1, 1, 400, 400, -270, -522));
        return Task.CompletedTask;
    }

    public override void DidShow(object?[] args)
    {
        AudioUtil.PlaySfx("boss_enter");
        Play().Forget();
    }

    async Task Play()
    {
        Move(0, 1, Enter, Ease.BackOut);
        await Wait.Seconds(Enter + Threat, Lifetime);
        _boss.Puppet.Play("attack");
        _boss.Puppet.Queue("idle");
        CamShakeUtil.ShakeCam(ShakeType.HitStrong);
        await Wait.Seconds(Length - Leave - Enter - Threat, Lifetime);
        Move(1, 0, Leave, Ease.QuadIn);
        await Wait.Seconds(Leave, Lifetime);
        await UIService.CloseActivityAsync(this, playAnimation: false);
    }

    void Move(float from, float to, float seconds, Ease ease)
    {
        var (hero, boss) = (_hero.AnchoredPosition, _boss.AnchoredPosition);
        Tween.Run(this, "move", seconds, t =>
        {
            var shown = from + (to - from) * t;
            var outside = new Vector2((1 - shown) * FromOutside, 0);
            _hero.AnchoredPosition = hero - outside;
            _boss.AnchoredPosition = boss + outside;
            _shade.Alpha = _name.Alpha = Math.Clamp(shown, 0, 1);
            _name.Object.Scale = new Vector2(2 - Math.Clamp(shown, 0, 1));
        }, ease);
    }
}
