namespace Player;

/// <summary>A hero in a grid of heroes: portrait and level.</summary>
public sealed class HeroChangeHeroItem : Widget
{
    const float Side = 134, Height = 180;

    readonly int _heroId;
    readonly ItemCell _cell;
    readonly Label _levelTxt;

    /// <param name="onClickAction">Called with the hero's id.</param>
    public HeroChangeHeroItem(HeroDetailConfigCsv detail, Action<int> onClickAction)
    {
        _heroId = detail.id;
        this.Sized(Side, Height).Named($"hero_{_heroId}");
        _cell = Add(new ItemCell().Show(LoadSpriteService.LoadHeroIcon(_heroId)).At(0, 0, Side, Side));
        _cell.Grade = LoadSpriteService.LoadHeroRarityIcon(detail.heroRarity);
        _cell.OnClick += () => onClickAction(_heroId);
        _levelTxt = Add(Pieces.Text(Styles.Count with { Size = 28 }, align: Align.Center).At(-8, Side + 6, Side + 16, 36));
    }

    /// <summary>
    /// Id of the hero with the check mark; 0 for none. If null, the hero in use has the mark, and heroes that are not owned are silhouettes.
    /// </summary>
    public int? Equipped
    {
        private get;
        set
        {
            field = value;
            Reload();
        }
    }

    /// <summary>Whether heroes that are not owned are silhouettes even if <see cref="Equipped"/> is set.</summary>
    public bool ShadowsUnowned { private get; init; }

    protected override void OnCreated()
    {
        this.Sub(MessageId.hero_change, Reload);
        this.Sub(MessageId.on_earn_hero, Reload);
        this.Sub<int>(MessageId.hero_enhance_level_success, id =>
        {
            if (id == _heroId) Reload();
        });
        Reload();
    }

    public static Grid InColumns(int columns) => new() { Columns = columns, Cell = new(Side, Height), Gap = new(15, 8) };

    public void SelectItem(int heroId) => _cell.IsSelected = heroId == _heroId;

    void Reload()
    {
        var heroes = PlayerService.HeroService;
        bool isOwned = heroes.IsHeroOwned(_heroId);
        _cell.IsLocked = !isOwned && (Equipped == null || ShadowsUnowned);
        _cell.IsInUse = _heroId == (Equipped ?? heroes.GetHeroUsing());
        _levelTxt.Text = isOwned ? GetLocalizedString("lv_x", heroes.GetHeroLevel(_heroId)) : "";
    }
}
