/*
 * Offers rows of choices whose buttons start a film. FilmFigure and FilmEffect prepare something
 * already in motion and hand it to Film, with a way to advance it and a length in seconds. Film
 * puts it on a temporary stage and gives ScreenShotMovie two callbacks, one that saves a picture
 * and one that moves the time on. PoolExample works apart from this: it rents sparks from a pool
 * and shows how many are idle.
 */
namespace Workshop;

/// <summary>Saves figures and effects as series of pictures, for making videos.</summary>
sealed class FilmPage : Page
{
    const float Stage = 640, Zoom = 1.4f;

    /// <summary>
    /// Filled once, when the type is first used, so PlayerService must be able to list the heroes
    /// by then.
    /// </summary>
    static readonly Actor[] s_actors =
    [
        .. PlayerService.HeroService.GetAllHeroesDetails().Select(hero => new Actor(GameplayConstant.Hero(hero.id))),
        new("Enemy401"), new("Enemy4401", 0.9f), new("Pet101", Up: 220),
    ];

    bool _isFilming;

    public FilmPage()
    {
        Heading("Series of pictures with a transparent background");
        var actor = new CheatChoice<Actor>(s_actors);
        CheatChoice<string> animation = new(["run", "idle", "cheer", "attack", "attack_1", "hit"]),
            effect = new(["critical", "heal", "level-up", "blast", "hit"]);
        Row("Record figure", () => FilmFigure(actor.Value, animation.Value), actor, animation);
        Row("Record effect", () => FilmEffect(effect.Value), effect);
        Heading("An object pool");
        Put(new PoolExample().Sized(Width, 640));
    }

    void Row(string name, Func<Task> film, params ReadOnlySpan<Widget> choices)
    {
        const float Height = 96, Gap = 16, ButtonWidth = 336;
        var row = Put(new Stack { Horizontal = true, Gap = Gap }.Sized(Width, Height));
        // Each choice gives up one gap, so the row fills its width exactly: two choices, two gaps
        // of 16 and the button of 336 add up to Width.
        foreach (var choice in choices) row.Add(choice.Sized((Width - ButtonWidth) / choices.Length - Gap, Height));
        row.Add(new BaseButtonUI(ButtonLook.Secondary, name).Sized(ButtonWidth, Height)).OnClick += () => film().Forget();
    }

    Task FilmFigure(Actor actor, string animation)
    {
        var figure = new FigureImage(actor.Look) { Zoom = actor.Zoom }.StandOnEdge(0.5f, up: actor.Up);
        if (!figure.Puppet.Has(animation))
        {
            UIService.ShowToastNotification($"{actor} has no \"{animation}\"");
            return Task.CompletedTask;
        }
        figure.Puppet.Play(animation, loop: true);
        // Skips the first run of the animation, which still blends from the previous pose.
        float round = figure.Puppet.DurationOf(animation);
        figure.Puppet.Advance(round);
        // Exactly one round is filmed, so the pictures can be repeated as a loop.
        return Film(figure, figure.Puppet.Advance, round);
    }

    Task FilmEffect(string name)
    {
        var image = new EffectImage();
        image.Effect.Start(name, scale: Zoom);
        // Left is read right after Start, before anything advances the effect, so the film covers
        // its whole length.
        return Film(image, image.Effect.Advance, image.Effect.Left);
    }

    async Task Film(Widget actor, Action<float> advance, float seconds)
    {
        // Without a window there is nothing to paint with, and a second click during a film does
        // nothing.
        if (Painter.OfWindow is not { } painter || _isFilming) return;
        _isFilming = true;
        var stage = new Widget { Pivot = default }.Sized(Stage, Stage);
        stage.Add(actor);
        var movie = new ScreenShotMovie(Shoot, advance);
        try { await movie.StartCapture(seconds); }
        finally
        {
            // Runs even if the capture fails, so that the stage doesn't stay behind and another
            // film can start.
            stage.Object.Destroy();
            _isFilming = false;
        }
        UIService.ShowToastNotification($"{movie.Frame} pictures in {movie.RealFolder}");

        async Task Shoot(string file)
        {
            // Waits for at least one frame before the first check, then until the painter can draw
            // the stage.
            do await Wait.NextFrame(Lifetime);
            while (!painter.IsReady(stage));
            painter.SavePicture(stage, file);
        }
    }

    /// <param name="Zoom">Scale at which the figure fits into the picture in all its animations.</param>
    /// <param name="Up">Height of the feet above the picture's lower edge.</param>
    sealed record Actor(string Look, float Zoom = FilmPage.Zoom, float Up = 60)
    {
        /// <summary>
        /// Replaces the record's generated text, which would list its properties, so the toast in
        /// FilmFigure names just the look.
        /// </summary>
        public override string ToString() => Look;
    }
}

/// <summary>Takes sparks out of an object pool, and shows how many are in it. The sparks return by themselves.</summary>
sealed class PoolExample : Widget
{
    public const string Key = "workshop_sparks";
    const float Reach = 3;

    readonly SceneObject _world = new("pool");
    readonly Label _size = Pieces.Text(Styles.Name).At(24, 560, 500, 60);
    /// <summary>
    /// No count equals -1, so the first update writes the label even when the pool is empty.
    /// </summary>
    int _idle = -1;

    public PoolExample()
    {
        Add(Pieces.Row().Across(0, 540));
        Add(new WorldWindow(new Camera { Zoom = 100 }, _world) { Ground = 270 }.Across(0, 540));
        Add(_size);
        Add(new BaseButtonUI(ButtonLook.Secondary, "Create Particles").At(632, 550, 400, 84)).OnClick += Create;
    }

    protected override void OnUpdate(float seconds)
    {
        int idle = SingleBehaviour.Of<PoolService>().CountIdle(Key);
        if (idle == _idle) return;
        _idle = idle;
        _size.Text = $"Pool size: {idle}";
    }

    void Create()
    {
        // The number is drawn once, since the loop counts down from it.
        for (int i = Chance.Next(1, 10); i > 0; i--)
        {
            var sparks = PoolUtil.Rent(Key)!;
            sparks.SetParent(_world);
            sparks.Position = new Vector2(Chance.Range(-Reach, Reach), Chance.Range(-Reach, Reach) / 2);
            sparks.Active = true;
        }
    }
}
