/*
 * Lays out a finished claim as a night scene with the moon's arc, the time away and the gold cart,
 * above a cloth with the other things found. The constructor builds all pieces, connects the
 * buttons and then calls Arrive, which runs the moon, time, gold and cart from one tween. Nothing
 * is claimed here: taking only sends the coins off and closes the view, and the film button opens
 * the offer for the extra rewards.
 */
using Boot;

namespace IdleReward;

/// <summary>Shows the idle rewards of a claim, which are already granted.</summary>
sealed class IdleRewardPage : GiftPage
{
    const float ClothTop = 1302, Journey = 0.8f;
    static readonly Color s_warmth = Palette.Lamplight.Fade(0.35f);

    readonly NightArc _night;
    readonly Label _time, _full;
    readonly GoldCart _cart;
    readonly bool _isFull;

    /// <param name="isReturn">Whether the page has opened by itself because the player has come back.</param>
    /// <param name="close">Closes the view that the page fills.</param>
    public IdleRewardPage(IdleRewardResultCode claim, bool isReturn, Action close)
        : base(GetLocalizedString(isReturn ? Greeting : IsFull(claim) ? "idle_reward" : "pockets"), "night-road", ClothTop,
            GetLocalizedString("take_it_all"), claim.RewardExtra.Count > 0 ? GetLocalizedString("half_again") : null)
    {
        _isFull = IsFull(claim);
        _night = Picture.Add(new NightArc());
        _time = Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 96, Outline = 8 }, align: Align.Center).At(240, 400, 600, 120));
        Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 30 }, GetLocalizedString(_isFull ? "pockets_full_line" : "pockets_line"), Align.Center).At(140, 512, 800, 44));
        Picture.Add(new Image("home/wagon").At(-290, 706, 558, 576));
        Picture.Add(new Image("fx/glow") { Tint = s_warmth }.At(66, 480, 1000, 900));
        _cart = Picture.Add(new GoldCart(claim.Rewards, claim.IdleTime, heroZoom: 1.2f).At(186, 700, 660, 544));

        Cloth.Add(Pieces.Text(Styles.Name, GetLocalizedString("found_on_the_way")).At(24, 28, 700, 44));
        var things = Cloth.Add(new FoundThings(claim.Rewards, isSmall: true).At(24, 88, 1032, 320));
        // FoundThings leaves gold out, so zero means that the claim brought only gold. Count adds
        // up the amounts, not the cells: one cell with five pieces counts as 5.
        if (things.Count == 0) Cloth.Add(new EmptyNote(Art.Sprite("features/idle_reward"), GetLocalizedString("only_gold")).Tied(0.5f, 1, 0, -248));
        if (things.Count > 1) Cloth.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("found_x", things.Count), Align.Right).At(656, 30, 400, 40));

        _full = Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 40, Color = Palette.Maximum }, GetLocalizedString("away_full"), Align.Center).At(240, 560, 600, 56));
        // The default scale is zero, which hides the line until Arrive pops it in after a full
        // claim.
        _full.Object.Scale = default;
        // Handlers run in the order in which they are added. The coins must start from the cart
        // before close takes the view away.
        TakeButton.OnClick += _cart.Unload;
        TakeButton.OnClick += close;
        // The button is missing when there is nothing extra to offer. The offer gets close as its
        // second argument, so that it can also close this page once the extra rewards are taken.
        FilmButton?.OnClick += () => UIService.OpenModalPreview(ModalType.modal_idle_rewards_extra, claim, close).Forget();
        // Comes last, since the animation uses the labels, the arc and the cart made above.
        Arrive(claim.IdleTime);
    }

    /// <summary>
    /// Static because the title passed to the base constructor needs it before this object's fields
    /// are set. Reaching the maximum exactly counts as full.
    /// </summary>
    static bool IsFull(IdleRewardResultCode claim) => claim.IdleTime >= PlayerService.IdleRewardService.GetIdleTimeMax();

    /// <summary>
    /// Morning lasts from 4:00 to 10:59 local time, so 11:00 already gives "welcome_back".
    /// </summary>
    static string Greeting => Host.Clock.GetLocalNow().Hour is >= 4 and < 11 ? "good_morning" : "welcome_back";

    /// <summary>Examples: "40 min", "8 h 42 min", "12 h".</summary>
    static string FormatTime(TimeSpan time) => time.ToUnits(time.Hours > 0 && time.Minutes > 0 ? 2 : 1);

    /// <summary>Plays the opening animation of the moon, the time, the gold and the cart.</summary>
    void Arrive(double idleTime)
    {
        const float LastSteps = 190;
        double longest = PlayerService.IdleRewardService.GetIdleTimeMax();
        // Read before the tween moves the cart, since each step is an offset from this resting
        // place.
        var home = _cart.AnchoredPosition;
        _cart.Hero.Play("run", loop: true);
        Tween.Run(this, "arrive", Journey, t =>
        {
            // For 8 h 42 min of at most 12 h, t = 0.5 puts the moon at 0.3625, and shows 4 h 21
            // min and half the gold, with the cart 95 units right of its place.
            _night.Share = (float)(idleTime / longest) * t;
            _time.Text = FormatTime(TimeSpan.FromSeconds(idleTime * t));
            _cart.Counted = t;
            _cart.AnchoredPosition = home + new Vector2(LastSteps * (1 - t), 0);
        }, realTime: true).Then(() =>
        {
            _cart.Hero.Cheer();
            AudioUtil.PlaySfx(ConstantAudio.SFX_COIN);
            if (_isFull) _full.PopIn(0);
        });
    }
}
