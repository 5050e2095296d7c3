/*
 * Shows the prizes of a letter event on three shelves and lets the player draw one. The
 * constructor fills the shelves from the service's list, and ReloadData refreshes the numbers left
 * on them. Draw gets the prize from the service before a light walks over the shelves, so the walk
 * only reveals a result that is already fixed. Meanwhile _drawn holds the prize; ShowPrize shows
 * and clears it, so the rewards appear once, whether the walk ends or the window is left first.
 * The light follows the order of _prizes, from the top shelf down.
 */
namespace EventLetter;

/// <summary>The prizes of a letter event, on the shelves of a booth.</summary>
public abstract class ModalLetterGacha : ModalFrame
{
    const float WindowHeight = 1040, Walking = 1.5f;
    const int Rounds = 2;

    readonly ILetterService _service;
    readonly List<BoothPrize> _prizes = [];
    readonly Label _remaining;
    readonly CostButton _draw = new CostButton(ButtonLook.Primary, GetLocalizedString("letters_draw")).Named("draw");
    readonly Widget _shelves;
    Widget? _blinds;
    PrizeDraw? _drawn;

    protected ModalLetterGacha(ILetterService service) : base(GetLocalizedString($"{service.Feast.Type}_booth"))
    {
        _service = service;
        _shelves = Body.Add(new PictureWindow("letter-booth").Sized(Width, WindowHeight)).Inside;
        _shelves.Add(new Rays(Palette.Accent) { TakesTouches = false }.At(Width / 2 - 400, -150, 800, 800));
        // The best prize stands alone on top, the most common ones at the bottom.
        var best = new Queue<ItemGachaConfig>(service.Prizes.Reverse());
        // The list is reversed, so its last prize comes first out of the queue. Ten prizes are
        // spread as 1, 3 and 6, since int.MaxValue lets the bottom shelf take whatever remains.
        // The count is worked out before the first Dequeue, so the shrinking queue doesn't cut a
        // shelf short.
        foreach (var (floor, size, count) in new[] { (400, 250, 1), (670, 164, 3), (930, 136, int.MaxValue) })
            Fill(floor, size, [.. Enumerable.Range(0, Math.Min(count, best.Count)).Select(_ => best.Dequeue())]);

        var row = Body.Add(Pieces.Row().Sized(Width, 88));
        row.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("letters_in_booth")).Fill(28, 0, 300, 4));
        _remaining = row.Add(Pieces.Text(Styles.Value with { Size = 38 }, align: Align.Right).Fill(500, 0, 28, 4));
        AddButtons((_draw, 1));
        _draw.OnClick += Draw;
    }

    public override Task Initialize(object?[] args)
    {
        ReloadData();
        return Task.CompletedTask;
    }

    /// <summary>Shows the prize even if the player leaves during the draw.</summary>
    public override void DidPopExit(object?[] args) => ShowPrize();

    void Fill(float floor, float size, ItemGachaConfig[] prizes)
    {
        // Max keeps an empty shelf from dividing by zero; the loop then has nothing to place.
        float pitch = Width * 0.975f / Math.Max(1, prizes.Length);
        for (int i = 0; i < prizes.Length; i++)
        {
            var prize = new BoothPrize(_service, prizes[i], size);
            // Centres the row: three prizes stand at -1, 0 and 1 pitches from the middle, two at
            // -0.5 and 0.5.
            float middle = Width / 2 + (i - (prizes.Length - 1) / 2f) * pitch;
            _prizes.Add(_shelves.Add(prize.At(middle - size / 2, floor - size + 8, size, size)));
        }
    }

    void ReloadData()
    {
        foreach (var prize in _prizes) prize.LoadRemainGacha();
        int left = _service.Prizes.Sum(_service.GetNumberLeft);
        _remaining.Text = GetLocalizedString("letters_x_of_y", left, _service.Prizes.Sum(prize => prize.NumberInPool));
        int tickets = _service.GetTicket();
        // A draw needs both a ticket and a prize that is left, so the button can't be paid for in
        // an empty booth even with tickets in hand.
        _draw.SetPrice(LoadSpriteService.LoadIcon(_service.Feast.Ticket, 0)!, $"{tickets} / 1", canPay: tickets > 0 && left > 0);
        // ReloadData runs on opening and after each draw; the null check keeps a second set of
        // blinds from being hung over the first.
        if (left == 0 && _blinds == null) CloseBlinds();
    }

    /// <summary>Closes the booth once all prizes are gone.</summary>
    void CloseBlinds()
    {
        const float Awning = 84, Slat = 60, Falling = 0.4f;
        float height = WindowHeight - Awning;
        // Added after the prizes, so it lies over them and takes their touches, and it clips the
        // slats while they drop in from above.
        var behind = _shelves.Add(new Widget { Clips = true, IsTouchTarget = true }.Fill(0, Awning + 44));
        _blinds = behind.Add(new Widget().Fill());
        // The slats are 4 higher than their step, so no gap shows between them. For a height of
        // 956 they start at 0, 60 and so on up to 900, which makes 16, and the last one reaches
        // 964.
        for (float y = 0; y < height; y += Slat) _blinds.Add(new Image("ui/row").Across(y, Slat + 4, -20, -20));
        _blinds.Add(Pieces.Text(Styles.OnBattle with { Size = 44 }, GetLocalizedString($"logic_code_{LogicCode.THANKSGIVING_GET_ALL_ITEM_GACHA}"), Align.Center).Fill());
        _blinds.DropIn(height, Falling);
    }

    void Draw()
    {
        var drawn = _service.GetItemGacha();
        if (UIService.Refuses(drawn)) return;
        _drawn = drawn;
        // Until the light stops, all buttons are blocked, even those behind this window.
        IsFrozen = IsTouchTarget = _draw.IsBusy = true;
        // The target is found by comparing configs, so the prize returned by the service must be
        // one of those on the shelves. Starting last at -1 makes step 0 count as a change.
        int target = _prizes.FindIndex(prize => prize.Config == drawn.Prize), last = -1;
        Tween.Run(this, "walk", Walking, t =>
        {
            // Two full rounds and then on to the target: with 10 prizes and target 3, the steps
            // run from 0 to 23, and 23 % 10 is 3. The easing makes the light slow down towards the
            // end.
            int step = (int)(t * (Rounds * _prizes.Count + target));
            // The tween calls this more often than the step changes; without the return, the sound
            // would start again on each call.
            if (step == last) return;
            last = step;
            for (int i = 0; i < _prizes.Count; i++) _prizes[i].IsInLight = i == step % _prizes.Count;
            AudioUtil.PlaySfx(AudioClipName.roulette);
        }, Ease.CubicOut, realTime: true).Then(() =>
        {
            IsFrozen = IsTouchTarget = _draw.IsBusy = false;
            _prizes[target].JumpOff();
            // The numbers are refreshed only now, because a changed number during the walk would
            // give the prize away.
            ReloadData();
            ShowPrize();
        });
    }

    void ShowPrize()
    {
        if (_drawn is { Paid: { } paid }) UIService.ShowRewards(paid);
        _drawn = null;
    }
}

