/*
 * Lists the player's letters below the letter box and keeps the rows in step with the mail
 * service. Reload builds all rows anew, on opening and on a new day; Show then compares the
 * service's letters with _items, folds the rows of those that are gone and adds rows for new ones.
 * A tap runs Act, which tells the service first and then calls ShowMails, so the service decides
 * which letters remain.
 */
using Utils;

namespace Mail;

/// <summary>The post: the letter box, and below it the list of letters.</summary>
public sealed class ModalMailUI : ModalFrame
{
    const float LongestList = 1128;

    readonly MailBox _box = new();
    readonly Stack _container;
    readonly ScrollView _list;
    readonly EmptyNote _emptyObj = new(Art.Sprite("features/mail"), GetLocalizedString(IsOnline ? "mail_empty" : "mail_offline"));
    readonly BaseButtonUI _receiveAllBtn = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("take_it_all")).Named("receive_all");
    /// <summary>
    /// A row leaves this map as soon as it starts to fold, so the next Show does not fold it again.
    /// </summary>
    readonly Dictionary<Letter, MailItemViewUI> _items = [];

    public ModalMailUI() : base(GetLocalizedString("mail"))
    {
        Body.Add(_box);
        _list = Body.Add(new ScrollView());
        _container = _list.SetContent(new Stack());
        _list.Add(_emptyObj);
        AddButtons((_receiveAllBtn, 1));
        _receiveAllBtn.OnClick += OnClickedReceiveAllBtn;
    }

    static MailService Mail => PlayerService.MailService;
    static bool IsOnline => UtilityGame.CheckInternetConnection();

    protected override void OnCreated() => this.Sub(MessageId.new_day, Reload);

    public override Task Initialize(object?[] args)
    {
        Reload();
        return Task.CompletedTask;
    }

    void Reload()
    {
        // Map and rows are cleared together: a letter left in the map would make Show update a
        // destroyed row.
        _items.Clear();
        _container.Object.DestroyChildren();
        var letters = IsOnline ? Mail.GetMails() : [];
        _list.Sized(Width, HeightOf(letters.Count));
        Show(letters);
    }

    /// <summary>
    /// Three letters ask for 642, while six ask for 1284 and get 1128. The note must not be taller
    /// than LongestList, or Math.Clamp throws.
    /// </summary>
    float HeightOf(int letters) => Math.Clamp(letters * MailItemViewUI.Pitch, _emptyObj.SizeDelta.Y, LongestList);

    void ShowMails() => Show(Mail.GetMails());

    void Show(List<Letter> letters)
    {
        foreach (var gone in _items.Keys.Except(letters).ToArray())
        {
            _items[gone].Fold();
            _items.Remove(gone);
        }
        foreach (var letter in letters)
        {
            if (!_items.TryGetValue(letter, out var item))
                item = _items[letter] = _container.Add(new MailItemViewUI(letter, () => Act(letter)).Named(letter.Key));
            item.Show(Mail.GetTimeLeft(letter), Mail.IsRead(letter), ShowMails);
        }
        _box.Show(letters.Count);
        _emptyObj.Visible = letters.Count == 0;
        _receiveAllBtn.Parent!.Visible = letters.Count > 0;
        _receiveAllBtn.SetInteractable(Mail.CanReceiveAll);
        // While another letter can be taken, the list keeps its height. So the next letter moves under the player's finger.
        if (!Mail.CanReceiveAll) CloseUp(HeightOf(letters.Count));
    }

    void CloseUp(float height)
    {
        float from = _list.SizeDelta.Y;
        // Takes as long as a row's fold, so both shrink together, for example from 1070 to 856
        // when five letters become four.
        Tween.Run(this, "close up", MailItemViewUI.Folding, t => _list.Sized(Width, from + (height - from) * t), realTime: true);
    }

    void Act(Letter letter)
    {
        switch (letter.Type)
        {
            case MailType.ad:
                Mail.HandleOnViewAdMail(letter, Pay);
                break;
            case MailType.receive:
                Pay(Mail.HandleOnReceiveMail(letter));
                break;
            default:
                Mail.HandleOnReadMail(letter);
                ShowMails();
                break;
        }

        void Pay(List<ResourceItem> rewards)
        {
            // Comes before ShowMails, which can drop the letter from the map. If the row is
            // already gone, only the list is refreshed.
            if (_items.TryGetValue(letter, out var item)) item.Pay(rewards);
            ShowMails();
        }
    }

    void OnClickedReceiveAllBtn()
    {
        if (UIService.Refuses(Mail.ReceiveAllMails(out var rewards))) return;
        UIService.ShowRewards(rewards);
        ShowMails();
    }
}
