/*
 * Builds one long page of sample widgets, with the whole layout done in the KitPage constructor.
 * The static helpers each make one kind of widget and hand it back. The constructor sets the
 * results under headings, through Samples as pairs of widget and caption, or through Put as a
 * single widget. Widgets that need data get it from literals before they are placed. The tabs at
 * the end share one list, through which a click on one updates the others.
 */
namespace Workshop;

/// <summary>Shows widgets that many views use.</summary>
sealed class KitPage : Page
{
    public KitPage()
    {
        Heading("Buttons");
        Samples(140, (Push(ButtonLook.Primary, "Equip"), "Primary"), (Push(ButtonLook.Secondary, "Melt down"), "Secondary"), (Push(ButtonLook.Claim, "Claim"), "Claim"),
            (Push(ButtonLook.Danger, "Reset"), "Danger"), (Push(ButtonLook.Primary, "Locked", isOn: false), "Disabled"));
        // Price has already run SetData on all three, so SetMax acts on a button that holds an
        // empty price.
        var (dear, off, most) = (Price("18.4K", true), Price("2.31M", false), Price("", true));
        most.SetMax();
        Samples(130, (new AdsButtonUI("Double it").Sized(300, 96), "AdsButtonUI"), (dear, "SpentButtonHoldUI"), (off, "too dear"), (most, "maximum"));

        // Only expand is initialised. fold goes on the page as constructed, so the "folded" sample
        // relies on that being the state of a new ExpandButtonUI.
        var (expand, fold, wait, claim) = (new ExpandButtonUI().Sized(84, 84), new ExpandButtonUI().Sized(84, 84), new AdsButtonRemainUI().Sized(290, 96),
            new QuestButtonUI().Sized(180, 96));
        expand.Initialize(true, () => { });
        wait.SetData("Spin", canWatchAd: false, TimeSpan.FromMinutes(12), null);
        claim.SetData(isClaimable: false, null);
        Samples(140, (expand, "expanded"), (fold, "folded"), (wait, "AdsButtonRemainUI"), (claim, "QuestButtonUI"));

        var spent = new SpentButtonUI();
        spent.SetMoneyIcon(LoadSpriteService.LoadCurrencyIcon(MoneyType.gem));
        spent.SetData(300, canInteractable: true, isNotEnoughMoney: false);
        Samples(130, (spent, "SpentButtonUI"),
            (new OpenModalButtonUI(ButtonLook.Secondary, "Settings", ModalType.modal_setting).Sized(290, 96), "OpenModalButtonUI"));

        Heading("Surfaces");
        Samples(190, (Pieces.Panel().Sized(190, 150), "Panel"), (new Image("ui/modal").Sized(190, 150), "ModalFrame"), (Pieces.Row().Sized(190, 102), "Row"),
            (Toast(), "toast"), (Pieces.CloseButton(() => { }), "CloseButton"));
        Samples(146, (Pieces.Title(out _, "Title").Sized(480, 104), "Title"), (new Sign("Dusk Road", 68, 400), "Sign"));
        Samples(106, (new Pill(Art.Sprite("icons/gem")) { Text = "3,480" }.Sized(238, 60), "Pill"), (new Pill(Art.Sprite("icons/ember")) { Text = "615", More = () => { } }.Sized(238, 60), "with More"),
            (new Segments("x1", "x10").Sized(200, 68), "Segments"), (Pieces.Input("Your name").Sized(290, 68), "Input"));

        var (time, some) = (new TimeRemainUiGameTime(Styles.Value).Sized(160, 60), new ItemViewUI());
        time.SetData(TimeSpan.FromMinutes(3), warningRunOutTime: true);
        // ResourceItem takes its id as a number, so the currency is cast to int. The rewards
        // further down pass such ids as bare numbers.
        some.SetData(new ResourceItem(ResourceType.money, (int)MoneyType.gem, 12));
        Samples(110, (new MainCurrencyUI(), "MainCurrencyUI"), (some, "ItemViewUI"), (time, "TimeRemainUiGameTime"));

        Heading("Rows");
        // Put hands back the row it was given, which lets Action be chained on to attach the price
        // button.
        Put(Stat("icons/sword", "Attack", "Lv. 128", "4.86K", "+210")).Action(Price("18.4K", true));
        Put(Stat("icons/boot", "Attack speed", "Lv. 40", "1.85/s", "+0.04")).Action(Price("2.31M", false));

        // Closed returns a plain Widget, so Action cannot be chained here as on the rows above.
        Put(Closed(Stat("icons/star", "Summon", "", "", ""), new UIUnlockFeature(FeatureType.leader_board, haveText: true)));

        Heading("Progress and marks");
        var level = new ProcessLevelDetailUI();
        level.SetData(12, 3, 10, false);
        var count = new ProcessUI().Sized(300, 36);
        count.SetData(4, 10, false);
        Samples(86, (level.Sized(300, 40), "ProcessLevelDetailUI"), (count, "ProcessUI"), (Life(Palette.HeroLife, 0.8f), "Bar"), (Life(Palette.FoeLife, 0.45f), "Bar"));
        var lamps = new Lamps();
        lamps.Show(6, 4, hasBoss: true);
        Samples(116, (Marked(""), "Badge"), (Marked("3"), "Badge"), (Marked("99+"), "Badge"), (Pieces.Tag(out _, "42").Sized(60, 36), "Tag"), (new SwitchButtonUI(true), "on"),
            (new SwitchButtonUI(), "off"), (lamps.Sized(410, 72), "Lamps"));
        var resting = new SkillButton(Art.Sprite("icons/ember"));
        resting.SetCooldown(8, 13);
        var offer = new RemainingButtonUI(Art.Sprite("icons/gem"));
        offer.InitData(() => { }, TimeSpan.FromHours(3));
        // The "locked" sample differs by its picture alone; no state is set on that button.
        Samples(160, (new SkillButton(Art.Sprite("icons/slash")), "SkillButton"), (resting, "resting"), (new SkillButton(Art.Sprite("icons/lock")), "locked"),
            (Feature("icons/book", "Quests"), ""), (Feature("icons/gift", "Gifts"), ""), (offer, ""));

        Heading("Cells: a plate by rarity, one glyph on top");
        string[] glyphs = ["potion", "boot", "glove", "tunic", "sword", "staff", "lantern"];
        // The position in glyphs is cast to RarityEnum and also gives the caption: potion gets 0,
        // boot 1, and so on to lantern with 6. Reordering the array therefore changes the plates.
        // A position without a defined rarity would still compile, and its caption would be a bare
        // number.
        Samples(170, [.. glyphs.Select((glyph, rarity) => ((Widget)Cell(glyph, (RarityEnum)rarity), ((RarityEnum)rarity).ToString()))]);
        // The empty cell is built directly because Cell always calls Show. The marked cells pass a
        // callback that sets one thing on a cell already filled.
        Samples(170, (new ItemCell().Sized(132, 132), "empty"), (Cell("sword", RarityEnum.legendary, cell => cell.Count = "Lv.34"), "Count"),
            (Cell("sword", RarityEnum.legendary, cell => cell.IsSelected = true), "IsSelected"), (Cell("tunic", RarityEnum.epic, cell => cell.IsInUse = true), "IsInUse"),
            (Cell("ring", RarityEnum.rare, cell => cell.SetNoti(true)), "SetNoti"), (Cell("bow", RarityEnum.epic, cell => cell.IsLocked = true), "IsLocked"),
            (Well("icons/heart"), "IconWell"));

        var rewards = new ModuleShowItemRewards().Sized(928, 172);
        rewards.InitData([new(ResourceType.money, 0, 48200), new(ResourceType.money, 1, 1500), new(ResourceType.gear_weapon, 101, 1), new(ResourceType.pet, 104, 2), new(ResourceType.hero, 101, 1)]);
        Samples(210, (rewards, "ModuleShowItemRewards"));
        // Show and AddStat return the panel, so the finished chain can be the argument of Put.
        Put(new DetailPanel().Show(Art.Sprite("icons/sword"), RarityEnum.legendary, "Emberglass Blade", "Legendary sword · Lv. 34")
            .AddStat("Attack", "1.42K", "+310").AddStat("Critical damage", "+38%", "-4%"));

        Heading("Tab bar");
        // The bar is 6 * 172 = 1032 wide, which is 172 for each entry of tabs. The 6 is written by
        // hand and has to change along with the array.
        var bar = Put(new Stack { Horizontal = true, Across = 1 }.Sized(6 * 172, 176));
        (SheetType Sheet, string Icon, string Name)[] tabs = [(SheetType.sheet_hero, "hood", "Hero"), (SheetType.sheet_character, "bag", "Gear"), (SheetType.sheet_skill, "ember", "Skills"),
            (SheetType.sheet_pet, "egg", "Pets"), (SheetType.sheet_expedition, "signpost", "Journey"), (SheetType.sheet_shop, "stall", "Market")];
        // Each click handler captures this list itself, not a copy. The first tab's handler is
        // made while the list holds one entry, yet at the time of a click it reaches all six.
        var all = new List<MenuButtonUI>();
        foreach (var (sheet, icon, name) in tabs)
        {
            var tab = bar.Add(new MenuButtonUI(sheet, Art.Sprite($"icons/{icon}"), name).Sized(172, 152));
            all.Add(tab);
            // Comparing each tab with the chosen one also clears the old choice: choosing Pets
            // passes true to Pets and false to the other five.
            tab.SetOnClick(chosen => all.ForEach(each => each.SetStateButton(each == chosen)));
            // No click has happened yet, so the first choice is set here: Gear gets true, the rest
            // false.
            tab.SetStateButton(sheet == SheetType.sheet_character);
        }
    }

