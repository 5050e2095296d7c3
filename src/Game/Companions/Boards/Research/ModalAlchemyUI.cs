/*
 * Lets the player begin a plan, follow its time, and shorten it with gems or an advertisement.
 * AlchemyService owns the state; this view keeps copies of the end, the whole time and the
 * finishing price to draw the bar and notice changes. ReloadData redraws the board and the running
 * plan, then calls ShowSelected for the parts that depend on the selection. OnUpdate moves the bar
 * and asks for a redraw when a copy is out of date.
 */
using Boards;

namespace Research;

/// <summary>The workbench with all its plans. Below them are the selected plan, and the time left for the running one.</summary>
public sealed class ModalAlchemyUI : PlaceFrame
{
    const float Top = 176, ClothTop = 1400;

    readonly AlchemyService _researchService = PlayerService.AlchemyService;
    readonly BoardView _board;
    readonly BoardDetail _buffDetail = new();
    readonly Bar _time = new Bar(Palette.Accent) { IsTouchTarget = true }.Named("drawing");
    readonly TimeRemainUI _timeRemainUi = new(Styles.Count with { Size = 29 }, Align.Center) { Units = 2 };
    readonly CostButton _enhanceBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("research_begin")).Named("enhance");
    readonly CostButton _skipGemBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("research_finish")).Named("finish");
    readonly AdsButtonUI _adsBtn = new AdsButtonUI().Named("film");
    readonly LearnPlaceholder _learnPlaceholder = new();
    TimeSpan _wholeTime;
    DateTime? _end;
    Price _finishPrice;

    public ModalAlchemyUI() : base(GetLocalizedString("research"), "wall-plan", ClothTop)
    {
        Add(new CurrencyMoneyIconUI(MoneyType.ore).Anchored(0, 1, 216, 60, 132, -60));
        Add(new CurrencyMoneyIconUI(MoneyType.gem).Anchored(0, 1, 216, 60, 132, -132));
        _board = Picture.Add(new BoardView(_researchService.Board).At(0, Top, Canvas.Width, ClothTop - Top));
        _board.SelectedChanged += ShowSelected;

        Cloth.Add(_buffDetail.At(24, 24, 1032, 190));
        Cloth.Add(_time.At(24, 228, 1032, 46)).Add(_timeRemainUi.Fill(12, -4, 12, -2));
        AddButtons((_enhanceBtn, 1));
        AddButtons((_adsBtn, 1), (_skipGemBtn, 1));
        Cloth.Add(_learnPlaceholder.Anchored(0.5f, 0, 1032, 134, 0, 139));
        _enhanceBtn.OnClick += () =>
        {
            // The view is reloaded after a refusal too, so the button and price match the service
            // again.
            if (!UIService.Refuses(_researchService.EnhanceResearch(Selected))) AudioUtil.PlaySfx(AudioClipName.equip);
            ReloadData();
        };
        // Needs no reload of its own: a paid finish publishes research_buff_learned, to which
        // OnCreated subscribes.
        _skipGemBtn.OnClick += () => UIService.Refuses(_researchService.ReduceTimeByGem());
        _adsBtn.OnClick += () => _researchService.ReduceTimeByAd(ReloadData);
    }

    /// <summary>
    /// The cast holds because AlchemyService fills its board from the table's plans, which are of
    /// this type.
    /// </summary>
    ResearchRequireDetail Selected => (ResearchRequireDetail)_board.Selected;

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, ReloadData);
        // Beginning a level is paid in ore, so other currencies leave the selected plan's button
        // as it is.
        this.Sub<MoneyType>(MessageId.money_change, money =>
        {
            if (money == MoneyType.ore) ShowSelected();
        });
        // Finishing by gems, by advertisement or by time all end in this message. The board is
        // reloaded first, so that it shows the new level behind the announcement.
        this.Sub(MessageId.research_buff_learned, () =>
        {
            ReloadData();
            ShowNews();
        });
    }

    public override Task Initialize(object?[] args)
    {
        // Finishes a plan whose time ran out, before anything is drawn, so that the board does not
        // open with it still running.
        _researchService.CheckResearchUpdateSuccess();
        ReloadData();
        // Goes to the running plan, or else to the first one that can be begun and paid for.
        if ((_researchService.Running ?? _researchService.Affordable) is { } plan) _board.GoTo(plan);
        else _board.GoToOpen();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args) => ShowNews();

    protected override void OnUpdate(float seconds)
    {
        if (_researchService.Running == null) return;
        // An advertisement moves the end, so a different end means that the drawn time is stale.
        // ReloadData stores the new one.
        if (_researchService.End != _end) ReloadData();
        // With 150 of 600 seconds left, the bar stands at 1 - 0.25 = 0.75.
        _time.Amount = 1 - (float)(_researchService.TimeLeft / _wholeTime);
        // The price falls by the minute, not by the frame, so the button is redrawn only on a
        // change.
        if (_researchService.FinishPrice != _finishPrice) ShowFinishPrice();
    }

    void ReloadData()
    {
        _board.Reload();
        var running = _researchService.Running;
        foreach (var plan in _researchService.Board.Nodes) _board[plan].IsInTheMaking = plan == running;
        _end = _researchService.End;
        _time.Visible = running != null;
        if (running != null)
        {
            // The level rises only when the plan is finished, so the time of the next level is
            // that of the running one.
            _wholeTime = _researchService.GetTime(running);
            _timeRemainUi.SetData(_researchService.TimeLeft, _researchService.CheckResearchUpdateSuccess);
        }
        ShowSelected();
    }

    void ShowSelected()
    {
        var (service, board, plan) = (_researchService, _researchService.Board, Selected);
        _buffDetail.Show(board, plan, each => GetLocalizedString(ResearchConfigData.NameKey(each.id)),
            GetLocalizedString(ResearchConfigData.InfoKey(plan.id)), plan.effect.GetShortName());
        _buffDetail.Time = board.IsMaxLevel(plan) ? null : service.GetTime(plan);

        bool isFree = service.Running == null;
        _learnPlaceholder.Show(board, plan);
        _enhanceBtn.Visible = isFree && board.IsOpen(plan);
        if (_enhanceBtn.Visible) _enhanceBtn.Show(service.GetPrice(plan), besideOwned: true).SetNoti(service.CanEnhance(plan));
        // Both ways to shorten the time act on the running plan, so they show only while it is the
        // selected one.
        _adsBtn.Visible = _skipGemBtn.Visible = !isFree && plan == service.Running;
        _adsBtn.SetData(GetLocalizedString("research_film", service.MinutesPerFilm, service.Films.Left, service.Films.PerDay), service.Films.CanWatch);
        if (!isFree) ShowFinishPrice();
    }

    void ShowFinishPrice() => _skipGemBtn.Show(_finishPrice = _researchService.FinishPrice);

    /// <summary>Announces each finished plan once, even if it was finished while this view was closed.</summary>
    void ShowNews()
    {
        // IsEnabled must be tested first: TakeFinishedPlan clears the stored id, and a plan taken
        // while the view is disabled would go unannounced.
        if (IsEnabled && _researchService.TakeFinishedPlan() is { } plan)
            UIService.OpenModalAsync(ModalType.modal_alchemy_completed, args: plan.id).Forget();
    }
}
