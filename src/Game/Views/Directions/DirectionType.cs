namespace UI;

/// <summary>The places to which a task, a price, a reward or a lock can lead.</summary>
public enum DirectionType
{
    none, summon, dungeon, alchemy, tower, skill, pet, battle_pass, shop_special, shop_bundle, first_purchase, enhance_stat, mine_market,
    mine, guardian_shop, first_ad_bonus, booster,
}
