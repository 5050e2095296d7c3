/*
 * Combines the player's stored skills with the fixed skill table into the numbers that a battle or
 * a description needs. The constructor loads the collection and builds Skills, whose delegates
 * read and write that collection. TryGetSkillEffectDataMessage is the central path: it finds the
 * row, applies the skill's level and then the effects of other features. The cooldown and the
 * description are both taken from its result. The methods at the end pass their calls on to
 * Skills.
 */
using System.Globalization;
using Collectibles;

namespace Skills;

/// <summary>The battle data of the active skills. <see cref="Skills"/> has what they share with other collectibles.</summary>
public sealed class SkillService : PlayerServiceBase<PlayerSkillCollection>
{
    readonly SkillConfigData _skillConfigData = Singleton.Of<LoadResourceService>().LoadCsv<SkillConfigData>();

    public SkillService()
    {
        CreateOrLoadPlayerCollection();
        // The delegates look up Collection at each call, so they follow it if it is replaced. Read
        // gives SKILL_NONE for a slot without an entry, while Write stores an entry even for
        // SKILL_NONE.
        Skills = new CollectibleKind<PlayerSkill>(() => Collection.SkillOwned)
        {
            Table = _skillConfigData,
            Save = SavePlayerCollection,
            NewOwned = MessageId.skill_new_owned,
            Enhanced = MessageId.skill_enhanced,
            Fused = MessageId.skill_fused,
            Detail = ModalType.modal_skill_detail,
            Preview = ModalType.modal_preview_skill,
            Refusals = new Refusals(
                LogicCode.SKILL_NOT_OWNED_YET, LogicCode.SKILL_ALREADY_MAX_LEVEL, LogicCode.SKILL_ALREADY_EQUIPPED,
                LogicCode.SKILL_SLOT_IS_NOT_UNLOCKED),
            Places = new Places(SkillConstant.SKILL_SLOT_MAX)
            {
                Read = slot => Collection.SkillSlots.GetValueOrDefault(slot)?.SkillId ?? SkillConstant.SKILL_NONE,
                Write = (slot, skillId) => Collection.SkillSlots[slot] = new PlayerSkillSlot { SkillSlot = slot, SkillId = skillId },
                Announce = (slot, skillId, _) => this.Pub(MessageId.skill_equipped, new EquipSkillMessage(slot, skillId)),
                Changes = [MessageId.skill_equipped],
                Feature = FeatureType.skill_slot1,
                Placing = new PlacingMessages(
                    MessageId.skill_selecting, MessageId.skill_selecting_cancel, MessageId.skill_selecting_chosen, DirectionType.skill),
            },
        };
    }

    public CollectibleKind Skills { get; }

    /// <summary>Whether the player owns a skill, or can get one by playing on.</summary>
    public bool IsOffered => Skills.OwnedIds.Count > 0 || PlayerService.UnlockFeatureService.IsWithinReach(FeatureType.skill);

    /// <summary>Until the player owns a skill, the skill bar is hidden.</summary>
    public bool OwnsAnySkill => Skills.OwnedIds.Count > 0;

    public override void UpdatePlayerCollection() => CollectibleKind.ReplaceRecord(base.UpdatePlayerCollection, Skills);

    /// <summary>
    /// The invariant culture keeps the key independent of the player's language: id 101 gives
    /// skill_101.
    /// </summary>
    public static string DescriptionKey(int skillId) => string.Create(CultureInfo.InvariantCulture, $"skill_{skillId}");

    // --- In battle ---

    public bool GetAutoSkill() => Collection.AutoSkill;

    public void OnChangeAutoSkill(bool isAuto)
    {
        Collection.AutoSkill = isAuto;
        SavePlayerCollection();
    }

    /// <summary>Returns a skill's battle data, changed by the effects of other features. A skill that is not owned counts as level 1.</summary>
    public bool TryGetSkillEffectDataMessage(int skillId, out SkillEffectDataMessage message)
    {
        // For an id without a row the message stays at its default, where effects is null, so
        // callers must test the result before they use it.
        message = default;
        if (!_skillConfigData.TryGetSkillEffectConfig(skillId, out var row)) return false;
        message = new SkillEffectDataMessage(row, GetSkillLevel(skillId));
        var effects = PlayerService.EffectService;
        // The damage passed on already includes the growth of the skill's level.
        message.SetSkillDamage(effects.GetAllSkillChangeAttack(message.skillDamage, skillId));
        // The floor is a share of the row's own cooldown: with 10 seconds and a share of 0.2,
        // effects that would leave 1.5 seconds leave 2.
        message.SetSkillCooldown(Math.Max(
            row.skillCooldown * SkillConstant.SHORTEST_COOLDOWN, effects.GetAllSkillsCooldownChange(row.skillCooldown)));
        return true;
    }

    /// <summary>
    /// An id without a row gives 0.
    /// </summary>
    public float GetCooldownTime(int skillId) => TryGetSkillEffectDataMessage(skillId, out var message) ? message.skillCooldown : 0;

    public string GetSkillDescription(int skillId) => TryGetSkillEffectDataMessage(skillId, out var message)
        ? GetLocalizedString(DescriptionKey(skillId), message.GetParam())
        : "";

    // --- For other features ---

    public bool IsOwnedSkill(int skillId) => Skills.IsOwned(skillId);
    public int GetSkillLevel(int skillId) => Skills.GetLevel(skillId);
    public int GetSkillFragmentOwned(int skillId) => Skills.GetCopies(skillId);
    public RarityEnum GetSkillRarity(int skillId) => Skills.Table.GetRarity(skillId);
    /// <summary>
    /// A rarity without an entry gives a new empty list, so callers need no null test.
    /// </summary>
    public List<int> GetAllSkillsWithRarity(RarityEnum rarity) => Skills.Table.IdsByRarity.GetValueOrDefault(rarity) ?? [];
    public Stats GetSingleSkillOwnedEffectByStats(int skillId) => Skills.GetOwnedStats(skillId);
    public void OnEarnSkill(int skillId, int number) => Skills.Earn(skillId, number);
}
