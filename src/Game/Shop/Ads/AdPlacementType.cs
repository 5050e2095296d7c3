namespace Ads;

/// <summary>
/// What the player gets for an advertisement. The names are sent to the advertising network, and to the tasks that count advertisements.
/// </summary>
public enum AdPlacementType
{
    @default, moving_ad, idle_reward, booster, angry_giant_event_enter_battle, gacha_item, gacha_skill, gacha_pet, daily_quest,
    research_reduce_time, roulette, shop_daily_free, ring_dungeon_refresh_card, dungeon_get_key, x2_speed, exp_shard, tower_torch, mail_ad,
    mine, land, mine_retry_level, zodiac_ad_ticket, first_ad_bonus, angry_giant_refresh_shop,
}
