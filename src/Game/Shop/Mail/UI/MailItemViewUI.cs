namespace Mail;

/// <summary>A letter in the list. When the player takes its reward, the letter folds up.</summary>
sealed class MailItemViewUI : Widget
{
    public const float Pitch = 214, Folding = 0.25f;
    const float Height = 202, TextLeft = 200, ButtonLeft = 684, ButtonWidth = 220;

    readonly Widget _paper;
    readonly MailRewardUI _rewardUI;
    readonly TimeRemainUI _timeRemainUI;
    readonly BaseButtonUI _button;

    /// <param name="act">Called when the player taps the letter's button.</param>
    public MailItemViewUI(Letter letter, Action act)
    {
        this.Sized(ModalFrame.Width, Pitch);
        _paper = Add(new Image("mail/letter").Across(0, Height));
        _rewardUI = _paper.Add(new MailRewardUI(letter.Rewards[0]).At(12, 6, 160, 184));
        _paper.Add(Pieces.Text(Styles.Value with { Color = Palette.OnPaper }, GetLocalizedString(letter.TitleKey)).At(TextLeft, 22, 500, 44));
        _paper.Add(new Label(Styles.Body with { Color = Palette.OnPaper }, GetLocalizedString(letter.DescriptionKey)) { Wraps = true, Across = Across.Top }
            .At(TextLeft, 64, ButtonLeft - TextLeft - 12, 130));
        _timeRemainUI = _paper.Add(new TimeRemainUI(Styles.Small with { Color = Palette.OnPaper.Fade(0.7f) }, Align.Right) { Units = 2 }
            .At(ButtonLeft, 18, ButtonWidth, 36));
        _button = _paper.Add(ButtonFor(letter.Type).At(ButtonLeft, 74, ButtonWidth, 100));
        _button.OnClick += act;
    }

    /// <param name="over">Called when the letter's time is over.</param>
    public void Show(TimeSpan left, bool isRead, Action over)
    {
        _timeRemainUI.SetData(left, over, removeWhenDisable: false);
        _button.SetInteractable(!isRead);
    }

    /// <summary>Shows granted rewards: gold and gems fly to the top of the screen, others appear on a small card.</summary>
    public void Pay(List<ResourceItem> rewards)
    {
        UIService.TakeRewards(rewards, _rewardUI);
        _rewardUI.FlyToPurse();
    }

    public void Fold()
    {
        IsFrozen = true;
        _timeRemainUI.RemoveUpdateTime();
        Tween.Run(this, "fold", Folding, t =>
        {
            SizeDelta = SizeDelta with { Y = Pitch * (1 - t) };
            _paper.Object.Scale = new Vector2(1, 1 - t);
        }, realTime: true).Then(Object.Destroy);
    }

    static BaseButtonUI ButtonFor(MailType type) => type switch
    {
        MailType.ad => new AdsButtonUI(GetLocalizedString("take")).Named("watch"),
        MailType.receive => new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("take")).Named("take"),
        _ => new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("read")).Named("read"),
    };
}
