/*
 * Checks the rules of the mine on MineField itself, advanced by hand in steps of a sixtieth of a
 * second or in long leaps. Dig builds a small ground from things placed by At, and ThrowAndWait
 * sends the hook down and brings it up again. All fields of a test made by Dig share one pocket
 * and one list of events, so gold, tools and events add up across them. Other tests lay out whole
 * levels from fixed seeds, to judge difficulty, fairness and the merchant's offers or to compare
 * the rules with the pictures.
 */
using Miner;

namespace MiniGames;

/// <summary>The rules of a level in the mine.</summary>
[Collection("Game")]
public sealed class MineFieldTests : GameTest
{
    const float Beat = 1 / 60f;

    readonly MineRunConfigData _table;
    /// <summary>
    /// Fields read their tools from here at each question, so adding a tool changes a field that
    /// already exists.
    /// </summary>
    readonly MinePocket _pocket = new();
    /// <summary>
    /// Events of all fields made by Dig, in order. Nothing clears the list within a test.
    /// </summary>
    readonly List<MineEventType> _happened = [];

    public MineFieldTests() => _table = PlayerService.MinerService.Run;

    /// <summary>Average number of finished levels, and share of wins, in each area, for a hasty, an ordinary and a practised player.</summary>
    public static TheoryData<int, double[], double[]> Difficulty => new()
    {
        { 1, [9.6, 9.7, 9.9], [0.93, 0.95, 0.97] },
        { 2, [8.4, 8.6, 9.3], [0.75, 0.73, 0.83] },
        { 3, [6.6, 7.5, 8.5], [0.49, 0.6, 0.74] },
        { 4, [6.5, 8.3, 9], [0.46, 0.68, 0.79] },
        { 5, [4.6, 6.5, 8.2], [0.24, 0.43, 0.65] },
    };

    [Theory]
    [MemberData(nameof(Difficulty))]
    public void Each_area_is_as_hard_as_it_is_meant_to_be(int area, double[] levels, double[] won)
    {
        const int Runs = 200;
        const double Tenth = 0.1;
        int[] done = new int[3], areas = new int[3];
        // The remainder picks the player and i is the seed, so each kind of player gets 200 runs
        // of its own, with the same result however the threads are scheduled. The sums are shared
        // between threads and need Interlocked.
        Parallel.For(0, 3 * Runs, i =>
        {
            int reached = Run(area, hand: i % 3, seed: i);
            Interlocked.Add(ref done[i % 3], reached);
            if (reached == MinerDataConstant.MAX_LEVEL_IN_AREA) Interlocked.Increment(ref areas[i % 3]);
        });
        for (int hand = 0; hand < 3; hand++)
        {
            // Levels are compared as tenths, so the tolerance of 0.1 means one whole level: for
            // 8.4, an average from 7.4 to 9.4 passes. For the wins it means ten percentage points.
            Assert.Equal(levels[hand] / 10, done[hand] / (10.0 * Runs), Tenth);
            Assert.Equal(won[hand], (double)areas[hand] / Runs, Tenth);
        }
    }

    /// <returns>Number of finished levels.</returns>
    int Run(int area, int hand, int seed)
    {
        // One source of chance serves the player, the ground and the merchant. A further call to
        // it anywhere shifts all that follows and so changes the measured averages.
        var chance = new Random(seed);
        var player = hand switch { 0 => MineHand.Hasty(_table, chance), 1 => MineHand.Ordinary(_table, chance), _ => MineHand.Practised(_table, chance) };
        // Its own pocket, not that of the test, because runs take place in parallel. It lasts for
        // the whole area, so purchases help in later levels.
        var pocket = new MinePocket();
        pocket.Add(ItemNonConsumableType.hook);
        for (int level = 1; level <= MinerDataConstant.MAX_LEVEL_IN_AREA; level++)
        {
            var field = new MineField(_table, area, level, chance.Next(), pocket);
            player.Play(field);
            // Failing in level 4 means three finished levels.
            if (!field.IsReached) return level - 1;
            var goods = new Dictionary<int, PlayerMineMerchantItem>();
            MineMerchant.LayOut(_table, area, pocket, goods, chance);
            // The player chooses a slot and the callback sells it, which changes the same goods
            // and the same pocket that the player goes on with.
            player.Shop(goods, slot => MineMerchant.Sell(_table, area, pocket, goods, slot, chance));
        }
        return MinerDataConstant.MAX_LEVEL_IN_AREA;
    }

