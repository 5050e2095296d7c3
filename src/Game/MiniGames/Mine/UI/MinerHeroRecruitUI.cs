/*
 * Shows the heroes who can be recruited through the mine and moves the selected one along the
 * gallery. The private Select is the centre: card clicks, InitData, the timer and both buttons end
 * there, and it redraws cards, buttons, text and gallery from MinerService. The gallery is handed
 * in because it lies elsewhere on the page. The constructor selects nothing, so InitData or Select
 * has to be called before the panel shows a hero.
 */
namespace Miner;

/// <summary>The heroes who can come up through the mine. For crystals, the player lights the next lamp for the selected hero.</summary>
public sealed class MinerHeroRecruitUI : Widget
{
    const float Width = 1032, CardWidth = 505, CardHeight = 231, Gap = 22, ButtonTop = 339, ButtonHeight = 146;

    readonly MinerGallery _gallery;
    readonly ScrollView _row;
    readonly List<MinerHeroCard> _cards = [];
    readonly Label _descriptionTxt;
    readonly CostButton _recruitBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("mine_next_lamp")).Named("recruit");
    readonly BaseButtonUI _claimBtn = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("mine_welcome")).Named("welcome");
    readonly TimePill _recruitingTime = new(isPressing: false);
    /// <summary>
    /// Set before the constructor's body runs, so InitData has a hero to show even if the player
    /// has chosen none.
    /// </summary>
    MinerHeroRecruitCsv _selecting = Mine.GetRecruitInFront();

    public MinerHeroRecruitUI(MinerGallery gallery)
    {
        _gallery = gallery;
        // Two cards are visible at a time. Under the pointer, a card grows over the edge.
        _row = Add(new ScrollView { Horizontal = true, CanScroll = Mine.Recruits.Count > 2, ClipPadding = new(12, 12, 12, 12) }.At(0, 0, Width, CardHeight));
        var cards = _row.SetContent(new Stack { Horizontal = true, Gap = Gap });
        foreach (var row in Mine.Recruits)
        {
            var card = cards.Add(new MinerHeroCard(row).Sized(CardWidth, CardHeight));
            card.OnClick += () => Select(row);
            _cards.Add(card);
        }
        _descriptionTxt = Add(Pieces.Text(Styles.Small with { Size = 29 }, align: Align.Center).At(0, 264, Width, 48));
        Add(_recruitBtn.At(0, ButtonTop, Width, ButtonHeight)).OnClick += OnClickRecruit;
        Add(_claimBtn.At(0, ButtonTop, Width, ButtonHeight)).OnClick += OnClickClaim;
        Add(_recruitingTime.At(Width / 2 - 150, ButtonTop + 12, 300, 72));
    }

    static MinerService Mine => PlayerService.MinerService;

    public void InitData() => Select(_selecting);

    /// <summary>
    /// A hero who isn't among the recruits leaves the selection as it is, but the panel is still
    /// redrawn.
    /// </summary>
    public void Select(int heroId) => Select(Mine.Recruits.FirstOrDefault(row => row.Hero == heroId) ?? _selecting);

    void Select(MinerHeroRecruitCsv row)
    {
        _selecting = row;
        // Comes before the cards and the state are read, so that they show whatever this call
        // changes.
        Mine.CheckRecruiting();
        foreach (var card in _cards) card.Show(isSelected: card.Row == row);
        // The row has to be one of Mine.Recruits, from which the cards were made; for another row
        // Find gives null.
        _row.ScrollToCenter(_cards.Find(card => card.Row == row)!);
        var hero = Mine.GetPlayerHeroRecruit(row.Hero);
        var state = Mine.GetStateOf(row);
        bool isWalking = state == MinerHeroRecruitState.recruiting;
        // The two buttons and the time share one place. Each is tied to a different state, so at
        // most one is visible, and none once the state is something else.
        _recruitBtn.Visible = state == MinerHeroRecruitState.available_to_recruit;
        // The service lets one hero walk at a time, so the price is offered only while nobody is
        // on the way.
        _recruitBtn.Show(MinerService.PriceOf(row), isOffered: Mine.GetRecruitOnTheWay() == null);
        _claimBtn.Visible = state == MinerHeroRecruitState.done_not_claim;
        _recruitingTime.Visible = isWalking;
        // InitData as the callback selects the same hero again, which reads the new state and
        // replaces the time with the fitting button.
        if (isWalking) _recruitingTime.Start(hero.TimeLeft, InitData);
        // Outside the available state the text is named after the state itself, so a new state
        // needs its own mine_hero_ text. An available hero gets either the notice that another is
        // on the way or the duration in hours: 7200 seconds give 2.
        _descriptionTxt.Text = state != MinerHeroRecruitState.available_to_recruit
            ? GetLocalizedString($"mine_hero_{state}", GetLocalizedString($"hero_name_{row.Hero}"))
            : Mine.GetRecruitOnTheWay() != null ? GetLocalizedString($"logic_code_{LogicCode.MINER_HAVE_HERO_RECRUITING}")
            : GetLocalizedString("miner_recruit_require_x", row.Seconds / 3600);
        int lamps = Mine.RecruitRequire(row);
        // The comparison relies on the order of the enum: from done_not_claim on, all lamps count
        // as lit and the hero cheers. Before that, with 3 of 12 lamps lit, the gallery puts a
        // walking hero at 1070 - 3.5 * 62 = 853 and a standing one at 915.
        _gallery.Show(row.Hero, lamps, state < MinerHeroRecruitState.done_not_claim ? hero.HeroRecruitNumber : lamps, isWalking);
    }

    void OnClickRecruit()
    {
        // Refuses is true when the service has turned the request down; then neither sound nor
        // redraw follows.
        if (UIService.Refuses(Mine.OnRecruitHero(_selecting.Hero))) return;
        AudioUtil.PlaySfx("lamp_lit");
        Select(_selecting);
    }

    void OnClickClaim()
    {
        if (UIService.Refuses(Mine.OnClaimRecruitHero(_selecting.Hero))) return;
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        UIService.ShowRewards([new ResourceItem(ResourceType.hero, _selecting.Hero, 1)], checkCondition: false);
        // The claim has changed the hero's state, so selecting again hides the welcome button and
        // updates the card.
        Select(_selecting);
    }
}

