namespace Quests;

/// <summary>What the player has to do. With a <see cref="QuestTarget"/>, it names a kind of task in <see cref="QuestKinds"/>.</summary>
public enum QuestType
{
    enhance, try_any_mode, clear_mode, clear_any_mode, defeat_enemy, summon, summon_event, watch_ad, complete, daily_login, weekly_login,
    earn_currency, use_currency, obtain_idle_reward, receive_booster, dismantle_item, world_land_level_reach, destroy_tower_fog,
}

/// <summary>What a <see cref="QuestType"/> is about, such as a skill or a dungeon.</summary>
public enum QuestTarget
{
    none, stat, campaign, dungeon_gem, dungeon_gold, dungeon_relic, dungeon_trait, dungeon_ring, enemy_campaign, item, skill, pet, ring,
    campaign_wave, daily_quest, money, relic, hero_level, research, movable_ad,
}

/// <summary>What a task asks for.</summary>
/// <param name="targetId">Id of a stat, a stage or a land, for example, depending on the kind of task.</param>
public readonly record struct QuestData(QuestType questType, QuestTarget questTarget, int targetId, int requireNumber)
{
    public bool IsSummon => questType is QuestType.summon or QuestType.summon_event;

    /// <summary>Key of the text. Tasks about a stat append the stat's name.</summary>
    public string LocalizeKey => questTarget == QuestTarget.none ? $"{questType}" : $"{questType}_{questTarget}";
}
