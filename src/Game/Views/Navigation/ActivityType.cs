/*
 * Identifies overlays by member name: UIController and BackKeyHelper take nameof of a member and
 * use the string to find or compare a view, so renaming a member changes that string. Members
 * without a number count on from the one before, so inserting one shifts those after it, up to the
 * next explicit number.
 */
namespace UI;

/// <summary>Names of the overlays in <see cref="Templates"/>. Some are not in use.</summary>
public enum ActivityType
{
    activity_start_game, activity_story, activity_toast_notification, activity_gold_drop, activity_data_conflict_select,
    /// <summary>
    /// The explicit numbers leave 5, 6 and 9 without a member.
    /// </summary>
    activity_campaign_win = 7, activity_boss_fight, activity_hub_main_menu = 10, activity_gacha_show_rewards, activity_sleep_mode,
    activity_unlock_feature, activity_campaign_lose, activity_toast_short_reward, activity_campaign_defeated, activity_tutorial_dialog,
    activity_force_update, activity_seven_day_login, activity_movable_ads, activity_toast_power, activity_rate_us,
    /// <summary>
    /// activity_preview_item comes to 25, so 26 to 29 have no member.
    /// </summary>
    activity_first_purchase, activity_honey_moon_suggest, activity_preview_item, activity_show_rewards = 30, activity_loading,
    activity_preview_hero, activity_mid_autumn_suggest, activity_touch_effect, activity_event_halloween_login,
    activity_halloween_suggest, activity_black_friday_suggest, activity_christmas_suggest, activity_valentine_suggest,
    activity_surprise_gift_suggest, activity_first_ad_bonus, activity_idle_rewards, activity_idle_rewards_extra,
    activity_membership_daily_bonus, activity_event_login, activity_woman_day_suggest, activity_segment_suggest,
    activity_easter_suggest, activity_segment_notification, activity_may_day_suggest, activity_children_day_suggest,
}
