/*
 * Identifies dialogs by member name, as BackKeyHelper does when it compares nameof strings with
 * the name of an open modal. The numbers are explicit only where a run starts anew; the other
 * members count on from their predecessor. A new member at the very end leaves the existing
 * numbers as they are, while one in the middle of a run moves the rest of that run.
 */
namespace UI;

/// <summary>Names of the dialogs in <see cref="Templates"/>. Some are not in use.</summary>
public enum ModalType
{
    /// <summary>
    /// No member is 0, so a default ModalType matches no dialog and its ToString gives "0" instead
    /// of a name.
    /// </summary>
    modal_cheat = 1, modal_gear_weapon = 3, modal_gear_armor, modal_dungeon_trait_level_select, modal_dungeon_level_select,
    modal_login = 8, modal_idle_rewards, modal_idle_rewards_extra, modal_ring, modal_dungeon_ring_level_select,
    modal_dungeon_ring_creating_detail, modal_booster, modal_event_angry_giant, modal_event_angry_giant_reward,
    /// <summary>
    /// modal_event_angry_giant_shop comes to 18, and the run starts anew at 20.
    /// </summary>
    modal_event_angry_end_season, modal_event_angry_giant_shop, modal_events = 20, modal_battle_pass, modal_battle_pass_purchase,
    modal_event_angry_giant_instruction, modal_on_unlock_feature, modal_mini_game_instruction_2, modal_membership,
    modal_membership_daily_bonus, modal_select_language, modal_gacha_ad_confirm, modal_ascension, modal_fuse_enhance, modal_swap_hero,
    modal_miner_market, modal_artifact_detail, modal_artifact_description_detail, modal_artifact_collection, modal_artifact_main,
    modal_lunar_event_new_year, modal_event_summon, modal_land_detail, modal_world_x2_boost, modal_land_hero_binding,
    modal_world_reward_receive, modal_world_level, modal_mine_instruction_2, modal_not_enough_elder_stone, modal_zodiac_main,
    modal_zodiac_type, modal_zodiac_star, modal_zodiac_instruction, modal_not_enough_zodiac_ticket, modal_zodiac_show_rewards,
    /// <summary>
    /// modal_zodiac_show_rewards ends its run at 52. After 55 the numbers jump to 96, so 56 to 95
    /// have no member, nor do 97 and 100.
    /// </summary>
    modal_select_customize_reward = 55, modal_skill_detail = 96, modal_relic_detail = 98, modal_relic_description_detail,
    modal_pet_detail = 101, modal_dungeon_clear_reward, modal_pop_up_confirm, modal_pop_up_warning = 105, modal_trait_synergy,
    modal_trait_info, modal_relic_collection, modal_reic_new_unlocked, modal_weapon_detail, modal_armor_detail,
    modal_gacha_rate_info = 113, modal_linking, modal_daily_quest, modal_show_rewards, modal_alchemy, modal_diary, modal_roulette,
    modal_show_rewards_roulette, modal_confirm_watch_ad_idle_reward, modal_setting, modal_coupon, modal_account,
    modal_mini_game_clear_floor, modal_ring_confirm_dismental, modal_mini_game, modal_pop_up_confirm_watch_ad,
    /// <summary>
    /// modal_gacha_show_rewards is 130, so 131 is skipped.
    /// </summary>
    modal_mini_game_instruction, modal_gacha_show_rewards, modal_mail = 132, modal_confim_view_movable_ads, modal_booster_vip,
    modal_mastery_instruction, modal_not_enough_exp_shard, modal_not_enough_torch, modal_mini_game_auto_rewards, modal_rename,
    /// <summary>
    /// modal_mine_merchant, here 141, is one of the modals that BackKeyHelper lists as not to be
    /// closed by Escape.
    /// </summary>
    modal_preview_hero_battle_pass, modal_mine_merchant, modal_alchemy_completed, modal_sweep_confirm, modal_preview_weapon,
    modal_preview_armor, modal_preview_skill, modal_preview_pet, modal_preview_rewards, modal_mine, modal_mine_select_hero,
    /// <summary>
    /// modal_mine_lose_area, here 153, is also on BackKeyHelper's list for Escape.
    /// </summary>
    modal_mine_merchant_instruction, modal_mine_clear_area, modal_mine_lose_area, modal_mine_area_instruction,
    modal_mine_market_instruction, modal_mine_target, modal_mine_special_pack, modal_mine_confirm_buy_crystal, modal_mine_area_info,
    modal_not_enough_dungeon_key, modal_not_enough_ore, modal_thanksgiving_collect, modal_thanksgiving_gacha, modal_mine_select_area,
    /// <summary>
    /// The long run from 132 ends here with modal_dungeon_ring_select_hero at 165, before the jump
    /// to 200.
    /// </summary>
    modal_dungeon_ring_select_hero, modal_event_new_year = 200, modal_not_enough_candy, modal_event_letter_collect,
    modal_event_letter_gacha, modal_leaderboard_preview_rewards = 205, modal_leaderboard, modal_newbie_gift, modal_preview_hero,
    modal_endless_treasure, modal_not_enough_soul, modal_orchard_instruction, modal_hero_joins,
}
