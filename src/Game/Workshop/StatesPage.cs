/*
 * Builds the whole page in the constructor: headings and sample widgets are added from top to
 * bottom with made-up values, so a new sample goes under the heading it belongs to. The helpers
 * below it each make one widget in the state they are asked for, and some take a callback for
 * flags that few samples need. After construction, the page reacts to a claimed task: its handler
 * lets the reward fly to the sums in the first row and redraws the task as done.
 */
using SleepMode;

namespace Workshop;

/// <summary>Shows the widgets for progress, prices, offers and places, in their various states.</summary>
sealed class StatesPage : Page
{
    /// <summary>
    /// The static helpers need these sprites too, so they are looked up once for the class. The
    /// constructor's own speed and paw serve the first row alone and stay local.
    /// </summary>
    static readonly Sprite s_gem = Art.Sprite("icons/gem"), s_sword = Art.Sprite("icons/sword"), s_heart = Art.Sprite("icons/heart");

    /// <summary>
    /// A field, because the handler in Errand needs it as a target long after the constructor has
    /// ended.
    /// </summary>
    readonly SumRow _sums = new();

    public StatesPage()
    {
        Heading("Sums, values, levels");
        var (speed, paw) = (Art.Sprite("icons/speed"), Art.Sprite("icons/paw"));
        Put(_sums).Show((s_sword, "8.42K", "attack"), (speed, "1.6", "a second"), (paw, "+184%", "for having them"));
        var values = Put(ValueTile.InTwoColumns().Sized(Width, ValueTile.Height));
        values.AddAll(new ValueTile(s_sword, "Attack", "486K"), new ValueTile(s_heart, "Health", "5.23M"));
        var level = new ProcessLevelDetailUI();
        level.SetData(5, 42, 100, false);
        Put(level.Sized(Width, 46));

        Heading("Buttons that cost something: what, then how much");
        // Kept in a variable because Costs has no parameter for the extra text, which is set on
        // the finished button.
        var generous = Costs(ButtonLook.Primary, "35 at once", "900");
        generous.ExtraText = "+2 free";
        Samples(190, (generous, "the best offer"), (Costs(ButtonLook.Secondary, "11", "300"), "the other"),
            (Costs(ButtonLook.Primary, "35 at once", "900", false), "too dear, still tappable"));

        Heading("Cells");
        Samples(200, (Hero("S", "Lv.62"), "Grade, Count"), (Hero("A", "", cell => cell.IsLocked = true), "IsLocked"),
            (Hero("", "", cell => cell.IsTaken = true), "IsTaken"), (Hero("", "50", cell => cell.IsSelected = true), "due now"));

        Heading("Lamps and time");
        // The durations are chosen for their size: 148 hours are 6 days and 4 hours, while 552
        // minutes are 9 hours and 12 minutes, less than a day.
        Samples(116, (Burning(7, 3), "Lamps"), (Burning(4, 4), "all lit"), (new TimePill().Start(TimeSpan.FromHours(148)), "TimePill"),
            (new TimePill().Start(TimeSpan.FromMinutes(552)), "the last day"));
        Samples(230, (Candle(1), "SleepModeBattery"), (Candle(0.64f), "two thirds"), (Candle(0.12f), "nearly empty"));

        Heading("Places and what is said there");
        Samples(110, (new Sign("Zodiac", 68, 300), "Sign"), (new Sign("Tower"), "on a house"),
            (new Sign("Floor 7", 96, above: "Quiet Landing"), "two lines"), (Pieces.HelpButton(() => { }), "HelpButton"));
        var quest = new QuestLine().Show("Snuffs warmed up: <color=#FFC64D>4/6</color>", false, s_gem, "150");
        Samples(100, (new Bubble("The lit lands are full."), ""), (quest, ""));
        Samples(80, (new QuestLine { Number = "12" }.Show("Reach lamp Dusk 3-6", true, s_gem, "150"), ""));

        Heading("Ways in: PictureRow");
        var open = Put(new PictureRow("event_angry_giant", "The Angry Giant", "Silver pillow, place 4"));
        open.AddInhabitant("Enemy4405", 0.62f);
        // Start applies to the pill that AddBelow hands back, not to the row. 54 hours are 2 days
        // and 6 hours.
        open.AddBelow(new TimePill()).Start(TimeSpan.FromHours(54));
        open.SetNoti(true);
        Put(new PictureRow("event_login", "Nothing to do here now", "Level 9") { IsDark = true }).AddInhabitant("Enemy4408", 0.62f);
        Put(new PictureRow("event_letter", "Not open yet") { IsDark = true, Lock = "Opens after Nightfall 9-10" });

        Heading("Offers: Stall");
        Put(new Stall("stall-hero", "Longest Night", Price(), "x8").AddGoods(Gift(), Gift(), Gift())).AddAttraction("Pet107", 1.4f, up: 90);
        Put(new Stall("stall-christmas", "Apprentice Box", Price()) { IsSoldOut = true }.AddGoods(Gift()));

        Heading("Rows");
        // Goes through the enum, so a new TaskState gets a row without a change here. The variant
        // for an advertisement is no state of its own and follows separately.
        foreach (var state in Enum.GetValues<TaskState>()) Put(Errand(state));
        Put(Errand(TaskState.Ready, isForAd: true));
        Put(Place(1, "Juniper Holt"));
        Put(Place(4, "Wick", isPlayer: true));
        Put(Place(37, "Old Gus"));
        Put(new Stepper().Show("Level 14", "Open up to 15"));
        Put(new Stepper(72).Show("Week 1 of 3", hasLess: false));

        Heading("Evenings and gifts");
        Samples(520, (Lamp("Day 1", Evening.Done), "done"), (Lamp("Day 2", Evening.Today), "today"),
            (Lamp("Day 3", Evening.ToCome), "to come"), (Lamp("Day 4", Evening.Done, "pumpkin"), "another event"));
        // Four steps with 80 money each. The callbacks below return fixed values, 10 and the steps
        // 3 and 7: these two lie below 10, while 14 and 21 are still ahead.
        var gifts = new[] { 3, 7, 14, 21 }.ToDictionary(step => step, _ => new List<ResourceItem> { new(ResourceType.money, 1, 80) });
        Put(new GiftBar(new GiftSteps(gifts, () => 10, () => [3, 7], EarnSource.cheat, () => { }), "gift_for_x_tasks"));

        Heading("Globes of the growth boards");
        Samples(240, (Learning(GlobeState.Lit, "MAX"), "full"), (Learning(GlobeState.Open, "0/10"), "can be learnt"),
            (Learning(GlobeState.Dark, ""), "not yet"), (Learning(GlobeState.Lit, "4/10", globe => globe.IsChosen = true), "chosen"),
            (Learning(GlobeState.Lit, "4/10", globe => globe.IsInTheMaking = true), "in the making"));

        Heading("Nothing there");
        Put(new EmptyNote(Art.Sprite("icons/letter"), "No letters today. Tally waves from afar."));
    }