    [Fact]
    public void Things_in_the_ground_do_not_overlap_can_be_reached_and_are_worth_enough()
    {
        for (int area = 1; area <= MinerDataConstant.MAX_AREA; area++)
            for (int level = 1; level <= MinerDataConstant.MAX_LEVEL_IN_AREA; level += 3)
                for (int seed = 0; seed < 40; seed++)
                {
                    var things = MineGround.LayOut(_table, area, level, new Random(seed));
                    // Even if some things are missed, the target stays within reach: the ground
                    // holds at least Rich times as much.
                    Assert.True(things.Sum(thing => thing.Kind.Worth) >= _table.Ground.Rich * _table.GetTarget(area, level));
                    // A thing that lies only behind bombs or monsters could never be caught.
                    var lasting = things.FindAll(thing => thing.Kind.Obstacle is ObstacleType.monster or ObstacleType.bomb);
                    // Tries whole degrees from -75 to 75 and needs one at which the hook meets the
                    // thing first. Other ordinary things are left out, since they can be cleared
                    // away. Things that walk and puddles need no free line.
                    Assert.All(things.Except(lasting).Where(thing => !thing.Kind.Walks && !thing.Kind.IsPuddle), thing =>
                        Assert.Contains(Enumerable.Range(-75, 151), degrees => MineGround.FindFirst(_table, [thing, .. lasting], degrees, out _) == thing));
                    foreach (var thing in things)
                    {
                        // Keeps the surroundings of the winch free, measured to the edge of the
                        // thing and not to its middle.
                        Assert.True(Vector2.Distance(thing.Place, _table.Ground.WinchPlace) > _table.Ground.Clear + thing.Kind.Radius);
                        Assert.DoesNotContain(things, other => other != thing
                            && Vector2.Distance(other.Place, thing.Place) < other.Kind.Radius + thing.Kind.Radius);
                    }
                }
        // The same seed must give the same ground, and another seed another one.
        Assert.Equal(Places(7), Places(7));
        Assert.NotEqual(Places(7), Places(8));

        List<Vector2> Places(int seed) => [.. MineGround.LayOut(_table, 3, 5, new Random(seed)).Select(thing => thing.Place)];
    }

    /// <summary>
    /// Places a thing at a depth, sideways from the middle of the ground: right 2.2 lies 2.2 units
    /// right of the middle, a negative value left of it. What it holds is built in the same way at
    /// the same place.
    /// </summary>
    MineThing At(string kind, float down, float right = 0, string? holds = null)
    {
        var place = new Vector2(_table.Ground.Width / 2f + right, down);
        return new MineThing(_table.Things[kind], place) { Holds = holds == null ? null : At(holds, down, right) };
    }

    /// <summary>
    /// The hook of a new field points straight down, so the first throw hits what At places without
    /// a sideways distance.
    /// </summary>
    MineField Dig(params ReadOnlySpan<MineThing> things)
    {
        var field = new MineField(_table, _pocket, target: 100, things);
        field.Happened += what => _happened.Add(what.Type);
        return field;
    }

    /// <summary>Throws the hook straight down, and waits until it is up again.</summary>
    static void ThrowAndWait(MineField field)
    {
        Assert.True(field.Throw());
        // The limit of 2000 beats, about 33 seconds, turns a hook that never comes back into a
        // failed assertion instead of an endless loop.
        for (int i = 0; i < 2000 && field.Hook != HookState.swings; i++) field.Advance(Beat);
        Assert.Equal(HookState.swings, field.Hook);
    }

    [Theory]
    [InlineData("diamond_s", 160, 0.9)]
    [InlineData("gold_l", 150, 2.8)]
    [InlineData("stone_l", 14, 3.15)]
    // A slime leaves two small ones behind.
    [InlineData("slime", 20, 1.15)]
    // A monster lets go after three seconds.
    [InlineData("monster", 0, 3.55)]
    [InlineData("bomb", 0, 1.15)]
    public void A_load_pays_its_worth_and_takes_its_time(string kind, int gold, double seconds)
    {
        var field = Dig(At(kind, 8));
        ThrowAndWait(field);
        Assert.Equal(gold, _pocket.Gold);
        // The watch starts with the throw, so the time that is gone is that of the way down and
        // up, including any delay on the way.
        Assert.Equal(seconds, _table.Seconds - field.TimeLeft, 0.15);
    }

