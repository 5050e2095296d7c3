/*
 * Builds the main window of a letter event, where complete words are traded for tickets. The
 * constructor lays out the widgets once; Initialize then tells the service that the event was
 * shown, fills in the numbers and lets newly found letters fall into place. Exchange asks the
 * service first and, unless it refuses, plays the flare, refreshes the word at once and the
 * tickets only after the flight. ShowWord and ShowTickets read their numbers anew from the
 * service, so the window keeps no counts that could go stale.
 */
namespace EventLetter;

/// <summary>View of a letter event: the word, the player's tickets, and the ways to the prizes and to more letters.</summary>
public abstract class ModalLetterCollect : ModalFrame
{
    const float WindowHeight = 860, FlareStep = 0.05f, Opening = 0.3f, BetweenFalls = 0.12f, Flight = 0.45f;

    readonly ILetterService _service;
    readonly LetterSign _sign;
    readonly Widget _ladder;
    readonly FigureImage _wick;
    readonly Image _ticket;
    readonly Label _owned, _ownedNote;
    readonly BaseButtonUI _prizes = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("letters_prizes")).Named("prizes");
    readonly Badge _unused = new(), _whole = new();
    readonly CostButton
        _exchange = new CostButton(ButtonLook.Primary, GetLocalizedString("letters_light")).Named("exchange"),
        _find = new CostButton(ButtonLook.Primary, GetLocalizedString("letters_find")) { Stake = Stake.None }.Named("find");

    protected ModalLetterCollect(ILetterService service) : base(GetLocalizedString($"{service.Feast.Type}"))
    {
        _service = service;
        var feast = service.Feast;
        var window = Body.Add(new PictureWindow(feast.Road, zoom: 0.9f, top: 290).Sized(Width, WindowHeight));
        window.Inside.Add(new Image("lands/letter-frame").At(0, 112, 920, 594));
        window.Inside.Add(new Image("fx/shadow").At(186, 758, 160, 36));
        window.Inside.Add(new FigureImage("Pet104") { Zoom = 0.9f }.StandAt(262, 716));
        _ladder = window.Inside.Add(new Widget().Sized(94, 388));
        _ladder.Add(new Image("fx/shadow").At(-55, 368, 204, 36));
        _ladder.Add(new Image("event_letter/ladder").Fill());
        _wick = _ladder.Add(new FigureImage("hero_101") { FacesLeft = true }.StandAt(47, 228));
        _sign = window.Inside.Add(new LetterSign(service, new Vector2(110, 128), 108, 191).Across(182, 400));
        window.AddBefore(new TimePill().At(28, 20, 230, 56)).Start(PlayerService.EventService.GetTimeLeft(feast.Type), UIService.CloseAllModals);
        window.AddBefore(Pieces.HelpButton(Explain).At(Width - 96, 20, 72, 72));

        var tickets = Body.Add(Pieces.Row().Sized(Width, 130));
        _ticket = tickets.Add(new Image(LoadSpriteService.LoadIcon(feast.Ticket, 0)) { KeepShape = true }.At(22, 18, 96, 96));
        _owned = tickets.Add(Pieces.Text(Styles.Heading).At(136, 16, 460, 56));
        _ownedNote = tickets.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }).At(136, 70, 460, 40));
        tickets.Add(_prizes.Anchored(1, 0.5f, 280, 94, -162)).Add(_unused);
        AddButtons((_exchange, 3), (_find, 4));
        _exchange.Add(_whole);

        _prizes.OnClick += () => UIService.OpenModalAsync(feast.Booth).Forget();
        _exchange.OnClick += Exchange;
        _find.OnClick += () => PlayerService.DirectionService.GotoFeature(DirectionType.dungeon);
    }

    /// <summary>
    /// The booth opens from this window and has its own draw button, so the ticket count here is
    /// refreshed by the feast's signal rather than by Initialize.
    /// </summary>
    protected override void OnCreated() => this.Sub(_service.Feast.Drawn, ShowTickets);

    public override Task Initialize(object?[] args)
    {
        _service.FirstShowEvent();
        ShowTickets();
        ShowWord();
        float delay = Opening;
        // FallIn first darkens the letter and lights it when its delay is over, so this must
        // follow the building of the sign. The delay grows before it is used: the first letter
        // falls after 0.42 s, the second after 0.54 s. Ids count from 1 but the array from 0,
        // hence id - 1.
        foreach (int id in _service.TakeNewLetters()) _sign.Letters[id - 1].FallIn(delay += BetweenFalls, _service.GetLetterQuantity(id));
        return Task.CompletedTask;
    }

    void ShowTickets()
    {
        int tickets = _service.GetTicket();
        // Only exactly one ticket takes the singular text; 0 goes through the plural one with its
        // number.
        _owned.Text = tickets == 1 ? GetLocalizedString("letters_ticket") : GetLocalizedString("letters_tickets", tickets);
        _ownedNote.Text = GetLocalizedString(tickets > 0 ? "letters_for_booth" : "letters_for_word");
        Count(_unused, tickets);
    }

    void ShowWord()
    {
        int letters = _service.Word.Length, found = _service.GetNumberFound(), words = _service.GetNumberCanExchange();
        _exchange.SetPrice(_service.Feast.GetLetter(1, isLit: true), $"{found} / {letters}", canPay: words > 0);
        // The condition is the opposite of the one above: with a complete word the player can
        // exchange, and without one the way to more letters is offered instead.
        _find.SetPrice(Art.Sprite("icons/gate"), GetLocalizedString("letters_missing", letters - found), canPay: words == 0);
        Count(_whole, words);
        PlaceLadder();
    }

    /// <summary>
    /// A badge is hidden at 0 instead of showing it.
    /// </summary>
    static void Count(Badge badge, int times) => (badge.Visible, badge.Text) = (times > 0, $"{times}");

    /// <summary>Places Wick's ladder beside the lower row, where he covers no letter.</summary>
    void PlaceLadder()
    {
        const float Top = 376, Beside = 165;
        var dark = Array.FindLast(_sign.Letters, letter => _service.GetLetterQuantity(letter.Id) == 0);
        // The ladder goes left only if the last missing letter hangs in the left half of the upper
        // row. With 5 letters there and a pitch of 108, letters 1 and 2 hang at -216 and -108 and
        // count as left, while letter 3 at 0 doesn't. If no letter is missing, dark is null, the
        // pattern fails and the ladder stands on the right.
        bool isLeft = dark is { AnchoredPosition.X: < 0 } && dark.Id <= _service.Feast.FirstRow;
        // The last letter ends the lower row, so its distance from the middle plus a gap clears
        // that row on either side.
        float aside = _sign.Letters[^1].AnchoredPosition.X + Beside;
        _ladder.At((Width - _ladder.SizeDelta.X) / 2 + (isLeft ? -aside : aside), Top, _ladder.SizeDelta.X, _ladder.SizeDelta.Y);
        _wick.FacesLeft = !isLeft;
    }

    void Exchange()
    {
        if (UIService.Refuses(_service.ExchangeTicket())) return;
        // The quantities are read after the exchange, so each letter ends its flare with the
        // copies that are left. The letters start 0.05 s apart, from first to last.
        for (int i = 0; i < _sign.Letters.Length; i++) _sign.Letters[i].FlareUp(i * FlareStep, _service.GetLetterQuantity(i + 1));
        _wick.Puppet.Cheer();
        ShowWord();
        // The new ticket flies from the last letter to the player's tickets.
        var ticket = _sign.Letters[^1].Add(new Image(_ticket.Sprite) { KeepShape = true, IsShown = false }.Fill());
        // Waits until the flares have all begun: with 10 letters the ticket takes off after 0.5 s,
        // and the count changes another 0.45 s later, so the number doesn't rise before the ticket
        // arrives.
        this.After("ticket", _sign.Letters.Length * FlareStep, () =>
        {
            ticket.FlyTo(_ticket);
            ticket.Object.Destroy();
            this.After("count", Flight, ShowTickets);
        });
    }

    /// <summary>
    /// Joins three texts, whose keys end in _rule_1 to _rule_3, with a blank line between them;
    /// each event type needs all three.
    /// </summary>
    void Explain() => PreviewService.ShowPreview(string.Join("\n\n", Enumerable.Range(1, 3).Select(rule => GetLocalizedString($"{_service.Feast.Type}_rule_{rule}"))));
}

public sealed class ModalEventLetterCollect() : ModalLetterCollect(PlayerService.EventLetterService);

public sealed class ModalThanksgivingCollect() : ModalLetterCollect(PlayerService.ThanksgivingService);
