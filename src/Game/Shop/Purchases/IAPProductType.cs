namespace IAP;

/// <summary>The kinds of products that the store sells. Each kind in use has one feature that delivers it (<see cref="StoreProducts"/>).</summary>
public enum IAPProductType
{
    undefined = -1,
    battle_pass = 1, shop_bundle, shop_special, shop_limited, shop_gems, membership, mine_market, mine_special_pack, world_land_pack,
    zodiac_pack, segment, ultimate_guardian_pack, newbie_gift, endless_treasure,
}
