namespace Tutorial;

/// <summary>The chapters of the lessons. Their numbers are stored in the cloud and reported to analytics.</summary>
public enum TutorialFeatureType
{
    first_tutorial, story, item_tutorial, skill_tutorial, pet_tutorial, gem_dungeon_tutorial, research_learn_buff, tower_tutorial,
    relic_dungeon_tutorial, trait_dungeon_tutorial, relic_tutorial, trait_tutorial, item_linking_tutorial, event_angry_giant,
    account_linking, mine_instruction_tutorial, zodiac_tutorial, x2_speed, world_land_tutorial, artifact_tutorial, first_tutorial_extra,
    booster_tutorial, mail_tutorial, second_skill, second_pet,
}

public enum TutorialState { not_open, doing, done }

/// <summary>What a step asks the player to do: see <see cref="TutorialGoals"/>. A dialog only has to be heard.</summary>
public enum TutorialType
{
    show_dialog, claim_main_quest, enhance_stat, equip_gear, summon, equip_skill, equip_pet, enter_dungeon, research_learn_buff,
    show_torch_tutorial, relic_find, trait_change, item_linking_enhance, angry_giant_enter_battle, mine_instruction, roll_zodiac,
    world_land_equip_hero, use_x2_speed, buy_artifact, booster, mail, open_account, enhance_gear,
    back_to_road, world_land_look,
}

/// <summary>What opens a chapter.</summary>
public enum TutorialUnlockType { feature_unlocked, main_quest_claimed, completed_tutorial }
