namespace AngryGiant;

/// <summary>The giant's league, with the ranking of the player and nine opponents.</summary>
public sealed class ModalEventAngryGiantMain : ModalFrame
{
    const float WindowHeight = 376, ButtonHeight = 134;
    /// <summary>Seconds in which the player climbs by one place.</summary>
    const float Climbing = 0.12f;

    readonly PictureWindow _window;
    readonly Stack _list;
    readonly Label _rankTxt, _titleLevelTxt;
    readonly TimePill _newScrolls = new(isPressing: false, LoadSpriteService.LoadCurrencyIcon(EventAngryGiantService.BattlePrice.Money).Name);
    readonly CostButton _shopBtn = new CostButton(ButtonLook.Secondary, GetLocalizedString("league_shelf")) { Stake = Stake.None }.Named("shop");
    readonly CostButton _enterBattleBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("league_sing")).Named("battle");
    readonly AdsButtonUI _enterBattleByAdBtn = new AdsButtonUI(GetLocalizedString("league_one_more")).Named("film");
    List<UIEventAngryGiantRankElement> _rankElements = [];
    GiantOnPillow? _giant;
    /// <summary>The player's place in the ranking now.</summary>
    int _place;
    /// <summary>The player's place before the fight that has just ended; 0 without a fight.</summary>
    int _oldPlace;

    public ModalEventAngryGiantMain() : base(GetLocalizedString("event_angry_giant"))
    {
        _window = Body.Add(new PictureWindow("night-road", zoom: 0.72f, top: 560).Sized(Width, WindowHeight));
        _rankTxt = _window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 48 }).At(28, 20, 520, 64));
        _titleLevelTxt = _window.AddBefore(Pieces.Text(Styles.OnBattleSmall with { Size = 28 }).At(28, 86, 520, 40));
        _window.AddBefore(new TimePill().At(28, WindowHeight - 80, 230, 56))
            .Start(EventAngryGiantService.GetRemainTimeToEndSeason(), () => ToNextSeason().Forget());
        _window.AddBefore(_newScrolls.At(28, WindowHeight - 148, 230, 56));
        var explain = Pieces.HelpButton(() => UIService.OpenModalAsync(ModalType.modal_event_angry_giant_instruction).Forget());
        _window.AddBefore(explain.At(Width - 88, 12, 76, 76));
        // Each row is drawn over those below, since the player's row climbs over them.
        const float Gap = UIEventAngryGiantRankElement.Pitch - UIEventAngryGiantRankElement.Height;
        _list = Body.Add(new Stack { Gap = Gap, Reverse = true, FitHeight = true }.Sized(Width, 0));

        _shopBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_event_angry_giant_shop).Forget();
        _enterBattleBtn.OnClick += OnClickEnterBattle;
        _enterBattleByAdBtn.OnClick += () => League.OnWatchAdToGetKey(() =>
        {
            // The season may have ended during the advertisement. The player then keeps the key.
            if (!IsDestroyed) OnClickEnterBattle();
        });
        var buttons = Body.Add(Pieces.Buttons(Width, ButtonHeight, (_shopBtn, 1), (_enterBattleBtn, 1.75f)));
        buttons.Add(_enterBattleByAdBtn.Sized(_enterBattleBtn.SizeDelta.X, ButtonHeight));
    }

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    /// <summary>Opens the league. If a season has ended, shows its end instead.</summary>
    /// <param name="oldPlace">Place from which the player's row climbs after a fight; 0 without a fight.</param>
    /// <param name="view">The league's view to open, such as the shop.</param>
    public static Task Visit(int oldPlace = 0, ModalType view = ModalType.modal_event_angry_giant)
    {
        var message = League.OnEnterEventCalculate();
        if (message.LogicCode == LogicCode.EVENT_ANGRY_GIANT_SEASON_ENDED)
            return UIService.OpenModalAsync(ModalType.modal_event_angry_end_season, args: message);
        return UIService.Refuses(message) ? Task.CompletedTask : UIService.OpenModalAsync(view, args: oldPlace);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, LoadData);
        this.Sub<MoneyType>(MessageId.money_change, money =>
        {
            if (money is MoneyType.candy or MoneyType.event_angry_giant_key) LoadButtons();
        });
    }

    public override Task Initialize(object?[] args)
    {
        _oldPlace = args is [int place, ..] ? place : 0;
        LoadData();
        return Task.CompletedTask;
    }

    /// <summary>Called when the season ends while the league is open.</summary>
    static async Task ToNextSeason()
    {
        await UIService.CloseAllModalsAsync();
        await Visit();
    }

    /// <summary>Lets the player's row climb after the result of a fight has been closed.</summary>
    public override void DidPopEnter(object?[] args)
    {
        if (_oldPlace <= _place) return;
        int from = _oldPlace;
        _oldPlace = 0;
        Tween.Run(this, "climb", Climbing * (from - _place), t => PlaceRows(from + (_place - from) * t), Ease.Linear, realTime: true)
            .Then(() => _rankElements[_place - 1].Punch(0.06f));
    }

    void LoadData()
    {
        _rankTxt.Text = GetLocalizedString($"{League.GetRank()}");
        _titleLevelTxt.Text = GetLocalizedString("league_giant_level", League.GetBattleLevel());
        _giant?.Object.Destroy();
        _giant = _window.Inside.Add(new GiantOnPillow(League.GetRank(), zoom: 0.53f, isAsleep: false).Tied(1, 0, -274, 62));
        _newScrolls.Start(TimeService.GetTimeRemainEndOfDay());
        LoadRanks();
        LoadButtons();
    }

    void LoadRanks()
    {
        var ranking = League.GetRankingPlayers();
        _place = ranking.FindIndex(each => each.IsPlayer) + 1;
        foreach (var row in _rankElements) row.Object.Destroy();
        _rankElements = [.. ranking.Select(who => new UIEventAngryGiantRankElement(who))];
        foreach (var row in Enumerable.Reverse(_rankElements)) _list.Add(row);
        PlaceRows(Math.Max(_place, _oldPlace));
    }

    /// <param name="place">Place at which the player's row is drawn; a fraction while it climbs.</param>
    void PlaceRows(float place)
    {
        for (int i = _place - 1; i < _rankElements.Count; i++)
            _rankElements[i].RowsBelowPlace = i == _place - 1 ? place - _place : -Math.Clamp(place - i, 0, 1);
    }

    void LoadButtons()
    {
        var price = EventAngryGiantService.BattlePrice;
        bool isForAd = !price.CanPay && League.Films.CanWatch;
        const MoneyType Candy = MoneyType.candy;
        _shopBtn.SetPrice(LoadSpriteService.LoadCurrencyIcon(Candy), Price.TextOf(Candy, PlayerService.MoneyService.GetMoney(Candy)));
        _enterBattleBtn.Show(price, besideOwned: true);
        _enterBattleBtn.Visible = !isForAd;
        _enterBattleByAdBtn.Visible = isForAd;
    }

    void OnClickEnterBattle()
    {
        if (!UIService.Refuses(League.EnterBattleByKey())) ManagerModeBase.Enter(GameplayMode.event_angry_giant, this).Forget();
    }
}