    /// <summary>
    /// An empty grade leaves Grade null, so no sprite with an empty name is looked up. The callback
    /// runs last, on a cell that is already filled, and sets the one flag that the sample is about.
    /// </summary>
    static ItemCell Hero(string grade, string count, Action<ItemCell>? more = null)
    {
        var cell = new ItemCell { Grade = grade == "" ? null : Art.Sprite($"icon_rarity/{grade}") }.Sized(150, 150);
        cell.Show(Art.Sprite("icon_hero/107"), RarityEnum.epic, count);
        more?.Invoke(cell);
        return cell;
    }

    static CostButton Costs(ButtonLook look, string name, string price, bool canPay = true) =>
        new CostButton(look, name).SetPrice(s_gem, price, canPay).Sized(320, 134);

    static SleepModeBattery Candle(float level)
    {
        var candle = new SleepModeBattery();
        candle.SetData(level);
        return candle;
    }

    static Lamps Burning(int count, int lit)
    {
        // The width grows by 42 for each lamp: 7 lamps get 294 and 4 lamps get 168. Whoever
        // changes the gap or the zoom should check this number as well.
        var lamps = new Lamps(gap: 6, zoom: 0.75f).Sized(count * 42, 54);
        lamps.Show(count, lit);
        return lamps;
    }

    /// <summary>
    /// Not static, because the claim handler uses the page's sums. isForAd has no effect on a task
    /// that is still on the way, as that branch does not pass it on.
    /// </summary>
    TaskRow Errand(TaskState state, bool isForAd = false)
    {
        // The share and the text are passed separately and must agree: 180 of 300 is 0.6. All
        // other states count as finished, with 1 and 300/300.
        var row = state == TaskState.OnTheWay
            ? new TaskRow().Show(s_sword, "Beat 300 foes", 0.6f, "180/300", state)
            : new TaskRow().Show(s_sword, "Beat 300 foes", 1, "300/300", state, isForAd);
        row.Reward.InitData(new ResourceItem(ResourceType.money, 1, 30));
        // Claiming changes this same row instead of replacing it. The reward starts its flight
        // first, then Show is called again with the state Done, whatever state the row was made
        // with.
        row.Claimed += () =>
        {
            row.Reward.FlyTo(_sums);
            row.Show(s_sword, "Beat 300 foes", 1, "300/300", TaskState.Done);
        };
        return row;
    }

    static RankRow Place(int place, string name, bool isPlayer = false)
    {
        var row = new RankRow().Show(place, name, isPlayer);
        row.Extras.Add(new Image("angry_giant_rank/silver").Sized(100, 80));
        return row;
    }

    static EveningLamp Lamp(string day, Evening evening, string kind = "lamp")
    {
        var lamp = new EveningLamp(kind);
        lamp.Gift.InitData(new ResourceItem(ResourceType.money, 1, 10));
        return lamp.Show(day, evening);
    }

    /// <summary>
    /// Makes a new button on each call, so each stall has its own. The price is plain text, and no
    /// handler is attached here.
    /// </summary>
    static BaseButtonUI Price() => new(ButtonLook.Primary, "€ 9.99");

    static ItemCell Gift()
    {
        var gift = new ModuleUiItemReward();
        gift.InitData(new ResourceItem(ResourceType.money, 1, 80));
        return gift;
    }

    /// <summary>
    /// Being chosen or in the making is not a GlobeState but a flag beside it, so the callback sets
    /// it after Show has applied state and level.
    /// </summary>
    static Globe Learning(GlobeState state, string level, Action<Globe>? more = null)
    {
        var globe = new Globe(s_sword).Show(state, level);
        more?.Invoke(globe);
        return globe;
    }
}
