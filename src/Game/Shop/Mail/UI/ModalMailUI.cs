namespace Mail;

/// <summary>The post: letters below one another, and over them the box with Tally, who has brought them.</summary>
public sealed class ModalMailUI : ModalFrame
{
    const float LongestList = 1128;

    readonly MailBox _box = new();
    readonly Stack _container;
    readonly ScrollView _list;
    readonly EmptyNote _emptyObj = new(Art.Sprite("features/mail"), GetLocalizedString("mail_empty"));
    readonly BaseButtonUI _receiveAllBtn = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("take_it_all")).Named("receive_all");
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

    protected override void OnCreated() => this.Sub(MessageId.new_day, () =>
    {
        _items.Clear();
        _container.Object.DestroyChildren();
        ShowMails();
    });

    public override Task Initialize(object?[] args)
    {
        ShowMails();
        return Task.CompletedTask;
    }

    void ShowMails()
    {
        var letters = Mail.GetMails();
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
        // It does not shrink while letters are taken, so that the next one comes under the finger.
        float height = Math.Clamp(letters.Count * MailItemViewUI.Pitch, _emptyObj.SizeDelta.Y, LongestList);
        _list.Sized(Width, Math.Max(height, _list.SizeDelta.Y));
        _box.Show(letters.Count);
        _emptyObj.Visible = letters.Count == 0;
        _receiveAllBtn.Parent!.Visible = letters.Count > 0;
        _receiveAllBtn.SetInteractable(Mail.CanReceiveAll);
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
            if (_items.TryGetValue(letter, out var item)) item.Pay(rewards);
            ShowMails();
        }
    }

    void OnClickedReceiveAllBtn()
    {
        if (!UIService.Refuses(Mail.ReceiveAllMails(out var rewards))) UIService.ShowRewards(rewards);
        ShowMails();
    }
}
