using Collectibles;

namespace Gacha;

/// <summary>Offers to equip summoned items that are better than the equipped ones, the best first.</summary>
sealed class TakeAlong : Widget
{
    BaseButtonUI? _button;

    public HashSet<ResourceItem> Found { get; } = [];

    /// <summary>Each offer has a new button, so that a quick second tap does not accept an offer that the player has not read.</summary>
    public void Offer()
    {
        _button?.Object.Destroy();
        _button = null;
        if (Found.Where(item => PlacesOf(item).WouldImprove(item.ResourceId))
            .MaxBy(item => (RarityService.GetRank(item), item.ResourceId)) is not { } found) return;
        // The player may own something even better that is not equipped.
        var best = new ResourceItem(found.ResourceType, PlacesOf(found).BestUnequipped.First(), 1);
        var places = PlacesOf(best);
        int leaving = places[places.FindRoom()];
        _button = Add(new BaseButtonUI(ButtonLook.Claim) { Stake = Stake.Much }.Fill());
        _button.Add(Pieces.Text(Styles.OnBattle with { Size = 38 }, GetLocalizedString("equip"), Align.Center).At(104, 16, 238, 56));
        _button.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizeResourceName(best.ResourceType, best.ResourceId), Align.Center).At(104, 74, 238, 40));
        var icon = new Image(LoadSpriteService.LoadIcon(best.ResourceType, best.ResourceId)) { KeepShape = true };
        _button.Add(icon.Anchored(0, 0.5f, 92, 92, 56, 6));
        _button.OnClick += () => Take(best);
        if (leaving == CollectibleKind.None) return;
        string makesRoom = GetLocalizedString("makes_room", GetLocalizeResourceName(best.ResourceType, leaving));
        _button.Add(Pieces.Text(Styles.OnBattleSmall, makesRoom, Align.Center).At(0, 144, 360, 40).Named("makes_room"));
    }

    static Places PlacesOf(ResourceItem item) => CollectibleWiring.KindOf(item.ResourceType).Places;

    void Take(ResourceItem item)
    {
        var places = PlacesOf(item);
        if (UIService.Refuses(places.Equip(item.ResourceId, places.FindRoom()))) return;
        Offer();
        AudioUtil.PlaySfx(AudioClipName.equip);
    }
}
