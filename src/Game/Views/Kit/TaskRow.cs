namespace Kit;

public enum TaskState { OnTheWay, Ready, Done }

/// <summary>A task with its progress, its reward, and the button that takes the reward.</summary>
public sealed class TaskRow : Widget
{
    public const float Height = 152, Pitch = 166;
    const float TextLeft = 146, RightEnd = 380, Button = 218, RewardPitch = 124;
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_ready = Art.Sprite("ui/row-gold");

    readonly Image? _row;
    readonly Image _icon, _check;
    readonly Label _name;
    readonly Bar _bar;
    readonly BaseButtonUI _claim, _watch;
    readonly Widget _end;
    readonly List<ModuleUiItemReward> _more = [];
    BaseButtonUI? _lock;

    /// <param name="isOnPaper">Whether the row lies on drawn paper, so it has dark letters and no background.</param>
    public TaskRow(bool isOnPaper = false)
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, Height);
        if (!isOnPaper) _row = Add(Pieces.Row().Fill());
        var well = isOnPaper ? new Widget() : new Image("ui/well");
        _icon = Add(well.At(18, 20, 108, 108)).Add(Pieces.Inside(new Image { KeepShape = true }, 0.9f));
        var writing = Styles.Name with { Color = isOnPaper ? Palette.OnPaper : Palette.Text };
        _name = Add(Pieces.Text(writing).Across(20, 44, TextLeft, RightEnd + 18));
        _bar = Add(new Bar(Palette.Experience).Across(76, 42, TextLeft, RightEnd + 30));
        _end = Add(new Widget().Anchored(1, 0.5f, RightEnd, Height, -RightEnd / 2));
        Reward = _end.Add(new ModuleUiItemReward().At(0, 18, 112, 112));
        _claim = _end.Add(new QuestButtonUI().At(140, 28, Button, 92).Named("claim"));
        _watch = _end.Add(new AdsButtonUI(GetLocalizedString("claim")).At(140, 28, Button, 92));
        _check = _end.Add(new Image("icons/check") { KeepShape = true }.At(204, 28, 90, 90));
        _claim.OnClick += () => Claimed?.Invoke();
        _watch.OnClick += () => Claimed?.Invoke();
    }

    public ModuleUiItemReward Reward { get; }
    public List<ResourceItem> Rewards => [Reward.ResourceItem, .. _more.Select(reward => reward.ResourceItem)];
    public event Action? Claimed;

    /// <summary>Countdown until the task ends, added when this property is first read.</summary>
    public TimeRemainUI Time
    {
        get
        {
            if (field != null) return field;
            _name.Across(12, 44, TextLeft, RightEnd + 18);
            _bar.Across(59, 38, TextLeft, RightEnd + 30);
            return field = Add(new TimeRemainUI(Styles.Small) { Units = 2 }.Across(104, 34, TextLeft, RightEnd + 18));
        }
    }

    public void ShowRewards(List<ResourceItem> rewards)
    {
        Reward.InitData(rewards[0]);
        for (int i = 1; i < rewards.Count; i++)
        {
            if (_more.Count < i) _more.Add(_end.Add(new ModuleUiItemReward().At(-RewardPitch * i, 18, 112, 112)));
            _more[i - 1].InitData(rewards[i]);
        }
        if (_more.Count == 0) return;
        _name.Across(20, 44, TextLeft, RightEnd + 18 + RewardPitch * _more.Count);
        _bar.Across(76, 42, TextLeft, RightEnd + 30 + RewardPitch * _more.Count);
    }

    /// <summary>Whether a lock replaces the button. Taps on the lock raise <see cref="Claimed"/>, too.</summary>
    public bool IsLocked
    {
        set
        {
            if (value && _lock == null)
            {
                _lock = _end.Add(new BaseButtonUI("icons/lock").At(210, 34, 78, 78).Named("lock"));
                _lock.OnClick += () => Claimed?.Invoke();
            }
            _lock?.Visible = value;
            if (value) _claim.Visible = _watch.Visible = _check.Visible = false;
        }
    }

    /// <param name="share">Share of the task that is done, from 0 to 1.</param>
    /// <param name="progress">Text on the bar, such as 3/12.</param>
    /// <param name="isForAd">Whether the player has to watch an advertisement for the reward.</param>
    public TaskRow Show(Sprite icon, string name, float share, string progress, TaskState state, bool isForAd = false)
    {
        (_icon.Sprite, _name.Text) = (icon, name);
        (_bar.Amount, _bar.Text.Text) = (share, progress);
        _bar.Color = share >= 1 ? Palette.Maximum : Palette.Experience;
        _row?.Sprite = state == TaskState.Ready ? s_ready : s_row;
        _claim.Visible = state != TaskState.Done && !isForAd;
        _watch.Visible = state != TaskState.Done && isForAd;
        foreach (var button in new[] { _claim, _watch }) button.SetInteractable(state == TaskState.Ready);
        _check.Visible = state == TaskState.Done;
        Alpha = state == TaskState.Done ? 0.6f : 1;
        return this;
    }
}
