/*
 * Keeps the chosen heroes in one list of ids and draws the bench, the marks on the heroes and the
 * bar of points from it. A tap on a hero runs OnSelectHero, which changes the list, hands it to
 * the dungeon service and redraws through ShowHeroSelectedIds. The button at the bottom sends the
 * total of points and the sweep flag to the service, and enters the forge's mode unless the
 * service refuses.
 */
namespace Dungeons;

/// <summary>
/// Lets the player choose the heroes on the forge's bench: better heroes make a better ring. Argument: whether the floors are won without battles.
/// </summary>
public sealed class ModalDungeonRingSelectHero : ModalFrame
{
    const int Seats = DungeonConstant.RING_DUNGEON_SEATS, Columns = 6;
    const float BenchHeight = 280, Zoom = 0.74f;

    static readonly Sprite s_somebody = Art.Sprite("icons/person");

    readonly PictureWindow _bench;
    readonly Image[] _free = new Image[Seats];
    readonly List<FigureImage> _sitting = [];
    readonly List<int> _heroIdSelected;
    readonly Dictionary<int, HeroChangeHeroItem> _heroSelectItems = [];
    readonly StepBar _points;
    readonly Label _buff = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("forge_bench_rule"), Align.Center);
    bool _isSweep;

    public ModalDungeonRingSelectHero() : base(GetLocalizedString("forge_bench"))
    {
        // If the service has no choice stored, the hero in use takes the first seat; a shorter
        // choice is not filled up. The ids go into a new list, which the taps then edit.
        _heroIdSelected = [.. Service.GetDungeonRingHeroSelectedIds().DefaultIfEmpty(Heroes.GetHeroUsing()).Take(Seats)];
        _bench = Body.Add(new PictureWindow(LoadSpriteService.LoadDungeonBackground(GameplayMode.ring_dungeon)).Sized(Width, BenchHeight));
        // Seats divide the width evenly and each picture stands in the middle of its share: with
        // four seats, at 0.125, 0.375, 0.625 and 0.875. ShowHeroSelectedIds places the figures by
        // the same formula, so change both together.
        for (int seat = 0; seat < Seats; seat++)
            _free[seat] = _bench.Inside.Add(new Image(s_somebody.White) { Tint = Palette.Ink.Fade(0.45f) }
                .Anchored((seat + 0.5f) / Seats, 0, 120, 120, 0, 82));
        var bonuses = Service.DungeonRingConfigData.Bonuses;
        _points = Body.Add(new StepBar([.. bonuses.Select(bonus => (bonus.point, Gift(bonus)))]).Sized(Width, 160));
        Body.Add(_buff.Sized(Width, 40));
        var heroes = Body.Add(HeroChangeHeroItem.InColumns(Columns).Sized(Width, 0));
        heroes.FitHeight = true;
        foreach (var hero in Heroes.GetAllHeroesDetails())
        {
            var item = heroes.Add(new HeroChangeHeroItem(hero, OnSelectHero) { Equipped = 0, ShadowsUnowned = true });
            if (Heroes.IsHeroOwned(hero.id)) item.Add(Pieces.Tag(out _, $"+{Service.GetRingDungeonHeroPoint(hero.id)}").At(84, 100, 56, 38));
            _heroSelectItems[hero.id] = item;
        }
        var enterBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("light_the_fire")) { Stake = Stake.Much }.Named("battle");
        enterBtn.OnClick += OnClickedEnterBtn;
        AddButtons((enterBtn, 1));
        ShowHeroSelectedIds();
    }

    static DungeonService Service => PlayerService.DungeonService;
    static HeroService Heroes => PlayerService.HeroService;

    /// <summary>
    /// Summed anew at each reading, so the bar and the total sent on entering can't differ.
    /// </summary>
    int TotalPoint => _heroIdSelected.Sum(Service.GetRingDungeonHeroPoint);

    public override Task Initialize(object?[] args)
    {
        // Only a first argument of true means a sweep. A null or empty array, or any other value,
        // means battles.
        _isSweep = args is [true, ..];
        return Task.CompletedTask;
    }

    /// <summary>Returns the cell of a bonus, which a tap explains.</summary>
    ItemCell Gift(DungeonRingPointBonusConfigCsv bonus)
    {
        // A bonus with rarity gets a star, any other a ring. The number is the sum of both values:
        // level 0 and rarity 1 give a star with "+1", level 5 and rarity 0 a ring with "+5".
        var icon = Art.Sprite(bonus.rarity > 0 ? "icons/star" : "icons/ring");
        var cell = new ItemCell().Show(icon, RarityEnum.common, $"+{bonus.level + bonus.rarity}");
        cell.OnClick += () => _buff.Text = GetLocalizedString(DungeonRingConfigData.BonusKey(bonus.point));
        return cell;
    }

    void ShowHeroSelectedIds()
    {
        // The figures must be destroyed before the list is cleared, as the list is what this class
        // finds them by.
        _sitting.ForEach(figure => figure.Object.Destroy());
        _sitting.Clear();
        // The count is read before the new figure joins the list, so it is the index of the seat
        // being filled. Figures sit in the order of choice, and those after a removed hero move
        // up.
        foreach (int heroId in _heroIdSelected)
            _sitting.Add(_bench.AddBefore(new FigureImage(GameplayConstant.Hero(heroId)) { Zoom = Zoom }
                .StandOnEdge((_sitting.Count + 0.5f) / Seats, 0, 26)));
        for (int seat = 0; seat < Seats; seat++) _free[seat].Visible = seat >= _sitting.Count;
        // An item gets its own hero's id if chosen, and 0 if not.
        foreach (var (heroId, item) in _heroSelectItems) item.SelectItem(_heroIdSelected.Contains(heroId) ? heroId : 0);
        _points.Reached = TotalPoint;
    }

    void OnSelectHero(int heroId)
    {
        if (!Heroes.IsHeroOwned(heroId))
        {
            UIService.ShowLogicCodePopup(LogicCode.HERO_NOT_OWNED);
            return;
        }
        // Remove both tests and acts: a hero who was sitting gets up, and the block is skipped.
        // Only a newcomer needs a free seat, so a full bench still lets heroes leave.
        if (!_heroIdSelected.Remove(heroId))
        {
            if (_heroIdSelected.Count >= Seats)
            {
                UIService.ShowToastNotification(GetLocalizedString("dungeon_ring_select_hero_full_slot"));
                return;
            }
            _heroIdSelected.Add(heroId);
        }
        // Reached only after a real change, because both refusals above return first.
        Service.OnDungeonRingSelectHeroes(_heroIdSelected);
        ShowHeroSelectedIds();
    }

    void OnClickedEnterBtn()
    {
        // The service must accept before the mode is entered. A sweep takes the same way in; the
        // forge's screen then wins each floor without a fight.
        if (UIService.Refuses(Service.OnEnterRingDungeon(TotalPoint, _isSweep))) return;
        ManagerModeBase.Enter(GameplayMode.ring_dungeon, this).Forget();
    }
}
