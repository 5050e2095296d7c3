/*
 * Tests rules of battle and mode switching with two small modes of its own: `SlowMode` notes when
 * it opens and closes, and `Crowd` fills a field with one hero and thirteen enemies. The tests
 * move time themselves, through `Loop.Tick` or `Accounts.Installation.Pass`, so a check can stand
 * exactly before or after a change.
 */
using Boot;

namespace Modes;

/// <summary>Rules that all modes share.</summary>
public sealed class BattlefieldTests : GameTest
{
    public BattlefieldTests()
    {
        string content = LaunchOptions.FindContent();
        Art.Open(content, _ => { });
    }

    sealed class SlowMode(GameplayMode mode, List<string> told) : ManagerModeBase(mode)
    {
        public override async Task OnOpenModeAsync()
        {
            told.Add($"{gameplayMode} opens");
            // This second keeps a mode half open, so that the repeated taps arrive while a change
            // is still going on.
            await Wait.Seconds(1);
        }

        public override void OnCloseMode() => told.Add($"{gameplayMode} closes");
    }

    [Fact]
    public void Repeated_taps_open_a_mode_once()
    {
        var told = new List<string>();
        foreach (var mode in new[] { GameplayMode.mine, GameplayMode.gem_dungeon })
            Templates.Add(GameplayConstant.GameplayModeKey(mode), () =>
            {
                var place = new SceneObject("");
                place.Add(new SlowMode(mode, told));
                return place;
            });
        this.Sub<GameplayMode>(MessageId.on_enter_game_mode, mode => told.Add($"in {mode}"));

        var modes = Singleton.Of<GameplayModeController>();
        foreach (var mode in new[] { GameplayMode.mine, GameplayMode.mine, GameplayMode.gem_dungeon, GameplayMode.gem_dungeon })
            modes.OpenGameplayModeAsync(mode).Forget();
        // All four requests are made before any time passes, yet each pair gives one opening.
        // Three seconds cover the two openings of one second each.
        Accounts.Installation.Pass(3);
        // By now the mode is fully open, so this request isn't a repeated tap: the mode closes and
        // opens again.
        modes.OpenGameplayModeAsync(GameplayMode.gem_dungeon).Forget();
        Accounts.Installation.Pass(2);
        Assert.Equal(
            ["mine opens", "in mine", "mine closes", "gem_dungeon opens", "in gem_dungeon", "gem_dungeon closes", "gem_dungeon opens", "in gem_dungeon"], told);
    }

    [Fact]
    public void Sparks_do_not_change_how_a_battle_goes()
    {
        Chance.Seed(1);
        int expected = Chance.Next(1_000_000);
        // The same seed gives the same first number again, unless the effect draws from `Chance`
        // in between.
        Chance.Seed(1);
        new Effect().Start("slam");
        Assert.Equal(expected, Chance.Next(1_000_000));
    }

    sealed class Crowd : ManagerModeBase
    {
        Crowd() : base(GameplayMode.coming_soon) { }

        public static Crowd Gather()
        {
            // Otherwise the test runner would wait for ever for the tasks that start here.
            Loop.AttachThread();
            return new SceneObject("crowd", Scene.Root).Add(new Crowd());
        }

        protected override void OnCreated()
        {
            base.OnCreated();
            SpawnInstanceHero().SetImmortal(true);
            for (int i = 0; i < 13; i++) SpawnInstanceEnemy(GetEnemySpawnPos(isBoss: false), "401", isBoss: false);
            IsRunning = true;
        }

        public int Chasing => DictEnemies.Values.Count(enemy => enemy.IsPositiveAttack);
    }

    [Fact]
    public void Ten_enemies_chase_the_hero_and_the_next_one_follows_when_one_falls()
    {
        var crowd = Crowd.Gather();
        Loop.Tick(0.01);
        Assert.Equal(1, crowd.Chasing);
        // The first tick sets off one chaser. Twenty more ticks would be enough for all thirteen,
        // so stopping at ten shows the limit.
        for (int i = 0; i < 20; i++) Loop.Tick(0.001);
        Assert.Equal(10, crowd.Chasing);

        var chaser = crowd.DictEnemies.Values.First(enemy => enemy.IsPositiveAttack);
        crowd.OnAgentTakeDamage(chaser.InstanceId, new DamageTransfer(new(Resource.UnitType.D, 1f), false, crowd.Player!));
        Assert.Equal((12, 9), (crowd.DictEnemies.Count, crowd.Chasing));
        Loop.Tick(0.001);
        Assert.Equal(10, crowd.Chasing);
    }

    /// <summary>
    /// In the first row the strong stop ends after its own 0.3 s: it still holds at 0.25 s and is
    /// gone at 0.35 s, though the weaker one asked for 1 s. In the second row a strong stop with
    /// time 0 still lasts 0.2 s and also ends the weaker one.
    /// </summary>
    [Theory]
    [InlineData(HitStop.All, 0.3f, HitStop.ExclusePlayer, 1f, 0.3f)]
    [InlineData(HitStop.ExclusePlayer, 1f, HitStop.All, 0f, 0.2f)]
    public void A_weaker_hit_stop_does_not_change_a_stronger_one(HitStop first, float time, HitStop second, float secondTime, float length)
    {
        var crowd = Crowd.Gather();
        Loop.Tick(0.01);
        crowd.InvokeHitStopEffect(time, first);
        crowd.InvokeHitStopEffect(secondTime, second);
        Assert.Equal(HitStop.All, ManagerModeBase.HitStop);
        Accounts.Installation.Pass(length - 0.05);
        Assert.Equal(HitStop.All, ManagerModeBase.HitStop);
        Accounts.Installation.Pass(0.1);
        Assert.Equal(HitStop.None, ManagerModeBase.HitStop);
    }
}
