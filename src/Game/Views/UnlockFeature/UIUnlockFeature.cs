using Tutorial;

namespace UnlockFeature;

/// <summary>The lock over a feature's button. A tap on the lock shows what unlocks the feature.</summary>
public sealed class UIUnlockFeature : Button
{
    readonly Label? _localizedUnlockTxt;
    FeatureType _featureType;
    string _localizedUnlockString = "";

    /// <param name="haveText">Whether a text beside the lock says what unlocks the feature.</param>
    /// <param name="shape">Sprite with the outline of the covered widget.</param>
    public UIUnlockFeature(FeatureType featureType, bool haveText = false, string shape = "ui/row")
    {
        _featureType = featureType;
        this.Fill();
        Add(new Image(Art.Sprite(shape).White) { Tint = Palette.Ink.Fade(0.72f) }.Fill());
        if (!haveText)
        {
            Lock = Add(Pieces.Inside(new Image("icons/lock") { KeepShape = true }, 0.7f));
            return;
        }
        var row = Add(new Stack { Horizontal = true, Gap = 12, Along = 0.5f, Pivot = new(0.5f) }.Across(0, 60));
        (row.AnchorMin, row.AnchorMax, row.AnchoredPosition) = (new(0, 0.5f), new(1, 0.5f), default);
        Lock = row.Add(new Image("icons/lock").Sized(60, 60));
        _localizedUnlockTxt = row.Add(new Label(Styles.Body) { FitWidth = true }.Sized(0, 60));
    }

    public Image Lock { get; }

    /// <summary>Whether the feature is still locked.</summary>
    public bool IsClosed => IsTouchTarget;

    /// <summary>Raised each time the feature is found to be unlocked.</summary>
    public event Action? OnUnlock;

    public void ChangeFeatureType(FeatureType featureType)
    {
        _featureType = featureType;
        LoadFeatureUnlock();
    }

    public void LoadFeatureUnlock()
    {
        var (isUnlocked, message) = PlayerService.UnlockFeatureService.GetUnlockFeatureData(_featureType);
        IsTouchTarget = !isUnlocked;
        Alpha = isUnlocked ? 0 : 1;
        _localizedUnlockString = message ?? "";
        if (_localizedUnlockTxt != null) _localizedUnlockTxt.Text = _localizedUnlockString;
        if (isUnlocked) OnUnlock?.Invoke();
    }

    protected override void OnCreated()
    {
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, features =>
        {
            if (IsEnabled && features.Contains(_featureType)) LoadFeatureUnlock();
        });
        if (Parent is Button door) door.OnClick += () => this.Pub(TutorialMessageId.main_menu_function_opened, _featureType);
    }

    protected override void OnEnabled() => LoadFeatureUnlock();

    public override void Click()
    {
        Lock.Punch(0.2f);
        BaseButtonUI.PlayClick();
        UIService.ShowToastNotification(_localizedUnlockString);
    }
}
