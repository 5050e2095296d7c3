namespace Workshop;

/// <summary>Films figures and effects for those who make videos, and shows a pool at work.</summary>
sealed class FilmPage : Page
{
    public FilmPage()
    {
        Heading("Films with nothing behind them, picture by picture");
        Put(new FilmPanel());
        Heading("A pool");
        Put(new PoolExample().Sized(Width, 640));
    }
}

/// <summary>Who or what is filmed, and what it does.</summary>
sealed class FilmPanel : CheatPanel
{
    const float Stage = 640, Zoom = 1.5f, Ground = 60, LongestEffect = 1.5f;

    static readonly string[] s_looks =
        [.. PlayerService.HeroService.GetAllHeroesDetails().Select(hero => GameplayConstant.Hero(hero.id)), "Enemy401", "Enemy4401", "Pet101"];

    bool _isFilming;

    public FilmPanel() : base("Film")
    {
        var look = AddChoice(s_looks);
        var animation = AddChoice(["run", "idle", "cheer", "attack", "attack_1", "hit"]);
        AddButton("Film it", () => FilmFigure(look.Value, animation.Value).Forget());
        var effect = AddChoice(["critical", "heal", "level-up", "blast", "hit"]);
        AddButton("Film the effect", () => FilmEffect(effect.Value).Forget());
    }

    Task FilmFigure(string look, string animation)
    {
        var figure = new FigureImage(look) { Zoom = Zoom }.StandOnEdge(0.5f, up: Ground);
        if (!figure.Puppet.Has(animation)) animation = "idle";
        figure.Puppet.Play(animation, loop: true);
        return Film(figure, figure.Puppet.Advance, figure.Puppet.DurationOf(animation));
    }

    Task FilmEffect(string name)
    {
        var image = new EffectImage();
        image.Effect.Start(name, scale: Zoom);
        return Film(image, image.Effect.Advance, LongestEffect);
    }

    async Task Film(Widget actor, Action<float> advance, float seconds)
    {
        if (Painter.OfWindow is not { } painter || _isFilming) return;
        _isFilming = true;
        var stage = new Widget { Pivot = default }.Sized(Stage, Stage);
        stage.Add(actor);
        var movie = new ScreenShotMovie(Shoot, advance);
        try { await movie.StartCapture(seconds); }
        finally
        {
            stage.Object.Destroy();
            _isFilming = false;
        }
        UIService.ShowToastNotification($"{movie.Frame} pictures in {movie.RealFolder}");

        async Task Shoot(string file)
        {
            do await Wait.NextFrame(Lifetime);
            while (!painter.IsReady(stage));
            painter.SavePicture(stage, file);
        }
    }
}

/// <summary>Takes sparks out of a pool. Each returns by itself when it is over.</summary>
sealed class PoolExample : Widget
{
    public const string Key = "workshop_sparks";
    const float Reach = 3;

    readonly SceneObject _world = new("pool");
    readonly Label _size = Pieces.Text(Styles.Name).At(24, 560, 500, 60);

    public PoolExample()
    {
        Add(Pieces.Row().Across(0, 540));
        Add(new WorldWindow(new Camera { Zoom = 100 }, _world) { Ground = 270 }.Across(0, 540));
        Add(_size);
        Add(new BaseButtonUI(ButtonLook.Secondary, "Create Particles").At(632, 550, 400, 84)).OnClick += Create;
    }

    protected override void OnUpdate(float seconds) => _size.Text = $"Pool size: {SingleBehaviour.Of<PoolService>().CountIdle(Key)}";

    void Create()
    {
        for (int i = Chance.Next(1, 10); i > 0; i--)
        {
            var sparks = PoolUtil.Rent(Key)!;
            sparks.SetParent(_world);
            sparks.Position = new Vector2(Chance.Range(-Reach, Reach), Chance.Range(-Reach, Reach) / 2);
            sparks.Active = true;
        }
    }
}
