/*
 * Turns ids, enum members and names into a path of the form folder/name and fetches the picture
 * there through Art.Sprite. The small methods each fix a folder and a naming pattern, so they must
 * change together with the names of the picture files. LoadIcon sits on top of them and chooses
 * one by the type of a reward. Types it does not list are looked up in a table that features fill
 * through AddIcon, which has to happen before their icons are asked for.
 */
namespace Sprites;

/// <summary>
/// Finds the icons of rewards, heroes, stats and more. The atlas "spriteatlas-icon_pet" is the folder content/art/icon_pet. The picture for an enum's
/// member is named after it.
/// </summary>
public static class LoadSpriteService
{
    /// <summary>
    /// Filled by AddIcon and read only in the last case of LoadIcon. A function registered for a
    /// type that LoadIcon lists itself is therefore not called there.
    /// </summary>
    static readonly Dictionary<ResourceType, Func<int, Sprite?>> s_icons = [];

    /// <summary>
    /// Cuts off the first 12 characters, the length of "spriteatlas-", without comparing them:
    /// "spriteatlas-icon_pet" gives the folder "icon_pet". A shorter atlas name makes the range
    /// throw.
    /// </summary>
    public static Sprite LoadSprite(string name, string atlas) => Of(atlas["spriteatlas-".Length..], name);
    public static Sprite LoadSprite(string name) => Of("icons", name);

    public static Sprite LoadSkillIconSquare(int skillId) => Of("icon_skill", $"skill_icon_square_{skillId}");
    public static Sprite LoadPetIcon(int petId) => Of("icon_pet", $"{petId}");
    public static Sprite LoadHeroIcon(int heroId) => Of("icon_hero", $"{heroId}");
    public static Sprite LoadHeroSkillIcon(int heroId) => Of("icon_hero_skill", $"{heroId}");
    /// <summary>
    /// An enum value is formatted as its member's name, so renaming a member changes the path. The
    /// parameter is a plain Enum, which lets this class work without knowing the type.
    /// </summary>
    public static Sprite LoadHeroRarityIcon(Enum heroRarityType) => Of("icon_rarity", $"{heroRarityType}");
    public static Sprite LoadHolderRaritySprite(RarityEnum rarity) => Of("box_rarity", $"{rarity}");
    public static Sprite LoadWeaponIcon(int id) => Of("equipment_weapon", $"weapon_icon_{id}");
    public static Sprite LoadArmorIcon(int id) => Of("equipment_armor", $"armor_icon_{id}");
    public static Sprite LoadRingIcon(int ringSkillId) => Of("icon_ring", $"{ringSkillId}");
    public static Sprite LoadMasteryNodeIcon(Enum effectType, Enum statType) => Of("icon_mastery", $"{effectType}_{statType}");
    /// <summary>
    /// Lower case by the invariant rules, because the file names are in lower case whatever the
    /// member's spelling, and the device's language must not change the result.
    /// </summary>
    public static Sprite LoadRelicIcon(Enum relicType, int id) => Of("icon_relic", $"{relicType}_{id}".ToLowerInvariant());
    public static Sprite LoadArtifactIcon(Enum artifactType, int id) => Of("icon_artifact", $"{artifactType}_{id}".ToLowerInvariant());
    /// <summary>Returns the symbol of a kind of equipment, such as "weapon_icon_type" or "ring_icon_type_default".</summary>
    public static Sprite LoadIconType(string spriteName) => Of("icon_type", spriteName);
    public static Sprite LoadStatIcon(Enum statType) => Of("stat_type", $"{statType}");
    /// <summary>
    /// A value without a member is formatted as its number, so an id of 99 that LoadIcon casts to
    /// an undefined MoneyType asks for "icon_currency/99".
    /// </summary>
    public static Sprite LoadCurrencyIcon(MoneyType type) => Of("icon_currency", $"{type}");
    public static Sprite LoadTowerChestIcon(MiniGameChestType type) => Of("icon_tower_chest", $"{type}");
    public static Sprite LoadTraitSynergyIcon(Enum traitSynergy) => Of("icon_trait_synergy", $"{traitSynergy}");
    /// <summary>
    /// Shares its folder with LoadHeroRarityIcon, so members of the same name in both enums show
    /// the same picture.
    /// </summary>
    public static Sprite LoadTraitRarityIcon(Enum traitRarity) => Of("icon_rarity", $"{traitRarity}");
    public static Sprite LoadGachaChestIcon(GachaChestType chestType) => Of("icon_gacha_chest", $"{chestType}");
    public static Sprite LoadAngryGiantRankIcon(Enum rankType) => Of("angry_giant_rank", $"{rankType}");
    public static Sprite LoadDungeonBackground(Enum gameplayMode) => Of("background_dungeon", $"{gameplayMode}");
    public static Sprite LoadRingDungeonModeImage(Enum modeDifficult, int modeId) => Of("ring_dungeon", $"{modeDifficult}_{modeId}");
    public static Sprite LoadPowerUpIcon(bool isUp) => Of("power", isUp ? "power_up_icon" : "power_down_icon");
    public static Sprite LoadPowerArrowIcon(bool isUp) => Of("power", isUp ? "power_up_arrow" : "power_down_arrow");
    public static Sprite LoadAutoBoosterIcon() => Of("icon_booster", "auto_booster_icon");
    /// <summary>
    /// The number alone is the name here, while the active and inactive pictures of the same
    /// booster add a suffix: 3, 3_active and 3_deactive.
    /// </summary>
    public static Sprite LoadAutoBoosterIcon(int id) => Of("icon_booster", $"{id}");
    public static Sprite LoadBoosterIconActive(string value) => Of("icon_booster", $"{value}_icon_active");
    public static Sprite LoadBoosterActive(int boosterId) => Of("icon_booster", $"{boosterId}_active");
    public static Sprite LoadBoosterDeactive(int boosterId) => Of("icon_booster", $"{boosterId}_deactive");
    public static Sprite LoadMinerIconItemNonConsumable(Enum type) => Of("miner_icon", $"{type}");
    public static Sprite LoadMinerIconItemConsumable(Enum type) => Of("miner_icon", $"{type}");
    public static Sprite LoadMineIconMoney() => Of("miner_icon", "icon_money");
    public static Sprite LoadObstacle(int id) => Of("miner_obstacle", $"mine_icon_obstacle_{id}_2u");
    /// <summary>
    /// The id is a position in the localized word, counted from 1. With the word "CAT", id 2 gives
    /// "event_letter/A", while 0 or 4 lies outside the word and gives the number itself as the
    /// name. The case of the letter is kept. LoadEventLetterLetter uses the same folder and differs
    /// only in the word.
    /// </summary>
    public static Sprite LoadThanksgivingLetter(int id) => LoadLetter(GetLocalizedString("event_thanksgiving_word"), id);
    public static Sprite LoadThanksgivingTicket() => Of("thanksgiving", $"{ResourceType.thanksgiving_ticket}");
    public static Sprite LoadEventLetterLetter(int id) => LoadLetter(GetLocalizedString("event_letter_word"), id);
    public static Sprite LoadEventLetterTicket() => Of("event_letter", $"{ResourceType.event_letter_ticket}");
    public static Sprite LoadWorldLandClass(Enum worldLandClass) => Of("icon_world_land_class", $"{worldLandClass}");
    /// <summary>
    /// Lands and land classes share a folder. They stay apart because lands are named by number and
    /// classes by member.
    /// </summary>
    public static Sprite LoadLandIcon(int landId) => Of("icon_world_land_class", $"{landId}");
    public static Sprite LoadZodiacStarRarity(RarityEnum rarity) => Of("icon_zodiac", $"{rarity}");
    /// <summary>
    /// Positions 1 to 3 have their own pictures, and 4 and beyond share one: position 27 gives
    /// "rank_4". There is no lower limit, so position 0 would ask for "rank_0".
    /// </summary>
    public static Sprite LoadLeaderboardHolderRank(int position) => Of("leaderboard", $"rank_{Math.Min(position, 4)}");
    public static Sprite LoadLeaderboardIconDifficulty(int difficulty) => Of("leaderboard", $"{difficulty}");
    public static Sprite LoadIconIncrease(ResourceType resourceType) => Of("increase_icon", $"{resourceType}");
    public static Sprite LoadRemoveAdIcon() => LoadSprite("icon_remove_ad");
    public static Sprite LoadAllDungeonKeyIcon() => LoadSprite("all_dungeon_key");

