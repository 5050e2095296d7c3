/*
 * Lists a BoosterElement for each configured booster, then the panel of the Friends of the Lamp.
 * The constructor decides once, on opening, whether to add the shop button. DidPushEnter then runs
 * with the content in place, so the tutorial hand can look up its target by path.
 */
using Campaign;

namespace Booster;

/// <summary>The three boosters on a shop counter.</summary>
public sealed class ModalBooster : ModalFrame
{
    public ModalBooster() : base(GetLocalizedString("booster"))
    {
        var boosters = PlayerService.BoosterService;
        foreach (var booster in boosters.Config.BuffConfig.Keys) Body.Add(new BoosterElement(booster));
        Body.Add(new BoosterVipController());
        // The offer appears only while no auto booster time remains and the special shop can be
        // reached.
        if (boosters.GetAutoBoosterRemainTime() == 0 && PlayerService.DirectionService.Has(DirectionType.shop_special)) AddOffer();
    }

    /// <summary>After a lost boss fight, a hand points to a booster if boosters would help most.</summary>
    public override void DidPushEnter(object?[] args)
    {
        if (PlayerService.CampaignService.LostBoss is not { Remedy: Remedy.boosters }) return;
        string place = $"{ModalType.modal_booster}/{PlayerService.BoosterService.UsefulAgainstBoss.First()}";
        // The free button is preferred to the film button; if neither is usable, no hand appears.
        if ((TutorialHand.FindUsable($"{place}/free") ?? TutorialHand.FindUsable($"{place}/film")) is { } match) TutorialHand.PointBrieflyAt(match);
    }

    void AddOffer()
    {
        var shop = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("booster_for_ever")).Named("shop");
        AddButtons((shop, 1));
        shop.OnClick += () =>
        {
            Close();
            PlayerService.DirectionService.GotoFeature(DirectionType.shop_special, 1);
        };
    }
}
