/*
 * Builds a page with the hero's sign and equipment above and a grid of stat tiles on the cloth
 * below. The constructor places the fixed pieces, and WillEnter fills the sign and the tiles
 * without animation. After that, messages keep the page current: hero messages redraw the sign,
 * while stat changes pass through ShowNews, which waits until no modal is active and then lets
 * ShowStats compare the new values with those in _shown.
 */
using Gear;
using Ring;

namespace Player;

/// <summary>The hero in use with all equipment, and the hero's stats below.</summary>
public sealed class SheetHeroInforUI : RoomFrame
{
    const float ClothMargin = 32;

    readonly HeroSign _sign;
    readonly Grid _statParent;
    readonly Dictionary<StatType, ValueTile> _statElements = [];
    Stats _shown = new();
    /// <summary>
    /// True while one ShowNews call waits, so that a burst of stat messages ends in a single
    /// refresh with the latest values.
    /// </summary>
    bool _hasNews;

    public SheetHeroInforUI() : base("bg11", clothTop: 930)
    {
        Picture.Add(new Image("fx/shadow").At(228, 800, 360, 78));
        Picture.Add(new HeroInGear(PlayerService.GearService.Weapons, 1.86f).At(80, 300, 640, 536));
        _sign = Picture.Add(new HeroSign().At(28, 212, 700, 88));

        var gear = PlayerService.GearService;
        Picture.Add(new GearPlaceUI(GearType.weapon, gear.Weapons, ModalType.modal_gear_weapon).At(860, 300, 184, 184));
        Picture.Add(new GearPlaceUI(GearType.armor, gear.Armors, ModalType.modal_gear_armor).At(860, 516, 184, 184));
        Picture.Add(new RingPlaceUI().At(860, 732, 184, 184));
        _statParent = Cloth.Add(ValueTile.InTwoColumns().Fill(0, ClothMargin));
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.hero_change, ShowHero);
        this.Sub(MessageId.hero_enhance_level_success, ShowHero);
        this.Sub(MessageId.player_stat_change, () => ShowNews().Forget());
    }

    protected override void OnResized() => SpreadRows();

    void SpreadRows() => _statParent.SpreadRows(Cloth.Size.Y - 2 * ClothMargin, least: 12, most: 44);

    public override Task WillEnter(object?[] args)
    {
        ShowHero();
        ShowStats(areNews: false);
        return Task.CompletedTask;
    }

    void ShowHero()
    {
        var heroes = PlayerService.HeroService;
        int id = heroes.GetHeroUsing();
        _sign.Show(id, GetLocalizedString("level_x", heroes.GetHeroLevel(id)));
    }

    /// <summary>Stats that grow while a modal covers them are animated once it has closed.</summary>
    async Task ShowNews()
    {
        // A change that arrives while the page is disabled is dropped here; WillEnter reads the
        // stats anew.
        if (_hasNews || !IsEnabled) return;
        _hasNews = true;
        await Wait.Until(() => UIService.GetModalCountActive() == 0, Lifetime);
        _hasNews = false;
        ShowStats(areNews: true);
    }

    void ShowStats(bool areNews)
    {
        var stats = PlayerService.PlayerStatsService;
        foreach (var (stat, value) in stats.GetPlayerStats().allStats)
        {
            // A tile is made when its stat first appears and is reused afterwards.
            if (!_statElements.TryGetValue(stat, out var tile))
            {
                tile = _statParent.Add(new ValueTile(LoadSpriteService.LoadStatIcon(stat), GetLocalizedString($"{stat}")));
                _statElements[stat] = tile;
            }
            // Only a rise is animated; an equal or lower value just replaces the text.
            if (areNews && value > _shown.GetStat(stat)) tile.Grow(stats.GetValueText(stat));
            else tile.Value = stats.GetValueText(stat);
        }
        SpreadRows();
        // Must come after the loop, which still compares with the previous values.
        _shown = new Stats(stats.GetPlayerStats());
    }
}
