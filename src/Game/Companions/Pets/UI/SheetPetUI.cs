/*
 * Joins a scene of pet places with the list of pets on the cloth below. The constructor builds
 * both and subscribes Reload to the page, and WillEnter opens the page with the caller's
 * arguments. On each Reloaded event the sums and the glow are read afresh from PetService, so this
 * view keeps no pet state of its own.
 */
using Collectibles;

namespace Pet;

/// <summary>The pets that are taken along, on a lamp post, above the list of all pets.</summary>
public sealed class SheetPetUI : RoomFrame
{
    const int Columns = 5;
    const float ClothTop = 806, Width = 1032, Gap = 30, RowGap = 12;
    static readonly Color s_dusk = Color.Parse("#3B2452").Fade(0.34f);

    readonly SumRow _sums;
    readonly CollectiblePage _page;
    /// <summary>Glow on the leading pet's dish while the dish is empty.</summary>
    readonly Image _call;

    public SheetPetUI() : base("bg10", ClothTop)
    {
        _sums = Cloth.Add(new SumRow().At(24, 26, Width, 74));
        _page = Cloth.Add(new CollectiblePage(PlayerService.PetService.Pets, () => new PetElement(), new(Gap, RowGap), Columns, Width,
            new BoardPetSelecting(), bottom: 38));
        _page.Fill(0, 108);
        _page.Reloaded += Reload;

        Scenery.Land!.Fill(0, -100).Add(new Image { Tint = s_dusk }.Fill());
        _call = Picture.Add(new Image("fx/glow") { Tint = Palette.Accent }.At(290, 110, 500, 500));
        // The order of adding is the drawing order: the post goes in just before the leading dish,
        // so dishes added earlier lie beneath it.
        foreach (int slot in PlayerService.PetService.Pets.Places.All.Reverse())
        {
            // The leading pet's dish is drawn over the post.
            if (slot == PetConstant.PET_SLOT_LEADER) Picture.Add(new Image("pets/post").At(440, 368, 200, 560));
            Picture.Add(new PetEquippedSlotUI(slot, _page));
        }
    }

    public override Task WillEnter(object?[] args)
    {
        _page.Open(args);
        return Task.CompletedTask;
    }

    void Reload()
    {
        _call.Visible = PlayerService.PetService.Pets.Places[PetConstant.PET_SLOT_LEADER] == PetConstant.PET_NONE;
        var (attack, attackSpeed) = PlayerService.PetService.GetTeamStats();
        // The third sum comes from the stats of owned pets, not from the team's stats, and shows
        // only their attack part as a percentage.
        var owned = PlayerService.PetService.Pets.GetAllOwnedStats().GetStat(StatType.attack);
        _sums.Show(
            (Art.Sprite("icons/sword"), Stats.TextOf(StatType.attack, attack), GetLocalizedString("pets_attack")),
            (Art.Sprite("icons/speed"), Stats.TextOf(StatType.attack_speed, BigNumber.Normal(attackSpeed)), GetLocalizedString("pets_attack_speed")),
            (Art.Sprite("icons/paw"), $"+{owned.GetValueTextInPercent()}", GetLocalizedString("pets_owned")));
    }
}
