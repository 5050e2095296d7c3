/*
 * Lets the player pick a hero, add enemies and steer a sandbox fight. Opening the page starts the
 * game mode whose template holds GameplayManager, and closing it returns to the road. The controls
 * don't wait for the battle: the chosen hero and the switches are kept here, and OnUpdate copies
 * them into the battle in each frame once it has a hero. Buttons and Reins look the battle up when
 * used and do nothing before that.
 */
namespace Sandbox;

/// <summary>Shows a fight that replaces the campaign's battle while the page is open.</summary>
sealed class SandboxPage : Page
{
    readonly Stepper _stepper = new Stepper().Sized(Width, 132);
    readonly SwitchButtonUI _frozen = new(), _moth = new();
    (int Hero, CharacterStateType? State) _shown;

    public SandboxPage()
    {
        var road = Put(new BattleWindow(closeness: 1.15f).Sized(Width, 1000));
        road.Add(new Reins(road).Fill());
        int[] heroes = SandboxTemplates.Heroes;
        // Adding the length keeps the index from going negative: with 14 heroes, a step of -1 from
        // index 0 gives 13. A hero that isn't in the list has index -1, so a step of 1 leads to
        // the first.
        Put(_stepper).Stepped += step => Hero = heroes[(Array.IndexOf(heroes, Hero) + step + heroes.Length) % heroes.Length];

        Heading("Add an enemy");
        Samples(240, [.. SandboxTemplates.Foes.Select(type => (Foe(type), GetLocalizedString($"enemy_name_{type}")))]);

        Heading("Hold the road to lead the hero");
        Samples(140,
            (Push("Stop enemies", battle => battle.StopFoes()), "for a moment: key 1"),
            (Push("Run faster", battle => battle.Hero.ReloadMoveSpeed(passStage: true)), "until defeated"),
            (_frozen, "frozen"), (_moth, "with a moth"));
    }

    public int Hero { get; set; } = PlayerService.HeroService.GetHeroUsing();

    /// <summary>Null until the sandbox's battle has opened.</summary>
    static GameplayManager? Battle => ManagerModeBase.Instance is GameplayManager { Player: not null } battle ? battle : null;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Not awaited, so Battle stays null for a while after the page appears.
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.coming_soon).Forget();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Skipped when the whole scene is going away, since there is then no road to return to.
        if (Scene.Root.IsAlive()) ManagerModeBase.BackToRoad().Forget();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Battle is not { } battle) return;
        // Compared first because the setter spawns a new hero and resets the enemies' behaviour,
        // even for an equal id.
        if (battle.HeroId != Hero) battle.HeroId = Hero;
        battle.HasMoth = _moth.Value;
        // Has to be read after the hero was changed, or it could belong to the previous one.
        var mind = battle.Hero.CharacterStateController;
        // Overwrites in each frame what a hit stop wrote to the hero's freeze action. Without the
        // second condition, a stop meant for everyone would not hold the hero.
        mind.characterActions.freeze.value = _frozen.Value || ManagerModeBase.HitStop == HitStop.All;
        if (_shown == (Hero, mind.CurrentState?.CharacterStateType)) return;
        _shown = (Hero, mind.CurrentState?.CharacterStateType);
        _stepper.Show(GetLocalizedString($"hero_name_{Hero}"), $"{_shown.State}");
    }

    static Widget Foe(string type)
    {
        var button = new BaseButtonUI("ui/btn-secondary").Sized(236, 196);
        var figure = button.Add(new FigureImage(GameplayConstant.Enemy(type)) { FacesLeft = true }.StandOnEdge(0.5f, up: 26));
        // Ids such as "401" have three characters; the longer "e_trait_dungeon" gets the smaller
        // figure.
        figure.Zoom = type.Length > 3 ? 0.42f : 0.66f;
        button.OnClick += () => Battle?.Spawn(type);
        return button;
    }

    static BaseButtonUI Push(string name, Action<GameplayManager> act)
    {
        var button = new BaseButtonUI(ButtonLook.Secondary, name).Sized(270, 96);
        button.OnClick += () =>
        {
            if (Battle is { } battle) act(battle);
        };
        return button;
    }

    /// <summary>While the player holds the road, the hero runs towards the pointer.</summary>
    sealed class Reins(BattleWindow road) : Widget
    {
        protected override bool TakesClicks => true;
        protected override bool TakesDrags => true;

        protected override void OnCreated()
        {
            base.OnCreated();
            IsTouchTarget = true;
        }

        protected override void OnTouchDown(Vector2 point) => Lead(point);
        protected override void OnDrag(Vector2 point, Vector2 step) => Lead(point);
        /// <summary>
        /// Without a goal, the hero goes back to running to its enemy.
        /// </summary>
        protected override void OnTouchUp(Vector2 point) => Battle?.Hero.CharacterStateController.Goal = null;

        void Lead(Vector2 point)
        {
            if (Battle is not { Hero: var hero }) return;
            // Distance on the screen from the hero's feet to the pointer, turned into road units:
            // at a zoom of 100, 250 to the right are 2.5 units.
            float way = (point - road.FromWorld(hero.SkeletonAnim.Feet)).X / BattleScale.Zoom;
            // A fixed place on the road, worked out again only when the pointer is pressed or
            // moved.
            hero.CharacterStateController.Goal = hero.Position.X + way;
        }
    }
}
