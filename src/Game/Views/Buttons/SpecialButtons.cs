namespace UI;

/// <summary>Unfolds the content below the button, and folds it up again.</summary>
public sealed class ExpandButtonUI : BaseButtonUI
{
    readonly Image _iconExpand;
    Action? _callback;

    public ExpandButtonUI() : base("ui/btn-secondary")
    {
        _iconExpand = Add(new Image("icons/arrow") { KeepShape = true }.Fill(12, 10, 12, 16));
        OnClick += () => _callback?.Invoke();
    }

    public void Initialize(bool expand, Action callback)
    {
        _callback = callback;
        SetIconExpand(expand);
    }

    public void SetIconExpand(bool expand) => _iconExpand.Object.Rotation = expand ? 90 : -90;
}

public sealed class OpenModalButtonUI : BaseButtonUI
{
    readonly ModalType _modalType;

    public OpenModalButtonUI(ButtonLook look, string name, ModalType modalType) : base(look, name)
    {
        _modalType = modalType;
        OnClick += OpenModal;
    }

    public void OpenModal() => UIService.OpenModalAsync(_modalType).Forget();
}

public sealed class QuestButtonUI() : BaseButtonUI(ButtonLook.Claim, GetLocalizedString("claim"))
{
    Action? _onClick;

    public void SetData(bool isClaimable, Action? onClick)
    {
        SetInteractable(isClaimable);
        _onClick = onClick;
    }

    protected override void OnClickBtn()
    {
        base.OnClickBtn();
        _onClick?.Invoke();
    }
}

/// <summary>A button for a product of the store: name on the left, price on the right.</summary>
public class StoreButtonUI : BaseButtonUI
{
    readonly Label _price;

    public StoreButtonUI(ButtonLook look, string name, string price = "") : base(look)
    {
        Stake = Stake.Much;
        Add(Pieces.Text(look.Text, name).Fill(36, 0, 36, 10));
        _price = Add(Pieces.Text(look.Text, price, Align.Right).Fill(36, 0, 36, 10));
    }

    protected string Price { set => _price.Text = value; }
}

/// <summary>A button for an offer that ends after a while.</summary>
public class RemainingButtonUI : FeatureButton
{
    Action? _onClick;

    public RemainingButtonUI(Sprite icon) : base(icon, "") => OnClick += () => _onClick?.Invoke();

    /// <param name="over">Called when the time is over. If it is null, the button is hidden instead.</param>
    public void InitData(Action onClick, TimeSpan timeSpan, Action? over = null)
    {
        Visible = true;
        _onClick = onClick;
        ShowLeft(timeSpan, over ?? (() => Visible = false));
    }
}
