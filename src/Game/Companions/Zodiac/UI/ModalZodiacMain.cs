/*
 * Runs a look at the sky: Look has ZodiacService roll, plays the animation over the wheel and
 * opens the view of the finds. Two flags guard this time: IsLooking keeps the buttons busy, and
 * the wheel's IsHeld stops ShowLevel from giving the new level away. Messages about experience,
 * level, tickets, a new day and purchases refresh the level or the buttons. EyeLevel fills a level
 * bar from the service, here and in the view of the finds.
 */
namespace Zodiac;

/// <summary>The wheel of the sky, the level of the player's eye, and the buttons for looking at the sky.</summary>
public sealed class ModalZodiacMain : PlaceFrame
{
    const float WheelTop = 206;
    /// <summary>Id of the pack in the shop that brings more tickets each day.</summary>
    const int Pack = 10;
    /// <summary>
    /// Both prices are fetched once, when the type is initialised, and shared between instances.
    /// Whether they can be paid is asked anew in ShowButtons.
    /// </summary>
    static readonly Price s_once = ZodiacService.GetPrice(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER),
        s_often = ZodiacService.GetPrice(ZodiacConstant.ZODIAC_ROLL_MAX_NUMBER);

    readonly SkyWheel _wheel;
    readonly ProcessLevelDetailUI _level;
    readonly SumRow _gifts;
    readonly CostButton _once, _often;
    readonly AdsButtonUI _film;
    readonly Widget _buttons;
    readonly FeatureButton _shop;

    public ModalZodiacMain() : base(GetLocalizedString("zodiac"), "zodiac", clothTop: 1418)
    {
        AddHelp(() => UIService.OpenModalAsync(ModalType.modal_zodiac_instruction).Forget());
        _wheel = Picture.Add(new SkyWheel().At(0, WheelTop, SkyWheel.Side, SkyWheel.Side));
        _shop = Picture.Add(new FeatureButton(Art.Sprite("icons/stall"), GetLocalizedString("tab_shop")).Named("shop").At(960, 1262, 96, 96));
        _shop.OnClick += GoToShop;
        _level = Cloth.Add(new ProcessLevelDetailUI(isLarge: true).Tied(0.5f, 1, 0, -56));
        _gifts = Cloth.Add(new SumRow().Tied(0.5f, 1, 0, -144));
        Cloth.Add(Pieces.Text(Styles.Small, GetLocalizedString("sky_finds"), Align.Center).Across(200, 40));
        string often = GetLocalizedString("look_up_x", ZodiacConstant.ZODIAC_ROLL_MAX_NUMBER);
        _often = new CostButton(ButtonLook.Secondary, often).Named("look_often");
        _once = new CostButton(ButtonLook.Primary, GetLocalizedString("look_up")).Named("look");
        _film = new AdsButtonUI(GetLocalizedString("look_up_film")).Named("film");
        _once.OnClick += () => Look(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER).Forget();
        _often.OnClick += () => Look(ZodiacConstant.ZODIAC_ROLL_MAX_NUMBER).Forget();
        _film.OnClick += Sky.WatchAdGetTicket;
        _buttons = Cloth.Add(new Widget().Anchored(0.5f, 0, 1032, 134, 0, 139));
        _buttons.AddAll(_often, _once, _film);
        // Messages report only later changes, so the first state is filled in here, once the
        // widgets exist.
        ShowLevel();
        ShowButtons();
    }

    static ZodiacService Sky => PlayerService.ZodiacService;

    /// <summary>Keeps the buttons busy during a look at the sky, so that a second quick tap buys nothing.</summary>
    bool IsLooking { get => _once.IsBusy; set => _once.IsBusy = _often.IsBusy = _film.IsBusy = value; }