/// <summary>A hero in the mine, with the number of lit lamps.</summary>
public sealed class MinerHeroCard : BaseButtonUI
{
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_selected = Art.Sprite("ui/row-gold");

    readonly ItemCell _cell;
    readonly ProcessUI _lamps;

    public MinerHeroCard(MinerHeroRecruitCsv row) : base("ui/row")
    {
        Row = row;
        this.Named($"hero_{row.Hero}");
        _cell = Add(new ItemCell { TakesTouches = false }.Show(LoadSpriteService.LoadHeroIcon(row.Hero)).At(26, 32, 166, 166));
        _cell.Grade = LoadSpriteService.LoadHeroRarityIcon(PlayerService.HeroService.GetHeroRarity(row.Hero));
        Add(Pieces.Text(Styles.Name with { Size = 32 }, GetLocalizedString($"hero_name_{row.Hero}")).At(220, 48, 270, 46));
        Add(Pieces.Text(Styles.Body, GetLocalizedString("lamps_lit")).At(220, 98, 270, 42));
        _lamps = Add(new ProcessUI().At(220, 148, 250, 40));
    }

    public MinerHeroRecruitCsv Row { get; }

    public void Show(bool isSelected)
    {
        var mine = PlayerService.MinerService;
        bool hasJoined = MinerService.HasJoined(Row.Hero);
        int lamps = mine.RecruitRequire(Row), reached = mine.GetPlayerHeroRecruit(Row.Hero).HeroRecruitNumber;
        // A hero who has joined shows full lamps whatever number is stored. For others the number
        // is capped, so 15 reached of 12 needed gives 12.
        int lit = hasJoined ? lamps : Math.Min(lamps, reached);
        SetSprite(isSelected ? s_selected : s_row);
        // The cell unlocks with the first lit lamp, not when the hero joins.
        _cell.IsLocked = lit == 0;
        _cell.IsInUse = hasJoined;
        _lamps.SetData(lit, lamps, isMax: false);
    }
}
