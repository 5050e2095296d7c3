/*
 * Shows a walking party on a road and, below it, four looks with four looping animations each. The
 * constructor builds both and then starts Play, which runs alongside OnUpdate: one fires effects
 * and numbers, the other moves the walker. The figures and the effect are children of _walker and
 * the camera targets it, so moving that one object carries the scene along.
 */
namespace Workshop;

/// <summary>Figures, effects and floating numbers on a moving road.</summary>
sealed class RoadPage : Page
{
    /// <summary>
    /// Play picks effects by index, so a new order here also needs a change in its switch.
    /// </summary>
    static readonly string[] s_animations = ["idle", "run", "attack", "hit"], s_effects = ["hit", "critical", "heal", "level-up", "blast"];

    readonly Camera _camera = new() { Zoom = 100, Smoothness = 0.01f };
    readonly SceneObject _walker;
    readonly EffectView _effect;
    readonly WorldWindow _window;
    readonly FloatingNumbers _numbers;

    public RoadPage()
    {
        Heading("A road, effects and numbers");
        var world = new SceneObject("workshop road");
        _window = Put(new WorldWindow(_camera, world) { Ground = 190 }.Sized(Width, 700));
        _numbers = _window.Add(new FloatingNumbers().Fill());
        world.Add(new LandView(_camera) { Land = "bg11", Layer = -10 });
        world.Add(new LandView(_camera) { Land = "bg11", Layer = 10, IsFront = true });
        // Has to exist before Walk is called, which makes it the parent of each figure.
        _walker = new SceneObject("walker", world);
        Walk("hero_101", -2.4f, 180, facesLeft: false);
        Walk("Enemy401", 1.4f, 140, facesLeft: true);
        Walk("Enemy401", 3.2f, 140, facesLeft: true);
        _effect = new SceneObject("effect", _walker) { Position = new(0, 1) }.Add(new EffectView { Layer = 5 });
        _camera.Target = _walker;

        Heading("Idle, run, attack, hit");
        Show("hero_101", height: 220, zoom: 0.72f);
        Show("Enemy401", height: 170, zoom: 0.85f);
        Show("Enemy4401", height: 250, zoom: 0.55f);
        Show("Pet101", height: 190, zoom: 0.85f, up: 75);
        Play().Forget();
    }

    void Show(string look, float height, float zoom, float up = 7)
    {
        var row = Put(new Stack { Horizontal = true, Gap = 8 }.Sized(Width, height));
        foreach (string animation in s_animations)
        {
            var figure = row.Add(new Widget().Sized(250, height)).Add(new FigureImage(look) { Zoom = zoom }.StandOnEdge(0.5f, up: up));
            // A hero has several attacks, so their animations are numbered: attack_1.
            figure.Puppet.Play(figure.Puppet.Has(animation) ? animation : $"{animation}_1", loop: true);
        }
    }

    /// <summary>
    /// The place is relative to the walker, so -2.4 stays behind it and 1.4 ahead of it however far
    /// it has gone.
    /// </summary>
    void Walk(string look, float place, float shadow, bool facesLeft) =>
        new SceneObject(look, _walker) { Position = new(place, 0.1f) }.Add(new FigureView(look) { ShadowWidth = shadow, FacesLeft = facesLeft }).Puppet.Play("run", loop: true);

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        _walker.Position += new Vector2(seconds * 1.5f, 0);
    }

    async Task Play()
    {
        // The index runs from 0 to 4 and wraps, so the loop has no end of its own and relies on
        // the Lifetime given to the wait.
        for (int i = 0; ; i = (i + 1) % s_effects.Length)
        {
            await Wait.Seconds(0.5f, Lifetime);
            _effect.Effect.Start(s_effects[i]);
            // Effects 0 and 3, hit and level-up, share the default number.
            var (text, style) = i switch
            {
                1 => ("1.84K", FloatingNumbers.Critical),
                2 => ("+95", FloatingNumbers.Heal),
                4 => ("9.2K", FloatingNumbers.Skill),
                _ => ("612", FloatingNumbers.Hit),
            };
            // The numbers belong to the window and not to the world, so the place above the effect
            // has to be converted first.
            _numbers.Show(text, style, _window.FromWorld(_effect.Object.WorldPosition + new Vector2(Chance.Range(-1, 1), 1.2f)));
        }
    }
}