    static BaseButtonUI Push(ButtonLook look, string name, bool isOn = true)
    {
        var button = new BaseButtonUI(look, name).Sized(192, 96);
        button.SetInteractable(isOn);
        return button;
    }

    /// <summary>
    /// The price is ready-made text and canPay is the caller's word; nothing here compares the two
    /// with what the player owns.
    /// </summary>
    static SpentButtonHoldUI Price(string price, bool canPay)
    {
        var button = new SpentButtonHoldUI().Sized(222, 84);
        button.SetData(price, canPay);
        return button;
    }

    static Widget Toast()
    {
        var toast = new Image("ui/toast").Sized(260, 80);
        toast.Add(Pieces.Text(Styles.Name, "New gift!", Align.Center).Fill(40, 0, 40, 2));
        return toast;
    }

    static StatRow Stat(string icon, string name, string note, string value, string gain) => new(Art.Sprite(icon), name) { Note = note, Value = value, Gain = gain };

    /// <summary>
    /// The gate is added after the row's own content and becomes its child, so it moves with the
    /// row.
    /// </summary>
    static Widget Closed(Widget row, UIUnlockFeature gate)
    {
        row.Add(gate);
        return row;
    }

    /// <summary>
    /// The amount is a fraction, not a number of points: callers pass 0.8 and 0.45 for bars of
    /// equal size.
    /// </summary>
    static Bar Life(Color color, float amount) => new Bar(color) { Amount = amount }.Sized(170, 24);

    static Widget Well(string icon)
    {
        var row = Pieces.Row().Sized(132, 132);
        row.Add(Pieces.IconWell(Art.Sprite(icon)).Fill(10, 10, 10, 10));
        return row;
    }

    /// <summary>
    /// Add returns the badge, so the position is set on the badge and not on the place around it.
    /// The offset is half the size of that place (64 / 2 = 32, 44 / 2 = 22), so the two must be
    /// changed together.
    /// </summary>
    static Widget Marked(string text)
    {
        var place = new Widget().Sized(64, 44);
        place.Add(new Badge(text) { Pivot = new(0.5f) }).AnchoredPosition = new(-32, -22);
        return place;
    }

    static FeatureButton Feature(string icon, string name) => new(Art.Sprite(icon), name);

    /// <summary>
    /// The callback runs after Show, so Show cannot overwrite what it sets. Without a callback the
    /// cell is just the glyph on its plate.
    /// </summary>
    static ItemCell Cell(string glyph, RarityEnum rarity, Action<ItemCell>? more = null)
    {
        var cell = new ItemCell().Sized(132, 132).Show(Art.Sprite($"icons/{glyph}"), rarity);
        more?.Invoke(cell);
        return cell;
    }
}
