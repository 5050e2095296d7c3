/*
 * Turns an effect into the texts and the icon that players see. The full description passes its
 * parts to the text of the effect type, while the short one joins sign, amount and name. Both take
 * the number from ShownValue and the unit from IsShownInPercent, so scaling by 100 and the percent
 * sign go together.
 */
using Pet;

namespace Effects;

public partial struct EffectData
{
    /// <summary>
    /// The enum name itself is the key, so renaming a member of EffectType also changes the text
    /// that is looked up.
    /// </summary>
    public readonly string GetKey() => effectType.ToString();

    /// <summary>Text key of the changed value, for a line that ends with <see cref="GetShortValue"/>.</summary>
    public readonly string NameKey =>
        effectType is EffectType.stat_change or EffectType.base_stat_change ? $"{(StatType)effectTargetId}" : $"name_{GetKey()}";

    /// <summary>
    /// The percent sign is a separate argument from the amount. The duration is cut to whole
    /// seconds: 2.9 becomes 2, and an endless effect passes -1.
    /// </summary>
    public readonly string GetDescription() => GetLocalizedString(
        GetKey(), GetIncrementOrNotLocalized(), GetTargetIdNameLocalized(),
        GetEffectValue(), GetEffectValuePercent(), (int)effectDuration, effectInterval);

    /// <summary>Short description for a label, such as "+50% attack" or "Skills 20% sooner".</summary>
    public readonly string GetShortDescription() => effectType == EffectType.all_skills_cooldown_change && IsLess
        ? GetLocalizedString("skills_sooner", ShortAmount) : $"{GetShortValue()} {GetShortName()}";

    /// <summary>Amount with its sign, such as "+50%".</summary>
    public readonly string GetShortValue() => $"{(IsLess ? '-' : '+')}{ShortAmount}";

    /// <summary>Short name of the changed value.</summary>
    public readonly string GetShortName() => GetLocalizedString(ShortNameKey);

    public readonly string ShortNameKey =>
        $"short_{(effectType is EffectType.stat_change or EffectType.base_stat_change ? $"{(StatType)effectTargetId}" : GetKey())}";

    /// <summary>
    /// Only stat_change and base_stat_change choose the icon by target id; pet_stat_change shows
    /// the same one for every stat.
    /// </summary>
    public readonly Sprite GetIcon() => effectType switch
    {
        EffectType.stat_change or EffectType.base_stat_change => LoadSpriteService.LoadStatIcon((StatType)effectTargetId),
        EffectType.pet_stat_change => LoadSpriteService.LoadSprite("paw"),
        EffectType.campaign_gold_earn => LoadSpriteService.LoadSprite("coin"),
        EffectType.all_skill_change_attack => LoadSpriteService.LoadSprite("ember"),
        EffectType.boss_damaged_change => LoadSpriteService.LoadSprite("crown"),
        EffectType.boss_battle_time => LoadSpriteService.LoadSprite("hourglass"),
        EffectType.all_skills_cooldown_change => LoadSpriteService.LoadSprite("cycle"),
        EffectType.hero_dodge => LoadSpriteService.LoadSprite("boot"),
        _ => LoadSpriteService.LoadSprite("star"),
    };

    public readonly string GetIncrementOrNotLocalized()
    {
        // A multiply_percent amount is a factor, so its direction depends on which side of 1 it
        // lies: 1.2 is an increase, 0.8 a decrease. Exactly 1 gives no word, like the type none.
        string? key = effectCalculation switch
        {
            CalculationType.add or CalculationType.multiply_add or CalculationType.multiply_each => LocalizeConstant.INCREASE,
            CalculationType.sub or CalculationType.multiply_sub => LocalizeConstant.DECREASE,
            CalculationType.multiply_percent when effectValue > 1 => LocalizeConstant.INCREASE,
            CalculationType.multiply_percent when effectValue < 1 => LocalizeConstant.DECREASE,
            _ => null,
        };
        return key == null ? "" : GetLocalizedString(key);
    }

    public readonly string GetTargetIdNameLocalized()
    {
        // The effect type decides how the target id is read; for the remaining types it is ignored
        // and the name stays empty.
        string? key = effectType switch
        {
            EffectType.stat_change or EffectType.base_stat_change or EffectType.pet_stat_change => ((StatType)effectTargetId).ToString(),
            EffectType.skill_damage_change => $"skill_name_{effectTargetId}",
            EffectType.pet_type_attack_speed_change or EffectType.pet_type_attack_change => $"pet_type_name_{(PetType)effectTargetId}",
            _ => null,
        };
        return key == null ? "" : GetLocalizedString(key);
    }

    public readonly string GetEffectValue() => ShownValue.ToString("0.##", PlayerCulture);

    public readonly string GetEffectValuePercent() => IsShownInPercent ? "%" : "";

    readonly bool IsLess => effectCalculation is CalculationType.sub or CalculationType.multiply_sub;

    /// <summary>
    /// Keeps one decimal only below 10: a multiply_add of 0.075 gives "7.5%" with a decimal point
    /// or comma by culture, but 0.256 gives "26%".
    /// </summary>
    readonly string ShortAmount =>
        $"{ShownValue.ToString(ShownValue < 10 ? "0.#" : "0", PlayerCulture)}{GetEffectValuePercent()}";

    readonly float ShownValue => effectType == EffectType.ring_rarity_up ? 1 : IsShownInPercent ? effectValue * 100 : effectValue;

    /// <summary>
    /// The first two arms cover values that are fractions themselves, so even a plain add of 0.05
    /// to critical_chance shows as 5%. Other stats fall through to the last arm, which relies on
    /// the enum order: multiply_percent and all types after it count as percentages.
    /// </summary>
    readonly bool IsShownInPercent => effectType switch
    {
        EffectType.hero_dodge or EffectType.all_skill_change_attack or EffectType.skill_damage_change => true,
        EffectType.stat_change or EffectType.base_stat_change or EffectType.pet_stat_change
            when (StatType)effectTargetId is StatType.critical_chance or StatType.critical_damage => true,
        _ => effectCalculation >= CalculationType.multiply_percent,
    };
}
