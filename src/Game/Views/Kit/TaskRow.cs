namespace Kit;

public enum TaskState { OnTheWay, Ready, ReadyForAd, Done }

/// <summary>Something to do: what, how far it is, what it pays, and the button that takes it. What is ready lies in the light.</summary>
public sealed class TaskRow : Widget
{
    public const float Height = 152, Pitch = 166;
    const float TextLeft = 146, RightEnd = 380, Button = 218;
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_ready = Art.Sprite("ui/row-gold");

    readonly Image _row, _icon, _check;
    readonly Label _name;
    readonly Bar _bar;
    readonly BaseButtonUI _claim, _watch;

    public TaskRow()
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, Height);
        _row = Add(Pieces.Row().Fill());
        Add(Pieces.IconWell(Art.Sprite("icons/scroll"), out _icon).At(18, 20, 108, 108));
        _name = Add(Pieces.Text(Styles.Name).Across(20, 44, TextLeft, RightEnd + 18));
        _bar = Add(new Bar(Palette.Experience).Across(76, 42, TextLeft, RightEnd + 30));
        var end = Add(new Widget().Anchored(1, 0.5f, RightEnd, Height, -RightEnd / 2));
        Reward = end.Add(new ModuleUiItemReward().At(0, 18, 112, 112));
        _claim = end.Add(new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("claim")).At(140, 28, Button, 92).Named("claim"));
        _watch = end.Add(new AdsButtonUI(GetLocalizedString("claim")).At(140, 28, Button, 92));
        _check = end.Add(new Image("icons/check") { KeepShape = true }.At(204, 28, 90, 90));
        _claim.OnClick += () => Claimed?.Invoke();
        _watch.OnClick += () => Claimed?.Invoke();
    }

    public ModuleUiItemReward Reward { get; }
    public event Action? Claimed;

    public TaskRow Show(Sprite icon, string name, int done, int needed, TaskState state)
    {
        (_icon.Sprite, _name.Text) = (icon, name);
        _bar.Text.Text = $"{done}/{needed}";
        _bar.Amount = (float)done / needed;
        _bar.Color = done >= needed ? Palette.Maximum : Palette.Experience;
        bool isReady = state is TaskState.Ready or TaskState.ReadyForAd;
        _row.Sprite = isReady ? s_ready : s_row;
        _claim.Visible = state is TaskState.OnTheWay or TaskState.Ready;
        _claim.SetInteractable(isReady);
        _watch.Visible = state == TaskState.ReadyForAd;
        _check.Visible = state == TaskState.Done;
        Alpha = state == TaskState.Done ? 0.6f : 1;
        return this;
    }
}