    protected override void OnCreated()
    {
        this.Sub(MessageId.zodiac_exp_change, ShowLevel);
        this.Sub(MessageId.zodiac_level_change, ShowLevel);
        this.Sub<MoneyType>(MessageId.money_change, money =>
        {
            if (money == MoneyType.zodiac_ticket) ShowButtons();
        });
        this.Sub(MessageId.new_day, ShowButtons);
        this.Sub(MessageId.shop_special_purchase_success, ShowButtons);
    }

    /// <summary>During a look at the sky, the back key only skips the animation.</summary>
    public override bool TakeBackKey()
    {
        // Without a running animation there is nothing to skip. The result still claims the key
        // for the whole look, including the time in which the finds are being opened.
        Object.GetInChildren<SkyAnimation>()?.Skip();
        return IsLooking;
    }

    void ShowLevel()
    {
        // The service already holds the new values while the animation plays. Look calls this
        // again after releasing the wheel, so a skipped refresh is made up for.
        if (_wheel.IsHeld) return;
        _level.ShowEye();
        var gift = Sky.GetZodiacMainBuff();
        _gifts.Show((LoadSpriteService.LoadStatIcon(StatType.attack), $"+{gift.attackBuff:0%}", GetLocalizedString("short_attack")),
            (LoadSpriteService.LoadStatIcon(StatType.health), $"+{gift.hpBuff:0%}", GetLocalizedString("short_health")));
    }

    void ShowButtons()
    {
        const float Gap = 24, Few = 0.4f;
        // The film button and the single look exclude each other: the film replaces the look while
        // an advertisement can be watched. The larger look appears only when it can be paid.
        _film.Visible = Sky.CanWatchAdGetTicket;
        _once.Visible = !_film.Visible;
        _often.Visible = s_often.CanPay;
        // Width of the left part of the row, or 0 when the larger look is hidden and the single
        // look takes the full width. With a row of 1032 it is 412.8: the left button ends at 400.8
        // and the right one starts at 424.8, which leaves the gap of 24.
        float left = _often.Visible ? Few * _buttons.SizeDelta.X : 0;
        _often.Fill(0, 0, _buttons.SizeDelta.X - left + Gap / 2);
        _once.Fill(left > 0 ? left + Gap / 2 : 0);
        _film.Fill();
        _once.Show(s_once, besideOwned: true);
        _once.SetNoti(s_once.CanPay);
        _often.Show(s_often);
        // The way to the shop shows only while the pack is not yet bought and the special shop can
        // be reached.
        _shop.Visible = !Sky.IsPackBuffBought && PlayerService.DirectionService.Has(DirectionType.shop_special);
    }

    void GoToShop()
    {
        Close();
        PlayerService.DirectionService.GotoFeature(DirectionType.shop_special, Pack);
    }

    async Task Look(int times)
    {
        // The view shows the old level and stars until the animation has shown the finds.
        IsLooking = _wheel.IsHeld = true;
        // The finds are settled when this call returns; the animation only presents them, so
        // skipping it changes nothing about the result.
        var paid = Sky.OnRollZodiac(times, out var rewards);
        if (paid.IsSuccess && !Sky.IsSkipAnim) await Add(new SkyAnimation(_wheel, rewards)).Play();
        _wheel.IsHeld = false;
        // Works only after the wheel is released, since ShowLevel returns at once while it is
        // held.
        ShowLevel();
        // A refused roll opens no view. Otherwise the buttons stay busy until the opening has
        // completed.
        if (!UIService.Refuses(paid)) await UIService.OpenModalAsync(ModalType.modal_zodiac_show_rewards, args: rewards);
        IsLooking = false;
    }
}

static class EyeLevel
{
    public static void ShowEye(this ProcessLevelDetailUI bar)
    {
        var sky = PlayerService.ZodiacService;
        var (current, required) = sky.GetZodiacCurrentExpByMaxExp();
        // A level at or above the highest one is reported to the bar as the maximum.
        bar.SetData(sky.GetZodiacLevel(), current, required, sky.GetZodiacLevel() >= sky.GetZodiacMaxLevel());
    }
}
