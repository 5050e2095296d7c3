namespace Player;

/// <summary>Somebody who may join comes out of the dark, shows a trick, and is introduced. Then a tap anywhere ends it.</summary>
public sealed class ModalPreviewHeroBattlePass : StageFrame
{
    const float Zoom = 2.5f, Feet = 1180, Way = 800, Walk = 0.8f, NameFade = 0.15f, ControlsFade = 0.5f;

    readonly FigureImage _hero = new(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = Zoom };
    readonly Widget _name = new() { Alpha = 0 };
    readonly Label _heroName, _heroInfo, _goOn;

    public ModalPreviewHeroBattlePass() : base(Palette.Accent, lightY: 800)
    {
        Stage.Add(new Image("fx/shadow").At(300, Feet - 50, 480, 100));
        Stage.Add(_hero);
        Stage.Add(_name.At(90, 1290, 900, 300));
        _heroName = _name.Add(Pieces.Text(Styles.OnBattle with { Size = 72, Outline = 6 }, align: Align.Center).Across(0, 90));
        _heroInfo = _name.Add(new Label(Styles.OnBattle) { Align = Align.Center, Across = Across.Top, Wraps = true }.Across(104, 190));
        _goOn = Stage.Add(Pieces.Text(Styles.OnBattle, GetLocalizedString("tap_to_go_on"), Align.Center).At(40, 1750, 1000, 60));
        _goOn.Alpha = 0;
        Stand(-Way);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [int heroId, ..]) return Task.CompletedTask;
        _hero.Puppet.Look = GameplayConstant.Hero(heroId);
        _heroName.Text = GetLocalizedString($"hero_name_{heroId}").ToUpper(System.Globalization.CultureInfo.CurrentCulture);
        _heroInfo.Text = GetLocalizedString($"hero_info_{heroId}");
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        _hero.Puppet.Play("run", loop: true);
        Tween.Run(_hero, "walk", Walk, t => Stand(-Way * (1 - t)), Ease.Linear, realTime: true).Then(Introduce);
    }

    void Introduce()
    {
        Tween.Run(_name, "fade", NameFade, t => _name.Alpha = t, realTime: true);
        _hero.Puppet.Play("skill");
        _hero.Puppet.Queue("idle");
        var shown = _hero.Puppet.DurationOf("skill") + _hero.Puppet.DurationOf("idle");
        Tween.Run(_goOn, "fade", ControlsFade, t => _goOn.Alpha = t, realTime: true, delay: shown).Then(() => Anywhere.Interactable = true);
    }

    void Stand(float right) => _hero.StandAt(Canvas.Width / 2 + right, Feet);
}