/// <summary>A prize on its shelf, with the number left and the total, such as 3/10.</summary>
public sealed class BoothPrize : Button
{
    const float Jump = 60, Jumping = 0.3f, LargeIcon = 200;

    readonly ILetterService _service;
    readonly Image _light, _icon;
    readonly Label _pool;

    public BoothPrize(ILetterService service, ItemGachaConfig config, float size)
    {
        (_service, Config) = (service, config);
        this.Sized(size, size);
        // Only the first reward gives the picture, amount and preview, so a prize needs at least
        // one reward or the index fails.
        var reward = ResourceService.FromTable(config.Rewards)[0];
        var picture = LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)!;
        _light = Add(new Image("fx/glow") { Tint = Palette.Accent, Alpha = 0 }.Fill(-90, -90, -90, -90));
        Add(new Image("fx/shadow").Anchored(0.5f, 0, size, size * 0.16f, 0, 4));
        // Of the three shelf sizes, only the top one, 250, is above the limit and gets the finer
        // picture.
        _icon = Add(new Image(size > LargeIcon ? picture.Fine : picture) { KeepShape = true }.Fill());
        string amount = reward.ResourceBigNumber.GetValueTextInThreeDigits();
        // A long amount is placed further right, or it would stick out of the booth.
        float place = amount.Length > 3 ? -4 : -44;
        if (reward.Count > 1) Add(Pieces.Text(Styles.OnBattle, amount, Align.Right).Anchored(0, 0, 160, 44, place, 26));
        _pool = Add(Pieces.Text(Styles.OnBattle, align: Align.Center).Anchored(0.5f, 0, 200, 46, 0, -43));
        OnClick += () => PreviewService.ShowPreview(reward.ResourceType, reward.ResourceId);
    }

    public ItemGachaConfig Config { get; }

    public bool IsInLight { set => _light.Alpha = value ? 1 : 0; }

    /// <summary>Shows the number left. A prize that is used up stays as a dark shape.</summary>
    public void LoadRemainGacha()
    {
        int left = _service.GetNumberLeft(Config);
        _pool.Text = $"{left}/{Config.NumberInPool}";
        _pool.Style = Styles.OnBattle with { Color = left > 0 ? Palette.Text : Palette.Loss };
        _icon.Tint = left > 0 ? Color.White : Palette.Ink.Fade(0.75f);
    }

    public void JumpOff()
    {
        _pool.Punch(0.25f);
        // The path is a parabola: 0 at the start, 45 at a quarter of the time, 60 halfway and 0
        // again at the end. The light goes out only after the landing.
        Tween.Run(_icon, "jump", Jumping, t => _icon.AnchoredPosition = new Vector2(0, 4 * Jump * t * (1 - t)), Ease.Linear, realTime: true)
            .Then(() => IsInLight = false);
    }
}

public sealed class ModalEventLetterGacha() : ModalLetterGacha(PlayerService.EventLetterService);

public sealed class ModalThanksgivingGacha() : ModalLetterGacha(PlayerService.ThanksgivingService);
