using System.Globalization;
using Campaign;

namespace UI;

/// <summary>One of the two journeys: how far it has gone, and the button that takes it.</summary>
public sealed class SelectDataElement : Widget
{
    readonly bool _isLocal;
    readonly Label _nameTxt, _levelTxt, _campaignLevelTxt, _gemTxt, _lastLoginTimeTxt;

    public SelectDataElement(bool isLocal)
    {
        _isLocal = isLocal;
        Add(Pieces.Row().Fill());
        Add(new Image(isLocal ? "icons/house" : "icons/globe") { KeepShape = true }.Anchored(0.5f, 1, 120, 120, 0, -86));
        _nameTxt = Add(Pieces.Text(Styles.Heading with { Size = 36 }, align: Align.Center).Across(160, 50, 16, 16));
        _levelTxt = AddLine(230, Art.Sprite("icons/hood"));
        _campaignLevelTxt = AddLine(310, Art.Sprite("icons/lantern"));
        _gemTxt = AddLine(390, LoadSpriteService.LoadCurrencyIcon(MoneyType.gem));
        _lastLoginTimeTxt = Add(new Label(Styles.Small) { Align = Align.Center, Wraps = true }.Across(480, 100, 16, 16));
        var selectBtn = Add(new BaseButtonUI(isLocal ? ButtonLook.Primary : ButtonLook.Secondary, Side).Across(632, 110, 24, 24).Named(isLocal ? "device" : "cloud"));
        selectBtn.OnClick += OnClickSelect;
    }

    string Side => GetLocalizedString(_isLocal ? "device" : "cloud");

    public void InitData()
    {
        var saves = Singleton.Of<PlayerSaveLoadService>();
        var money = Copy(saves.MoneyCollection);
        _nameTxt.Text = Copy(saves.AuthCollection)?.PlayerName ?? "";
        _levelTxt.Text = $"{Copy(saves.HeroCollection)?.GetTotalHeroLevel() ?? 1}";
        _campaignLevelTxt.Text = CampaignHelper.GetLocalizeStage(Copy(saves.CampaignCollection)?.CurrentStage ?? CampaignHelper.GetFirstDefaultCampaignLevel());
        _gemTxt.Text = $"{money?.GetMoney(MoneyType.gem).GetValueInDouble() ?? 0:0}";
        var lastSave = TimeZoneInfo.ConvertTimeFromUtc(money?.LastSaveTime ?? TimeService.CurrentTime.AddDays(-1), TimeZoneInfo.Local);
        _lastLoginTimeTxt.Text = string.Create(GetSelectedLocale().Culture, $"{GetLocalizedString("last_save")}\n{lastSave:G}");
    }

    T? Copy<T>(SaveLoadService<T> collection) where T : BasePlayerComponent => _isLocal ? collection.SnapshotFromDevice : collection.SnapshotFromFirestore;

    Label AddLine(float y, Sprite icon)
    {
        Add(new Image(icon) { KeepShape = true }.At(36, y, 66, 66));
        return Add(Pieces.Text(Styles.Value, align: Align.Right).At(110, y, 306, 66));
    }

    void OnClickSelect() => UIService.OpenModalPopupConfirm(
        () => Singleton.Of<PlayerSaveLoadService>().SelectSnapshotAndSave(_isLocal, needReload: true, onFinish: null),
        GetLocalizedString("confirm_select_data", Side), layerModal: UiConstant.MODAL_PREVIEW).Forget();
}
