/*
 * Shows one hero, with a column of effect buttons and a panel that describes the tapped one.
 * InitData switches to a hero and ReloadData refreshes the same hero; both end in the same update,
 * which compares the new level with the last one shown to decide whether to celebrate. InitData
 * therefore has to come first for each hero.
 */
namespace Player;

/// <summary>The selected hero, with level, experience and effects.</summary>
public sealed class HeroDetailUI : Widget
{
    const float ItemsLeft = 932, ItemsTop = 227, ItemsPitch = 104;

    readonly HeroOnStage _hero = new(1.96f);
    readonly EffectImage _growing = new();
    readonly HeroSign _sign = new();
    readonly ProcessLevelDetailUI _processLevelDetail = new();
    readonly HeroOwnedEffectInfo _heroOwnedEffectInfo = new();
    readonly List<HeroChangeOwnedEffectItem> _ownedEffectItems = [];
    readonly HeroChangeAscensionEffectItem _ascensionEffectItem = new();
    readonly HeroConfigData _heroConfigData = PlayerService.HeroService.HeroConfigData;
    /// <summary>
    /// The level last shown. ReloadData and LoadOwnedEffects need the old value, so it is updated
    /// at the very end.
    /// </summary>
    int _level;

    public HeroDetailUI()
    {
        this.Fill();
        Add(_hero.At(200, 400, 620, 500));
        Add(_sign.At(28, 210, 700, 88));
        Add(_processLevelDetail.At(214, 948, 560, 44));
        Add(_growing.At(248, 970, 0, 0));
        // Enough buttons for the hero with the most effects, so the same ones serve every hero.
        int gifts = _heroConfigData.heroDetailConfigMap.Values.Max(detail => detail.ownedEffects.Length);
        while (_ownedEffectItems.Count < gifts) _ownedEffectItems.Add(AddItem(new HeroChangeOwnedEffectItem()));
        AddItem(_ascensionEffectItem);
        Add(_heroOwnedEffectInfo);
    }

    /// <summary>The hero's skill, which the page shows outside this widget.</summary>
    public HeroSkillItemUI SkillDetail { get; } = new();

    T AddItem<T>(T item) where T : HeroChangeEffectItem
    {
        // The count is read before the new button joins the list, so the first sits at 227, the
        // second at 331, and the ascension button directly below the last.
        Add(item.At(ItemsLeft, ItemsTop + _ownedEffectItems.Count * ItemsPitch, 124, 82));
        item.OnClick += () => _heroOwnedEffectInfo.OnClick(item);
        return item;
    }

    public void InitData(PlayerHero hero)
    {
        _hero.Show(hero.HeroType, PlayerService.HeroService.IsHeroOwned(hero.HeroType));
        _sign.Show(hero.HeroType, GetLocalizedString($"hero_title_{hero.HeroType}"));
        // Set before the update, so that switching to a hero of a higher level is not celebrated
        // as a gain.
        _level = hero.Level;
        ReloadData(hero);
    }

    /// <summary>Updates the view after a change of level or experience.</summary>
    public void ReloadData(PlayerHero hero)
    {
        var (heroId, level) = (hero.HeroType, hero.Level);
        int need = _heroConfigData.GetHeroExpRequireOfLevel(level + 1);
        bool isAtThreshold = _heroConfigData.GetHeroAscensionConfig(level).IsFound && hero.HeroExpOwned >= need;
        // The last argument is true at the highest level and also while the hero waits for an
        // ascension.
        _processLevelDetail.SetData(level, hero.HeroExpOwned, need, level >= HeroConstant.HERO_LEVEL_MAX || isAtThreshold);
        LoadOwnedEffects(heroId, level);
        if (_heroConfigData.TryGetHeroSkillConfig(heroId, out var skill)) SkillDetail.InitData(heroId, level >= skill.levelUnlock, skill);
        var (isFound, ascension) = _heroConfigData.GetActiveAscension(level);
        _ascensionEffectItem.Show(ascension, isFound);
        _heroOwnedEffectInfo.TurnOffBoard();
        if (level > _level)
        {
            _hero.Cheer();
            _growing.Effect.Start("enhance");
            _processLevelDetail.Punch(0.06f);
        }
        _level = level;
    }

    void LoadOwnedEffects(int heroId, int level)
    {
        var rows = _heroConfigData.heroDetailConfigMap[heroId].GetOwnedEffectSortedByLevel();
        // Stays true until the first locked row, which relies on rows sorted by level. With rows
        // for 10, 20 and 30 and a hero of level 15, the first is on, the second is next and the
        // third is off.
        bool isNext = true;
        foreach (var (item, row) in _ownedEffectItems.Zip(rows))
        {
            bool isUnlocked = level >= row.ownedEffectLevel;
            item.Show(row, isUnlocked, isNext && !isUnlocked);
            isNext &= isUnlocked;
            // Only rows passed since the last update are celebrated: going from 9 to 10 celebrates
            // the row for 10, a later update at 10 does not.
            if (isUnlocked && _level < row.ownedEffectLevel) item.Celebrate();
        }
    }
}
