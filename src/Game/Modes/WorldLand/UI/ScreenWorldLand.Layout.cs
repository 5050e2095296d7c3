namespace WorldLand;

public sealed partial class ScreenWorldLand
{
    readonly LandMap _map;
    readonly Widget _overMap;
    readonly BaseButtonUI _worldLevelBtn, _receiveAllBtn, _x2Btn;
    readonly Label _worldLevelTxt;
    readonly Bar _worldExpProgress;
    readonly CurrencyMoneyIconUI _soul;
    readonly QuestLine _claimQuestBtn;

    public ScreenWorldLand()
    {
        var scenery = Add(new Scenery("lit-lands"));
        var picture = scenery.Picture;
        _map = picture.Add(new LandMap(_worldLandData, scenery.Land!).Fill());
        _overMap = picture.Add(new Widget().Fill());
        _overMap.Add(new Panorama(Art.Sprite("lands/mist")) { TakesTouches = false }.Fill(-600, 0, -600));

        _worldExpProgress = picture.Add(new Bar(Palette.Experience).At(96, 34, 392, 54));
        _worldLevelBtn = picture.Add(new BaseButtonUI("ui/skill").At(12, 8, 106, 106).Named("world_level"));
        _worldLevelTxt = _worldLevelBtn.Add(Pieces.Text(Styles.OnBattle with { Size = 42 }, align: Align.Center).Fill(0, 0, 0, 4));
        _soul = picture.Add(new CurrencyMoneyIconUI(MoneyType.soul).At(516, 30, 200, 60));
        picture.Add(new CurrencyMoneyIconUI(MoneyType.gem).At(730, 30, 224, 60));
        picture.Add(Pieces.CloseButton(() => ManagerModeWorldLand.Leave()).Anchored(1, 1, 92, 92, -62, -60));

        _claimQuestBtn = _overMap.Add(new QuestLine().At(196, 130, 690, 72).Named("quest"));
        _x2Btn = _overMap.Add(new FeatureButton(Art.Sprite("icons/potion"), GetLocalizedString("double_soul")).Anchored(0, 0, 110, 110, 104, 104).Named("double"));
        _receiveAllBtn = _overMap.Add(new BaseButtonUI(ButtonLook.Claim).Anchored(1, 0, 560, 120, -304, 88).Named("collect_all"));
        _receiveAllBtn.Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.soul)) { KeepShape = true }.Anchored(0, 0.5f, 76, 76, 70, 5));
    }
}
