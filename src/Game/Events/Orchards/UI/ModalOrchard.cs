/*
 * Shows one orchard and turns taps into picked fruit. The constructor builds the fixed parts once,
 * and Show then renews whatever depends on the day's state: on opening, after a pick and on a new
 * day. A tapped fruit and the button both end in Pick, which exchanges the fruit at once and keeps
 * its rewards in _found until the falling fruit have landed or the player leaves. The subclasses
 * only supply the orchard of their service.
 */
using Gear;

namespace Orchards;

/// <summary>View of an orchard: the tree with today's fruit, and below it the additional gifts of the season.</summary>
public abstract class ModalOrchard : PlaceFrame
{
    const float ClothTop = 1392, Margin = 32, Wide = 1080 - 2 * Margin;

    readonly Orchard _orchard;
    readonly OrchardTree _tree;
    readonly HeroInGear _hero;
    readonly TimePill _time = new();
    readonly Label _news, _count;
    readonly CostButton _pick, _summon;
    /// <summary>Rewards of picked fruit, shown once no fruit is falling, since their window covers the tree.</summary>
    List<ResourceItem> _found = [];

    protected ModalOrchard(Orchard orchard) : base(GetLocalizedString($"{orchard.Kind.Type}"), orchard.Kind.Land, ClothTop)
    {
        _orchard = orchard;
        AddHelp(() => UIService.OpenModalAsync(ModalType.modal_orchard_instruction).Forget());
        Add(_time.Tied(0.5f, 1, 0, -132));

        Picture.Add(new Image("fx/shadow").At(170, 1318, 210, 44));
        _hero = Picture.Add(new HeroInGear(PlayerService.GearService.Weapons, zoom: 0.95f).At(275, 1340, 0, 0));
        if (PlayerService.PetService.GetPetEquipped().FirstOrDefault() is > 0 and var pet)
            Picture.Add(new FigureImage(GameplayConstant.Pet(pet)) { FacesLeft = true }.StandAt(830, 1262));
        _tree = Picture.Add(new OrchardTree(orchard.Kind).Fill());
        _tree.Tapped += Pick;

        _news = Cloth.Add(Pieces.Text(Styles.Heading with { Size = 38 }));
        _count = Cloth.Add(Pieces.Text(Styles.Body, align: Align.Right).At(Margin, 28, Wide, 56));
        // The news gets the width that the count leaves over. Wide is 1080 - 2 * 32 = 1016, so a
        // count 200 wide leaves 1016 - 200 - 32 = 784.
        _count.FullWidthChanged += width => _news.At(Margin, 28, Wide - width - Margin, 56);
        _pick = new CostButton(ButtonLook.Claim, GetLocalizedString("orchard_pick_any")) { Stake = Stake.None, Visible = false }.Named("pick");
        _pick.OnClick += PickAny;
        _summon = new CostButton(ButtonLook.Primary, GetLocalizedString("orchard_to_summons")).Named("to_summons");
        _summon.OnClick += () => PlayerService.DirectionService.GotoFeature(DirectionType.summon);
        // Both buttons lie in the same place, so Show must keep exactly one of them visible.
        foreach (var button in new[] { _pick, _summon }) Cloth.Add(button.At(24, 94, 1032, 140));

        Cloth.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("orchard_season")).At(Margin, 250, Wide, 44));
        string total = orchard.TotalSummon.ToString("N0", PlayerCulture);
        Cloth.Add(Pieces.Text(Styles.Body with { Weight = Weight.Bold }, total, Align.Right).At(Margin, 250, Wide, 44));
        Cloth.Add(new GiftBar(orchard.Gifts, "gift_for_x_summons").At(40, 306, 1000, 160));
    }

    /// <summary>
    /// The day's fruit and count change at midnight, so an open view has to be drawn again.
    /// </summary>
    protected override void OnCreated() => this.Sub(MessageId.new_day, Show);

    public override Task Initialize(object?[] args)
    {
        _time.Start(PlayerService.EventService.GetTimeLeft(_orchard.Kind.Type), () => UIService.CloseModal(this));
        Show();
        return Task.CompletedTask;
    }

    /// <summary>Shows the rewards of fruit that are still falling when the player leaves.</summary>
    public override void DidPopExit(object?[] args) => ShowFound();

    /// <summary>
    /// Reached both after the last fall and on leaving the view. Starting a new list here keeps
    /// rewards from being shown a second time.
    /// </summary>
    void ShowFound()
    {
        UIService.ShowRewards(ResourceService.CombineResources(_found));
        _found = [];
    }

    void Show()
    {
        _orchard.FirstShowEvent();
        var stage = _orchard.CanGetFruit();
        _tree.Show(_orchard);
        _news.Text = _orchard.Describe();
        // Once all fruit are picked the count has no use, so it gives way to a word about
        // tomorrow, or to nothing if the orchard is not open then. Otherwise it shows today's
        // summons against the number required, in a colour that tells whether a fruit can be
        // picked.
        _count.Text = stage == PickFruitStage.PickAll ? (_orchard.IsOpenTomorrow ? GetLocalizedString("orchard_tomorrow") : "")
            : GetLocalizedString("event_new_year_summon_x", Count(stage == PickFruitStage.CanPick ? "#7BE05A" : "#FF8A8A"));
        bool canPick = stage == PickFruitStage.CanPick;
        _pick.Interactable = canPick;
        (_pick.Visible, _summon.Visible) = (canPick, !canPick);
        string picked = GetLocalizedString("orchard_picked_x_y", _orchard.CurrentNumberGetFruit, _orchard.MaxNumberFruit);
        // Both buttons show how many fruit are picked out of the most possible. The way to the
        // summons always counts as affordable, the pick only while a fruit is ripe.
        foreach (var button in new[] { _pick, _summon }) button.SetPrice(_orchard.Kind.PictureOf(3), picked, canPick || button == _summon);

        string Count(string color) => string.Create(PlayerCulture,
            $"<color={color}>{_orchard.NumberSummonInDay:N0}</color>/{_orchard.NumberSummonRequired}");
    }

    void PickAny()
    {
        // Draws only from places that still bear fruit, and does nothing when none is left.
        if (_orchard.SlotsLeft.ToArray() is { Length: > 0 } slots) Pick(Chance.Pick(slots));
    }

    void Pick(int slot)
    {
        // Too few summons get a message naming the tapped fruit. Other obstacles are left to the
        // exchange, whose failure ends the pick below before any reward is noted.
        if (_orchard.CanGetFruit() == PickFruitStage.NotEnoughSummon)
        {
            UIService.ShowToastNotification(GetLocalizedString("orchard_not_ripe", GetLocalizedString(Orchard.NameKey(slot))));
            return;
        }
        if (UIService.Refuses(_orchard.ExchangeSummonToFruit(slot, out var rewards))) return;
        _found.AddRange(rewards);
        _hero.Puppet.Cheer();
        // The fall must start before Show, because a falling fruit ignores Show; the other way
        // round, its picture would vanish at once. If fruit 5 is picked while fruit 2 still falls,
        // the landing of 2 opens nothing, and the landing of 5 shows the rewards of both.
        _tree.Fall(_orchard, slot, ShowFound);
        Show();
    }
}

public sealed class ModalEventSummon() : ModalOrchard(PlayerService.EventSummonService.Orchard);

public sealed class ModalEventNewYear() : ModalOrchard(PlayerService.EventNewYearService.Orchard);

public sealed class ModalEventLunarNewYear() : ModalOrchard(PlayerService.EventLunarNewYearService.Orchard);