    [Fact]
    public void The_watch_waits_for_the_first_throw_and_a_late_load_does_not_count()
    {
        var field = Dig(At("stone_l", 12));
        // Ten seconds before the first throw cost nothing.
        field.Advance(10);
        Assert.Equal(_table.Seconds, field.TimeLeft);
        field.Throw();
        // Sixty beats make one second, after which the stone is on its way up.
        for (int i = 0; i < 60; i++) field.Advance(Beat);
        Assert.Equal((HookState.rises, _table.Seconds - 1), (field.Hook, MathF.Round(field.TimeLeft, 2)));
        field.Advance(0.1f);
        // One leap far beyond the end of the time. The stone doesn't arrive in time, so it pays
        // nothing, and no further throw is possible.
        field.Advance(100);
        Assert.False(field.Throw());
        Assert.Equal(0, _pocket.Gold);
    }

    [Fact]
    public void Ice_needs_two_hooks_and_a_bomb_destroys_its_neighbours()
    {
        // The large gold lies 2.2 from the bomb and is destroyed with it, the small one lies 5
        // away and remains.
        var field = Dig(At("ice", 5, holds: "diamond_s"), At("bomb", 9), At("gold_l", 9, right: 2.2f), At("gold_s", 9, right: 5));
        ThrowAndWait(field);
        Assert.Equal(0, _pocket.Gold);
        // After a throw the hook swings on. A new field with the same things makes it point
        // straight down again; the cracked ice keeps its state.
        field = Again(field);
        ThrowAndWait(field);
        Assert.Equal(160, _pocket.Gold);
        field = Again(field);
        ThrowAndWait(field);
        // The 160 are the diamond from the ice. Gold that a bomb destroys pays nothing.
        Assert.Equal((160, "gold_s"), (_pocket.Gold, _table.Things.First(row => row.Value == field.Things.Single().Kind).Key));
        // The range from excused to exploded relies on the order of the enum. A new member between
        // them would be let through the filter as well.
        Assert.Equal(new[] { MineEventType.cracked, MineEventType.burst, MineEventType.excused, MineEventType.blasted, MineEventType.exploded },
            _happened.Where(what => what is MineEventType.cracked or MineEventType.burst or (>= MineEventType.excused and <= MineEventType.exploded)));
    }

    [Fact]
    public void Two_bombs_whose_fuses_end_together_both_go_off()
    {
        _pocket.Add(ItemConsumableType.mystic_orb);
        var field = Dig(At("bomb", 6), At("bomb", 6, right: 2.4f));
        // While the orb works, the fuses of both bombs wait.
        field.Use(ItemConsumableType.mystic_orb);
        ThrowAndWait(field);
        // Lets the hook swing a little to the right, so that the second throw meets the other
        // bomb.
        field.Advance(0.125f);
        ThrowAndWait(field);
        // Long leaps instead of beats make both fuses end within the same step. The first
        // explosion must not take the second away.
        field.Advance(_table.Ground.Still);
        field.Advance(_table.Ground.Fuse);
        Assert.Equal(2, _happened.Count(what => what == MineEventType.exploded));
    }

    [Fact]
    public void A_monster_lets_go_before_a_bomb_destroys_it()
    {
        _pocket.Add(ItemConsumableType.mystic_orb);
        var field = Dig(At("bomb", 6), At("monster", 6, right: 2.4f));
        field.Use(ItemConsumableType.mystic_orb);
        ThrowAndWait(field);
        // The fuse of the bomb waits for the end of the orb. Shortly before, the monster takes the hook.
        field.Advance(0.125f + 2 * _table.Hook.Swing);
        // The hook has returned to the angle that reaches a place 2.4 to the right at depth 6,
        // where the monster sits.
        field.Throw();
        // Two seconds are less than the three for which a monster holds on, so its letting go can
        // only come from the bomb.
        for (int i = 0; i < 120; i++) field.Advance(Beat);
        // The order matters: the hook is free before the monster is gone, and so it can come up
        // empty and swing again.
        Assert.Equal([MineEventType.woken, MineEventType.let_go, MineEventType.blasted, MineEventType.exploded, MineEventType.empty], _happened[^5..]);
        Assert.Equal(HookState.swings, field.Hook);
    }

