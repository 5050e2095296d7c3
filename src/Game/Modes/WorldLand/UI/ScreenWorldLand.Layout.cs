/*
 * Builds the widgets of the screen, while the other part of the class fills them and handles their
 * clicks. What hangs on _overMap fades out when the map zooms in on a land; what hangs directly on
 * the picture, such as the world's level, the currencies and the close button, stays visible. A
 * new widget's parent therefore decides whether it is seen beside a single land.
 */
namespace WorldLand;

public sealed partial class ScreenWorldLand
{
    readonly LandMap _map;
    readonly Widget _overMap;
    readonly BaseButtonUI _worldLevelBtn, _receiveAllBtn, _x2Btn, _artifactBtn, _shopBtn;
    readonly Label _worldLevelTxt;
    readonly Bar _worldExpProgress;
    readonly CurrencyMoneyIconUI _soul;
    readonly QuestLine _claimQuestBtn;

    public ScreenWorldLand()
    {
        var scenery = Add(new Scenery("lit-lands"));
        var picture = scenery.Picture;
        // _worldLandData is already set here, because field initializers run before the
        // constructor's body.
        _map = picture.Add(new LandMap(_worldLandData, scenery.Land!).Fill());
        _overMap = picture.Add(new Widget().Fill());
        // The mist covers the map, so it must not take the touches meant for the lands.
        _overMap.Add(new Panorama(Art.Sprite("lands/mist")) { TakesTouches = false }.Fill(-600, 0, -600));

        _worldExpProgress = picture.Add(new Bar(Palette.Experience).At(96, 34, 392, 54));
        _worldLevelBtn = picture.Add(new BaseButtonUI("ui/skill").At(12, 8, 106, 106).Named("world_level"));
        _worldLevelTxt = _worldLevelBtn.Add(Pieces.Text(Styles.OnBattle with { Size = 42 }, align: Align.Center).Fill(0, 0, 0, 4));
        // Kept in a field, unlike the gem counter, because collected soul and quest rewards fly to
        // its icon.
        _soul = picture.Add(new CurrencyMoneyIconUI(MoneyType.soul).At(516, 30, 200, 60));
        picture.Add(new CurrencyMoneyIconUI(MoneyType.gem).At(730, 30, 224, 60));
        picture.Add(Pieces.CloseButton(() => ManagerModeWorldLand.Leave()).Anchored(1, 1, 92, 92, -62, -60));

        _claimQuestBtn = _overMap.Add(new QuestLine().At(196, 130, 690, 72).Named("quest"));
        var extras = _overMap.Add(new Stack { Horizontal = true, Gap = 74 }.Anchored(0, 0, 440, 110, 268, 159));
        _artifactBtn = extras.Add(Extra("icons/goblet", "masterpieces"));
        _artifactBtn.Add(new NotificationObserver(NotificationType.artifact_can_equip));
        _artifactBtn.Add(new UIUnlockFeature(FeatureType.artifact, shape: "ui/feature"));
        _x2Btn = extras.Add(Extra("icons/potion", "more_soul"));
        _shopBtn = _overMap.Add(Extra("icons/stall", "tab_shop").Tied(1, 0, -79, 290));
        _receiveAllBtn = _overMap.Add(new BaseButtonUI(ButtonLook.Claim).Anchored(1, 0, 560, 120, -304, 88).Named("collect_all"));
        _receiveAllBtn.AddIcon("icon_currency/soul");
    }

    /// <summary>
    /// The name serves both as the key of the localized text and as the widget's name.
    /// </summary>
    static FeatureButton Extra(string icon, string name) =>
        new FeatureButton(Art.Sprite(icon), GetLocalizedString(name), nameWidth: 158).Sized(110, 110).Named(name);
}
