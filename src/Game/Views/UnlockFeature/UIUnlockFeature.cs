using Kit;
using Messengers;
using PlayerData;
using UI;

namespace UnlockFeature;

/// <summary>Lies over the button of a feature while that is closed; a tap tells what opens it.</summary>
public class UIUnlockFeature : Button
{
    readonly Image _lock;
    readonly Label? _localizedUnlockTxt;
    FeatureType _featureType;
    string _localizedUnlockString = "";

    /// <param name="haveText">Writes below the lock what opens the feature.</param>
    public UIUnlockFeature(FeatureType featureType, bool haveText = false)
    {
        _featureType = featureType;
        this.Fill();
        Add(new Image("ui/well") { Tint = Color.White.Fade(0.86f) }.Fill());
        _lock = Add(Pieces.Inside(new Image("icons/lock") { KeepShape = true }, haveText ? 0.5f : 0.7f));
        if (haveText) _localizedUnlockTxt = Add(Pieces.Text(Styles.Small, "", Align.Center).Anchored(0.5f, 0, 0, 36, 0, 24));
    }

    /// <summary>Called each time the feature is found open.</summary>
    public event Action? OnUnlock;

    public void ChangeFeatureType(FeatureType featureType)
    {
        _featureType = featureType;
        LoadFeatureUnlock();
    }

    public void LoadFeatureUnlock()
    {
        var (isUnlocked, message) = PlayerService.UnlockFeatureService.GetUnlockFeatureData(_featureType);
        OnLoadFeatureUnlock(isUnlocked);
        IsTouchTarget = !isUnlocked;
        Alpha = isUnlocked ? 0 : 1;
        _localizedUnlockString = message ?? "";
        if (_localizedUnlockTxt != null) _localizedUnlockTxt.Text = _localizedUnlockString;
        if (isUnlocked) OnUnlock?.Invoke();
    }

    protected virtual void OnLoadFeatureUnlock(bool isUnlocked) { }

    protected override void OnCreated() => this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, features =>
    {
        if (IsEnabled && features.Contains(_featureType)) LoadFeatureUnlock();
    });

    protected override void OnEnabled() => LoadFeatureUnlock();

    public override void Click() => UIService.ShowToastNotification(_localizedUnlockString);
}

/// <summary>The same for a summon, whose title gives way to another while it is closed.</summary>
public sealed class GachaUIUnlockFeature(FeatureType featureType, Widget coverTitle) : UIUnlockFeature(featureType, haveText: true)
{
    protected override void OnLoadFeatureUnlock(bool isUnlocked) => coverTitle.Visible = !isUnlocked;
}