    /// <summary>The same ground with a hook that points straight down.</summary>
    MineField Again(MineField field) => Dig([.. field.Things]);

    [Fact]
    public void A_rat_that_walks_into_the_empty_hook_on_its_way_up_is_caught()
    {
        // The rat starts four units to the left, out of the way of the hook going down, and walks
        // under it in the meantime.
        ThrowAndWait(Dig(At("rat", 6, right: -4)));
        Assert.Equal(10, _pocket.Gold);
    }

    [Fact]
    public void The_hook_takes_everything_that_it_visibly_touches()
    {
        // Size of a pixel in the usual window, and the number of pixels by which outlines may overlap.
        const float Pixel = 0.5f, HardlySeen = 25;
        Art.Open(ContentFile.Folder, Console.Error.WriteLine);
        var view = new MineHookView(new MineFieldView());
        // The origin is the point of the picture that lies at the position given by ClawsOf and
        // around which the claws turn.
        var claws = ShapeOf("mine_run/hook", new Vector2(48, 75));
        // Only kinds without an obstacle and no chests are compared. Their points become sets of
        // whole pixels, since each is looked up many times per beat.
        var shapes = _table.Things.Values.Where(kind => kind is { Obstacle: null, Ore: not MinerObjectType.chest }).ToDictionary(kind => kind,
            kind => ShapeOf($"miner_object/miner_object_{(int)kind.Ore}_{kind.Size}").Select(Whole).ToHashSet());
        for (int seed = 0; seed < 100; seed++)
        {
            var chance = new Random(seed);
            var field = new MineField(_table, 1 + seed % MinerDataConstant.MAX_AREA, 5, seed, new MinePocket());
            // Throws after random pauses of up to three seconds. A refused throw leaves the pause
            // below zero and is tried again at the next beat.
            for (float wait = 1; field.TimeLeft > 1; wait -= Beat)
            {
                if (wait < 0 && field.Throw()) wait = 3 * chance.NextSingle();
                field.Advance(Beat);
                view.Update(field, Beat);
                // Only a hook that moves and is still empty must not overlap anything: if it did,
                // it would have passed through a thing without taking it.
                if (field.Hook == HookState.swings || field.Load != null) continue;
                // Turns and enlarges the claws as they are drawn; the angle is in degrees and runs
                // the other way round.
                var drawn = Matrix3x2.CreateScale(view.Zoom) * Matrix3x2.CreateRotation(-field.Angle * MathF.PI / 180);
                foreach (var thing in field.Things)
                {
                    // From the thing to the claws, converted from units of the ground to pixels of
                    // the pictures, as both shapes use them.
                    var way = (view.ClawsOf(field) - thing.Place) * MineFieldView.Cell;
                    if (way.Length() > 150 || !shapes.TryGetValue(thing.Kind, out var shape)) continue;
                    int touched = claws.Count(point => shape.Contains(Whole(way + Vector2.Transform(point, drawn))));
                    // A point of the claws covers the square of zoom times 0.5 in pixels of the
                    // window. At a zoom of 1, a hundred touching points make 25, the most that is
                    // allowed.
                    Assert.InRange(touched * MathF.Pow(view.Zoom * Pixel, 2), 0, HardlySeen);
                }
            }
        }

        // Rounds down on both sides of zero. A plain cast would put -0.5 and 0.5 into the same
        // pixel.
        static (int, int) Whole(Vector2 point) => ((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));
    }

    /// <summary>Opaque points of a picture, relative to the origin or else to its middle.</summary>
    static List<Vector2> ShapeOf(string picture, Vector2? origin = null)
    {
        var size = Art.Sprite(picture).Size;
        using var bitmap = Art.Bitmap(picture, (int)Math.Max(size.X, size.Y));
        // Points that are at most half opaque, such as soft edges and shadows, don't count as part
        // of the shape.
        return [.. from x in Enumerable.Range(0, (int)size.X) from y in Enumerable.Range(0, (int)size.Y)
            where bitmap.GetPixel(x, y).Alpha > 128 select new Vector2(x, y) - (origin ?? size / 2)];
    }

