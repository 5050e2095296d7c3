using System.Globalization;
using Pet;
using Skills;
using Utils;

namespace Treasures;

/// <summary>How a treasure helps while it hangs in its place.</summary>
public enum TreasureHelp
{
    always,
    /// <summary>Casts a skill again and again.</summary>
    cast,
    cast_once_a_wave,
    /// <summary>Helps while the effects of a certain skill last.</summary>
    while_running,
    each_wave,
    low_health,
}

/// <summary>Condition under which a treasure helps at all.</summary>
public enum TreasureTrigger
{
    none = 0,
    /// <summary>Enough pets of a certain kind are equipped.</summary>
    equip_pet_type = 1,
    /// <summary>A certain skill from the player's skill bar is running.</summary>
    skill_active = 2,
    equip_pet_id = 3,
}

/// <summary>A marked word in a treasure's text, and the pets or skills that it stands for.</summary>
public sealed record TreasureWord(ResourceType Type, List<int> Ids, string Title);

/// <param name="TargetId">The pet, the kind of pets or the skill for which the trigger waits.</param>
/// <param name="Needed">Number of pets of that kind that have to be equipped.</param>
/// <param name="Value">Seconds between casts, seconds from a wave's beginning to the help, or share of health at which the help begins.</param>
public sealed record TreasureSkill(
    TreasureHelp Help, SkillEffectDataCsv Effect, float Value = 0, float ValuePerLevel = 0,
    TreasureTrigger Trigger = TreasureTrigger.none, int TargetId = 0, int Needed = 0)
{
    public bool IsPassive => Help == TreasureHelp.always;

    public bool WaitsForSkill => Trigger == TreasureTrigger.skill_active;
    public bool WaitsFor(int skillId) => WaitsForSkill && TargetId == skillId;

    /// <summary>Whether the pets that the treasure needs, if any, are equipped.</summary>
    public bool HasItsPets => Trigger switch
    {
        TreasureTrigger.equip_pet_type =>
            PlayerService.PetService.GetEquippedPetTypeByNumber().GetValueOrDefault((PetType)TargetId) >= Needed,
        TreasureTrigger.equip_pet_id => PlayerService.PetService.GetPetEquipped().Contains(TargetId),
        _ => true,
    };

    public float GetValue(int level) => Value + ValuePerLevel * (level - TreasureKind.FirstLevel);
    public EffectData GetEffect(int level) => Effect.AtLevel(level);

    /// <summary>
    /// Reads a skill from curves.json: "gold 0.05 0.002" is an effect, its value and what each level adds. A condition may stand in front, such as
    /// "with_pets bat 2" or "while 104". With "each_wave 3" and "low_health 0.3", the last number is the effect's duration in seconds.
    /// </summary>
    internal static TreasureSkill Read(string words)
    {
        const float FasterPerLevel = -0.1f;
        string[] word = words.Split(' ');
        return word[0] switch
        {
            "cast" => new(TreasureHelp.cast, Cast(1), Number(2), FasterPerLevel),
            "once_a_wave" => new(TreasureHelp.cast_once_a_wave, Cast(1)),
            "while" => new(TreasureHelp.while_running, Effect(2), Trigger: TreasureTrigger.skill_active, TargetId: (int)Number(1)),
            "with_pet" => new(TreasureHelp.always, Effect(2), Trigger: TreasureTrigger.equip_pet_id, TargetId: (int)Number(1)),
            "with_pets" => new(TreasureHelp.always, Effect(3),
                Trigger: TreasureTrigger.equip_pet_type, TargetId: (int)Enum.Parse<PetType>(word[1]), Needed: (int)Number(2)),
            "each_wave" => new(TreasureHelp.each_wave, Lasting(2), Number(1)),
            "low_health" => new(TreasureHelp.low_health, Lasting(2), Number(1)),
            _ => new(TreasureHelp.always, Effect(0)),
        };

        float Number(int place) => float.Parse(word[place], CultureInfo.InvariantCulture);
        SkillEffectDataCsv Cast(int place) => new(Curves.Effect("cast_skill", 1) with { effectTargetId = (int)Number(place) }, 0);
        SkillEffectDataCsv Effect(int place) => new(Curves.Effect(word[place], Number(place + 1)), Number(place + 2));
        SkillEffectDataCsv Lasting(int place)
        {
            var row = Effect(place);
            return row with { effect = row.effect with { effectDuration = Number(place + 3) } };
        }
    }

    // --- Description for the player ---

    public ClickableTextDescriptionMessage GetDescription(int id, string key, int level)
    {
        var (value, effect) = (GetValue(level), GetEffect(level));
        var words = new Dictionary<string, int>();
        for (int link = 0; link < 2; link++)
            if (GetWord(link) is { } word) words[word.Title] = link;
        string text = GetLocalizedString(
            key, Needed, TitleOf(0), Percent(value), value, TitleOf(1), Percent(effect.effectValue), effect.effectValue, effect.effectDuration);
        return new(id, text, words);

        string TitleOf(int link) => GetWord(link)?.Title ?? "";
        static string Percent(float share) => string.Create(PlayerCulture, $"{share * 100:0.##}%");
    }

    /// <param name="link">0 for the word of the trigger, 1 for the word of the effect's target.</param>
    public TreasureWord? GetWord(int link) => link == 0
        ? Trigger switch
        {
            TreasureTrigger.equip_pet_type => PetsOfType(TargetId),
            TreasureTrigger.skill_active => One(ResourceType.skill, TargetId),
            TreasureTrigger.equip_pet_id => One(ResourceType.pet, TargetId),
            _ => null,
        }
        : Effect.effect.effectType switch
        {
            EffectType.skill_damage_change or EffectType.use_skill => One(ResourceType.skill, Effect.effect.effectTargetId),
            EffectType.use_skill_type => SkillsOfRarity((RarityEnum)Effect.effect.effectTargetId),
            EffectType.pet_type_attack_speed_change or EffectType.pet_type_attack_change => PetsOfType(Effect.effect.effectTargetId),
            _ => null,
        };

    static TreasureWord One(ResourceType type, int id) => new(type, [id], GetLocalizeResourceName(type, id));

    static TreasureWord SkillsOfRarity(RarityEnum rarity) =>
        new(ResourceType.skill, PlayerService.SkillService.GetAllSkillsWithRarity(rarity), GetLocalizedString($"{rarity}"));

    static TreasureWord PetsOfType(int type) => new(ResourceType.pet,
        [.. Singleton.Of<LoadResourceService>().LoadCsv<PetConfigData>().GetPetIdByType((PetType)type)],
        GetLocalizedString($"pet_type_name_{(PetType)type}"));
}
