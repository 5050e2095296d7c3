/*
 * Draws one layer of the trunk in a cell that the list reuses for other layers. Show stores the
 * layer, derives its state from the service's StageClaimed, and sets the art, the button for the
 * layer's type and the rewards. The buttons lead to Claim, which leaves the checks to the service;
 * its claimed message then makes the dialog reload the list. Choose opens the picker, stores the
 * pick in the service and draws the cell again.
 */
namespace EndlessTreasure;

/// <summary>A layer of the trunk. Its lamp shows whether the layer is empty, next or still to come.</summary>
public sealed class EndlessTreasureStageItem : Widget
{
    /// <summary>
    /// The config check rejects layers with more rewards than this, since a cell has only this many
    /// reward widgets.
    /// </summary>
    public const int MostGoods = 2;
    public const float Height = 184;
    const float Good = 128, Floor = 150;

    static readonly Sprite s_lit = Art.Sprite("lands/trunk-layer"), s_dark = Art.Sprite("lands/trunk-layer-dark");

    readonly Image _back = new(), _lamp = new();
    readonly Image _glow = new("fx/glow") { Tint = Palette.Lamplight.Fade(0.55f) };
    readonly Label _number;
    readonly ModuleUiItemReward[] _goods = [.. Enumerable.Range(0, MostGoods).Select(_ => new ModuleUiItemReward())];
    readonly BaseButtonUI _claimButton = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("claim")).Named("claim");
    readonly BaseButtonUI _buyButton = new BaseButtonUI(ButtonLook.Primary).Named("buy");
    readonly AdsButtonUI _adButton = new AdsButtonUI(GetLocalizedString("claim")).Named("film");
    EndlessTreasureStageCsv _stage = null!;

    public EndlessTreasureStageItem()
    {
        Add(_back.Fill());
        Add(_glow.At(120, -80, 620, 330));
        Add(_lamp.At(78, 4, 72, 96));
        Add(Pieces.Tag(out _number).At(72, 100, 84, 42));
        for (int i = 0; i < MostGoods; i++) Add(_goods[i].At(196 + i * (Good + 16), Floor - Good, Good, Good));
        foreach (var button in new[] { _claimButton, _buyButton, _adButton }) Add(button.At(560, 34, 286, 96)).OnClick += Claim;
    }

    static EndlessTreasureService Treasure => PlayerService.EndlessTreasureService;

    public void Show(EndlessTreasureStageCsv stage)
    {
        _stage = stage;
        // Ids start at 1 and layers empty in order: with StageClaimed at 3, layers 1 to 3 are
        // claimed, 4 is next and 5 is still dark.
        bool isClaimed = stage.stageId <= Treasure.StageClaimed, isNext = stage.stageId == Treasure.StageClaimed + 1;
        _back.Sprite = isClaimed || isNext ? s_lit : s_dark;
        _lamp.Sprite = Art.Sprite($"ui/wave-{(isClaimed ? "on" : isNext ? "now" : "off")}");
        _glow.Visible = isNext;
        _number.Text = $"{stage.stageId}";

        _buyButton.SetButtonName(PlayerService.IAPService.GetPriceStringById(stage.ProductId));
        ShowButton(_claimButton, StageType.FREE);
        ShowButton(_buyButton, StageType.IAP);
        ShowButton(_adButton, StageType.AD);
        ShowGoods(isClaimed, isNext);

        void ShowButton(BaseButtonUI button, StageType type)
        {
            button.Visible = !isClaimed && stage.type == type;
            button.SetInteractable(isNext);
        }
    }

    void Claim() => Treasure.ClaimStageReward(_stage.stageId, rewards => UIService.ShowRewards(rewards));

    void ShowGoods(bool isClaimed, bool isNext)
    {
        var rewards = Treasure.GetRewards(_stage);
        for (int i = 0; i < MostGoods; i++)
        {
            var good = _goods[i];
            good.Visible = i < rewards.Count;
            if (!good.Visible) continue;
            // Asks the table's entry, not the resolved reward, so a pick can still be changed
            // until the layer is claimed. The highlight below asks the resolved reward, so it goes
            // out after a pick.
            bool isChoice = !isClaimed && _stage.rewards[i].IsChoice;
            // Closures share the loop variable, which ends at MostGoods, so each click action
            // needs its own copy.
            int slot = i;
            good.InitData(rewards[i], isShowPreview: !isChoice);
            good.SetOnClick(isChoice ? () => Choose(slot, rewards[slot]) : () => { });
            good.IsTaken = isClaimed;
            // Highlights a reward that the player still has to choose.
            good.IsSelected = isNext && rewards[i].IsChoice;
            good.Alpha = isClaimed || isNext ? 1 : 0.72f;
        }
    }

    void Choose(int slot, ResourceItem current)
    {
        // The cell may show another layer by the time the player picks. The pick goes to the layer
        // captured here, while Show redraws whichever layer the cell then holds.
        var stage = _stage;
        var pool = ResourceService.GetCustomizeRewards(stage.rewards[slot].ResourceId);
        pool.RemoveAll(current.Equals);
        UIService.OpenModalAsync(ModalType.modal_select_customize_reward, args: new SelectRewardData(pool, chosen =>
        {
            Treasure.SetSelectedReward(stage.stageId, slot, chosen);
            Show(_stage);
        })).Forget();
    }
}