    [Fact]
    public void A_puddle_makes_the_hook_slow_and_a_second_one_adds_its_time()
    {
        var field = Dig(At("puddle", 4), At("puddle", 7), At("gold_m", 10));
        field.Throw();
        for (int i = 0; i < 45; i++) field.Advance(Beat);
        // A puddle lasts five seconds without a clock, so two make ten, less the part of the 0.75
        // seconds that has passed since.
        Assert.InRange(field.Slow, 9, 10);
        Assert.Equal(2.25f, field.SpeedOf(field.Load));
        Assert.Equal(2, _happened.Count(what => what == MineEventType.splashed));
    }

    [Fact]
    public void Supplies_do_what_they_say_and_are_kept_while_they_are_of_no_use()
    {
        // Two of each, and each is used successfully once. If a refused use took one away, the
        // count at the end would not be 1.
        foreach (var supply in Enum.GetValues<ItemConsumableType>()) _pocket.Add(supply, 2);
        var rat = At("rat", 3, right: 8);
        var field = Dig(At("gold_m", 9), At("stone_l", 12), rat);
        // Both need a load on the hook, and there is none yet.
        Assert.False(field.Use(ItemConsumableType.dynamite) || field.Use(ItemConsumableType.space_stone));

        // Turns the medium gold into a large one, which is why 150 are paid below. A second use in
        // the same level is refused.
        Assert.True(field.Use(ItemConsumableType.miracle_dust));
        Assert.False(field.Use(ItemConsumableType.miracle_dust));
        Catch();
        // Brings the load up at once, with its pay, and leaves the hook ready.
        Assert.True(field.Use(ItemConsumableType.space_stone));
        Assert.Equal((150, HookState.swings), (_pocket.Gold, field.Hook));

        field = Dig(At("stone_l", 12), rat);
        Catch();
        Assert.True(field.Use(ItemConsumableType.dynamite));
        // The stone is gone without pay, and the rat is the only thing left.
        Assert.Equal((150, rat), (_pocket.Gold, field.Things.Single()));

        var (place, left) = (rat.Place, field.TimeLeft);
        Assert.True(field.Use(ItemConsumableType.mystic_orb));
        // After 7.9 seconds neither the rat nor the watch has moved. The next step leads past the
        // end of the effect, and the one after it runs entirely in normal time.
        field.Advance(7.9f);
        Assert.Equal((place, left), (rat.Place, field.TimeLeft));
        field.Advance(0.2f);
        field.Advance(0.2f);
        Assert.True(rat.Place != place && field.TimeLeft < left);
        Assert.All(Enum.GetValues<ItemConsumableType>(), supply => Assert.Equal(1, _pocket[supply]));

        // Stops at the beat at which something hangs on the hook, before it is up and paid.
        void Catch()
        {
            field.Throw();
            for (int i = 0; i < 100 && field.Load == null; i++) field.Advance(Beat);
        }
    }

    [Fact]
    public void Miracle_dust_has_worked_when_its_event_redraws_the_ground()
    {
        _pocket.Add(ItemConsumableType.miracle_dust);
        var gold = At("gold_s", 9);
        var field = Dig(gold);
        MineKind? seen = null;
        // Looks at the kind inside the event. If the event came before the change, a view that
        // redraws on it would show the old gold.
        field.Happened += _ => seen = gold.Kind;
        field.Use(ItemConsumableType.miracle_dust);
        Assert.Equal(_table.Things["gold_m"], seen);
    }