    /// <summary>
    /// The type decides what the id means: a number in a file name, a value to cast to an enum, a
    /// position in a word, or nothing at all, as for remove_ads. The case with two bounds compares
    /// the numeric values of ResourceType, so a member inserted between those bounds gets an
    /// increase icon unless an earlier case names it. The result is null if the type is neither
    /// listed nor registered, or if the registered function returns null.
    /// </summary>
    public static Sprite? LoadIcon(ResourceType resourceType, int id) => resourceType switch
    {
        ResourceType.money => LoadCurrencyIcon((MoneyType)id),
        ResourceType.pet => LoadPetIcon(id),
        ResourceType.gear_weapon => LoadWeaponIcon(id),
        ResourceType.gear_armor => LoadArmorIcon(id),
        ResourceType.skill => LoadSkillIconSquare(id),
        ResourceType.mini_game_chest => LoadTowerChestIcon((MiniGameChestType)id),
        ResourceType.gacha_chest => LoadGachaChestIcon((GachaChestType)id),
        ResourceType.item_random => LoadSprite("gift"),
        ResourceType.customize_reward => LoadSprite("choice"),
        ResourceType.hero => LoadHeroIcon(id),
        ResourceType.remove_ads => LoadRemoveAdIcon(),
        ResourceType.auto_booster => LoadAutoBoosterIcon(),
        ResourceType.all_dungeon_key => LoadAllDungeonKeyIcon(),
        ResourceType.thanksgiving_letter => LoadThanksgivingLetter(id),
        ResourceType.thanksgiving_ticket => LoadThanksgivingTicket(),
        ResourceType.land => LoadLandIcon(id),
        ResourceType.zodiac_star_random => LoadZodiacStarRarity((RarityEnum)id),
        ResourceType.event_letter_letter => LoadEventLetterLetter(id),
        ResourceType.event_letter_ticket => LoadEventLetterTicket(),
        >= ResourceType.world_pack_increase_idle_reward and <= ResourceType.membership_ring_dungeon_bonus => LoadIconIncrease(resourceType),
        _ => s_icons.GetValueOrDefault(resourceType)?.Invoke(id),
    };

    /// <summary>Registers how to find the picture of a reward whose type needs data of its feature, such as a star's rarity.</summary>
    public static void AddIcon(ResourceType resourceType, Func<int, Sprite?> icon) => s_icons.Register(resourceType, icon, "icon of");

    // A letter's picture is named after the letter, since each language has its own words.
    static Sprite LoadLetter(string word, int id) => Of("event_letter", id > 0 && id <= word.Length ? $"{word[id - 1]}" : $"{id}");

    /// <summary>
    /// The one way to Art from this class; pet 7 arrives here as "icon_pet" and "7" and becomes
    /// "icon_pet/7".
    /// </summary>
    static Sprite Of(string folder, string name) => Art.Sprite($"{folder}/{name}");
}
