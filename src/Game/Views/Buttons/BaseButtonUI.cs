namespace UI;

/// <summary>The standard button. It shrinks while pressed, makes a sound, and can have a badge.</summary>
public class BaseButtonUI : Button
{
    const float TextMargin = 20;
    /// <summary>Greatest size of the icon before the text, its greatest share of the button's width, and the gaps around it.</summary>
    const float LargestIcon = 68, IconPart = 0.24f, BeforeIcon = 14, BehindIcon = 11;
    const float MIN_SCALE = 0.9f, MAX_SCALE = 1.1f, HOVER_SCALE = 1.03f, DURATION = 0.15f;
    /// <summary>Opacity of a button that is not ready yet. Grey would mean too expensive, or locked.</summary>
    public const float NotReadyAlpha = 0.45f;
    static readonly Color s_disabledColor = new(200, 200, 200, 150);

    readonly ButtonLook? _look;
    readonly Image _targetImage;
    readonly Label? _buttonNameTxt;
    readonly Sprite _normalSprite, _disableSprite;
    Badge? _noti;
    Image? _lock;
    bool _isDown, _isNotReady;

    public BaseButtonUI(string sprite, string? disabledSprite = null)
    {
        _normalSprite = Art.Sprite(sprite);
        _disableSprite = disabledSprite == null ? _normalSprite : Art.Sprite(disabledSprite);
        _targetImage = Add(new Image(_normalSprite).Fill());
        _normalSprite.Prepare();
        _disableSprite.Prepare();
    }

    public BaseButtonUI(ButtonLook look, string name = "") : this(look.Sprite, ButtonLook.Disabled.Sprite)
    {
        _look = look;
        _buttonNameTxt = Add(Pieces.Text(look.Text, name, Align.Center).Fill(TextMargin, 0, TextMargin, 9));
        if (look == ButtonLook.Ad) AddIcon("icons/film");
    }

    /// <summary>Whether the button takes no taps, for example while its own action is running.</summary>
    public bool IsBusy
    {
        get;
        set
        {
            field = value;
            Dim();
        }
    }

    public override bool Interactable => base.Interactable && !IsBusy;

    public Color Tint { set => _targetImage.Tint = value; }

    /// <summary>The icon before the text, such as the film on a button for an advertisement.</summary>
    protected Image? Film { get; private set; }

    public void AddIcon(string sprite)
    {
        Film = Add(new Image(sprite) { KeepShape = true }.Anchored(0, 0.5f, 0, 0, 0, 4));
        PlaceFilm();
    }

    public void SetInteractable(bool value, bool changeSprite = true, bool changeColor = false)
    {
        Interactable = value;
        if (changeSprite) SetSprite(value);
        if (changeColor) _targetImage.Tint = value ? Color.White : s_disabledColor;
    }

    public void SetData(string buttonName, bool interactable)
    {
        SetButtonName(buttonName);
        SetInteractable(interactable);
    }

    public void SetButtonName(string name)
    {
        if (_buttonNameTxt != null) _buttonNameTxt.Text = name;
        PlaceFilm();
    }

    protected override void OnResized() => PlaceFilm();

    /// <summary>Places the icon right before the text, which makes room for it.</summary>
    protected void PlaceFilm()
    {
        if (Film == null || _buttonNameTxt is not { } text) return;
        float side = Math.Min(LargestIcon, Size.X * IconPart), left = Film.Visible ? BeforeIcon + side + BehindIcon : TextMargin;
        text.Fill(left, 0, TextMargin, 9);
        float free = text.Text.Length > 0 ? Math.Max(0, text.Size.X - text.FullWidth) / 2 : 0;
        Film.SizeDelta = new Vector2(side);
        Film.AnchoredPosition = Film.AnchoredPosition with { X = left + free - BehindIcon - side / 2 };
    }

    public void SetNoti(bool shown)
    {
        if (_noti == null && !shown) return;
        _noti ??= Add(new Badge("!"));
        _noti.Visible = shown;
    }

    /// <summary>Shows a lock on the button, which still takes taps, to say what unlocks it.</summary>
    public void SetLocked(bool isLocked) =>
        this.Toggle(ref _lock, isLocked, () => new Image("icons/lock") { KeepShape = true }.Anchored(1, 1, 56, 56, -4, 2));

    /// <summary>Changes only the button's look, not whether it takes taps.</summary>
    public virtual void SetSprite(bool interactable) => Dress(interactable);

    public override void ShowNotReady(bool isNotReady)
    {
        _isNotReady = isNotReady;
        Dim();
    }

    void Dim() => Alpha = _isNotReady || IsBusy ? NotReadyAlpha : 1;

    protected virtual void Dress(bool isBright)
    {
        SetSprite(isBright ? _normalSprite : _disableSprite);
        if (_buttonNameTxt != null) _buttonNameTxt.Style = isBright ? _look!.Text : ButtonLook.Disabled.Text;
    }

    public void SetSprite(Sprite sprite) => _targetImage.Sprite = sprite;

    public bool IsInteractable() => Interactable;

    public static void PlayClick() => AudioUtil.PlaySfx(AudioClipName.button_click);

    public virtual void PlaySound() => PlayClick();

    /// <summary>Called only while the button is interactable.</summary>
    protected virtual void OnClickBtn()
    {
        base.Click();
        PlaySound();
    }

    public sealed override void Click()
    {
        if (Interactable) OnClickBtn();
    }

    protected override void OnStateChanged()
    {
        if (!IsEnabled) return;
        bool wasDown = _isDown;
        _isDown = IsPressed && Interactable;
        if (_isDown) this.ScaleTo(MIN_SCALE, DURATION / 2, realTime: true);
        else if (wasDown) this.ScaleTo(Interactable ? MAX_SCALE : 1, DURATION / 2, realTime: true).Then(() => Object.Scale = Vector2.One);
        else if (Object.Scale.X <= HOVER_SCALE) this.ScaleTo(IsHovered && Interactable ? HOVER_SCALE : 1, 0.06f, realTime: true);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        _isDown = false;
        Object.Scale = Vector2.One;
    }
}