    [Fact]
    public void Each_level_of_a_tool_helps()
    {
        MineThing stone = At("stone_l", 8), gold = At("gold_l", 8), diamond = At("diamond_s", 8), monster = At("monster", 12);
        var field = Dig(stone, gold, diamond, monster);
        Measure(ItemNonConsumableType.hook, () => field.SpeedOf(stone), 2, 2.4, 2.8, 3.2, 3.6);
        // The time is fixed when a field is created, so each level of the clock needs a new one.
        // Speeds and worths are asked from the same field.
        Measure(ItemNonConsumableType.clock, () => Dig().TimeLeft, 30, 33, 36, 39, 42);
        Measure(ItemNonConsumableType.clock, SecondsInPuddle, 5, 4, 3, 2, 1);
        Measure(ItemNonConsumableType.power_bottle, () => field.SpeedOf(stone), 2, 2.308, 2.727, 3.333, 4.286);
        Measure(ItemNonConsumableType.power_bottle, () => field.HoldsHook(monster) ? 0 : 1, 0, 0, 0, 1, 1);
        Measure(ItemNonConsumableType.grinder, () => field.WorthOf(stone), 14, 22, 31, 39, 48);
        Measure(ItemNonConsumableType.mold, () => field.WorthOf(gold), 150, 173, 195, 218, 240);
        Measure(ItemNonConsumableType.polisher, () => field.WorthOf(diamond), 160, 192, 224, 256, 288);
        // The merchant's offers grow by one with each medal but never beyond six.
        Measure(ItemNonConsumableType.medal, () => LayOut().Count, 3, 4, 5, 6, 6);
        Measure(ItemNonConsumableType.key, () => field.ChestKind, 0, 1, 1, 2, 2);
        // On a whole ground with a fixed seed, the first key adds a second chest and further keys
        // add none.
        Measure(ItemNonConsumableType.key, () => new MineField(_table, 3, 5, 1, _pocket).Things.Count(thing => thing.Kind == _table.Things["chest"]), 1, 2, 2, 2, 2);

        // The first number holds without the tool, each further one after adding one more level:
        // the hook gives 2, then 2.4 and at last 3.6. Tools of the previous measurement are
        // cleared first, so only one has an effect at a time.
        void Measure(ItemNonConsumableType tool, Func<double> measure, params double[] levels)
        {
            _pocket.Tools.Clear();
            foreach (double wanted in levels)
            {
                Assert.Equal(wanted, measure(), 0.001);
                _pocket.Add(tool);
            }
        }

        double SecondsInPuddle()
        {
            float seconds = 0;
            var wet = Dig(At("puddle", 4));
            // Adds up the seconds that the events of one throw report.
            wet.Happened += what => seconds += what.Seconds;
            ThrowAndWait(wet);
            return seconds;
        }
    }

    [Fact]
    public void The_merchant_offers_each_item_once_and_supplies_if_the_player_has_all_tools()
    {
        // Four is the highest level. A tool that has reached it is no longer offered, so only the
        // medal remains among the tools.
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>().Except([ItemNonConsumableType.medal])) _pocket.Add(tool, 4);
        Assert.Equal([ItemNonConsumableType.medal], LayOut().Values.Select(offer => offer.Item).OfType<ItemNonConsumableType>());
        _pocket.Add(ItemNonConsumableType.medal, 4);
        Assert.Equal(4, LayOut().Values.Select(offer => offer.Item).OfType<ItemConsumableType>().Distinct().Count());
    }

    [Fact]
    public void The_merchant_sells_a_polisher_only_where_there_are_diamonds()
    {
        var all = Enum.GetValues<ItemNonConsumableType>();
        for (int area = 1; area <= MinerDataConstant.MAX_AREA; area++)
        {
            // Two hundred offers are enough to see each tool at least once. The pocket stays
            // empty, so none is held back for being complete.
            var seen = Enumerable.Range(0, 200).SelectMany(seed => LayOut(area, seed).Values).Select(offer => offer.Item).OfType<ItemNonConsumableType>();
            // Sorted, because the offers come in random order while the expected list follows the
            // enum.
            Assert.Equal(area < 3 ? all.Except([ItemNonConsumableType.polisher]) : all, seen.Distinct().Order());
        }
    }

    /// <summary>
    /// Fills a new set of goods, keyed by slot, from the shared pocket. Nothing is sold, so
    /// repeated calls with the same values and tools give the same offers.
    /// </summary>
    Dictionary<int, PlayerMineMerchantItem> LayOut(int area = 1, int seed = 1)
    {
        var goods = new Dictionary<int, PlayerMineMerchantItem>();
        MineMerchant.LayOut(_table, area, _pocket, goods, new Random(seed));
        return goods;
    }
}
