namespace Tutorial;

/// <summary>The chapters. Their numbers are stored and reported.</summary>
public enum TutorialFeatureType
{
    first_tutorial, story, item_tutorial, skill_tutorial, pet_tutorial, gem_dungeon_tutorial, research_learn_buff, tower_tutorial,
    relic_dungeon_tutorial, trait_dungeon_tutorial, relic_tutorial, trait_tutorial, item_linking_tutorial, event_angry_giant, account_linking,
    mine_instruction_tutorial, zodiac_tutorial, x2_speed, world_land_tutorial, artifact_tutorial, first_tutorial_extra, booster_tutorial,
    mail_tutorial,
}

/// <summary>How far the player is with a chapter.</summary>
public enum TutorialState { not_open, doing, done }

/// <summary>What a step asks the player to do: see <see cref="TutorialGoals"/>. One that only says something asks for nothing.</summary>
public enum TutorialType
{
    none, claim_main_quest, enhance_stat, open_main_sheet, open_other_sheet, open_gear_inventory, equip_gear, summon, equip_skill, equip_pet,
    enter_dungeon, open_expedition_function, research_learn_buff, show_torch_tutorial, relic_find, trait_change, open_function_main_menu,
    item_linking_enhance, open_event, angry_giant_enter_battle, angry_giant_enter_shop, open_setting, open_account, mine_instruction, roll_zodiac,
    show_dialog, open_zodiac_star, world_land_equip_hero, world_land_receive_all,
    use_x2_speed = 30, buy_artifact, enhance_gear, booster, mail,
}

/// <summary>What opens a chapter.</summary>
public enum TutorialUnlockType { main_quest_claimable = 1, feature_unlocked, enough_money, main_quest_claimed, completed_tutorial }
