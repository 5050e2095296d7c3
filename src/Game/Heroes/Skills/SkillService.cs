using System.Globalization;
using Authentication;
using Base;
using Effects;
using Notification;
using Player;
using UnlockFeature;

namespace Skills;

/// <summary>The active skills: owned in copies, grown and fused with them, taken along in six slots.</summary>
public sealed class SkillService : PlayerServiceBase<PlayerSkillCollection>
{
    readonly SkillConfigData _skillConfigData = Singleton.Of<LoadResourceService>().LoadCsv<SkillConfigData>();
    List<EffectData> _skillOwnedEffectSummary = [];

    public SkillService()
    {
        CreateOrLoadPlayerCollection();
        Collection.CompleteSlots();
        ReloadSkillOwnedEffectSummary();
    }

    public static string NameKey(int skillId) => string.Create(CultureInfo.InvariantCulture, $"skill_name_{skillId}");
    public static string DescriptionKey(int skillId) => string.Create(CultureInfo.InvariantCulture, $"skill_{skillId}");

    /// <summary>Another record may hold other skills: the hero's stats and the skill bar have to follow.</summary>
    public override void UpdatePlayerCollection()
    {
        var slotsBefore = GetSkillSlots();
        base.UpdatePlayerCollection();
        Collection.CompleteSlots();
        ReloadSkillOwnedEffectSummary();
        AnnounceSlots(slotsBefore);
        this.Pub(MessageId.skill_enhanced);
    }

    // --- What the player has ---

    public int GetSkillLevel(int skillId) => Collection.GetSkillLevel(skillId);

    public int GetSkillLevel(int skillId, out int nextLevelRequire)
    {
        var level = GetSkillLevel(skillId);
        nextLevelRequire = _skillConfigData.GetFragmentRequireOfLevel(level + 1);
        return level;
    }

    public bool IsMaxLevel(int skillId) => GetSkillLevel(skillId) >= SkillConstant.SKILL_MAX_LEVEL;
    public int GetSkillFragmentOwned(int skillId) => Collection.GetSkillNumber(skillId);
    public bool IsOwnedSkill(int skillId) => Collection.IsSkillOwned(skillId);
    public int GetFirstOwnedSkill() => Collection.SkillOwned.Count == 0 ? SkillConstant.SKILL_NONE : Collection.SkillOwned.Keys.Min();
    public RarityEnum GetSkillRarity(int skillId) => _skillConfigData.GetRarityType(skillId);
    public List<int> GetAllSkillsWithRarity(RarityEnum rarity) => _skillConfigData.GetSkillIdByRarity(rarity);

    // --- In battle ---

    public bool GetAutoSkill() => Collection.GetAutoSkill();

    public void OnChangeAutoSkill(bool isAuto)
    {
        Collection.SetAutoSkill(isAuto);
        SavePlayerCollection();
    }

    /// <summary>
    /// The battle data at the player's level, with all that the features add. Skills that are not owned have those of level 1.
    /// </summary>
    public bool TryGetSkillEffectDataMessage(int skillId, out SkillEffectDataMessage message)
    {
        message = default;
        if (!_skillConfigData.TryGetSkillEffectConfig(skillId, out var row)) return false;
        message = new SkillEffectDataMessage(row, GetSkillLevel(skillId));
        var effects = PlayerService.EffectService;
        message.SetSkillDamage(effects.GetAllSkillChangeAttack(message.skillDamage, skillId));
        message.SetSkillCooldown(Math.Max(
            row.skillCooldown * SkillConstant.SHORTEST_COOLDOWN, effects.GetAllSkillsCooldownChange(row.skillCooldown)));
        return true;
    }

    public float GetCooldownTime(int skillId) => TryGetSkillEffectDataMessage(skillId, out var message) ? message.skillCooldown : 0;

    /// <summary>How long the skill runs; the skill bar shows it.</summary>
    public float GetActivateCooldownTime(int skillId) =>
        _skillConfigData.TryGetSkillEffectConfig(skillId, out var row) ? row.skillDuration : 0;

    public string GetSkillDescription(int skillId) => TryGetSkillEffectDataMessage(skillId, out var message)
        ? LocalizeService.GetLocalizedString(DescriptionKey(skillId), message.GetParam())
        : "";

    // --- What owning them gives ---

    /// <summary>Of all owned skills at their levels.</summary>
    public IReadOnlyList<EffectData> GetTotalOwnedEffect() => _skillOwnedEffectSummary;

    public List<EffectData> GetSingleSkillOwnedEffect(int skillId) => _skillConfigData.GetSkillOwnedEffect(skillId, GetSkillLevel(skillId));

    /// <param name="baseLevelCheck">-1 for the player's level of it.</param>
    public Stats GetSingleSkillOwnedEffectByStats(int skillId, int baseLevelCheck = -1) =>
        _skillConfigData.GetSkillOwnedEffectByStats(skillId, baseLevelCheck == -1 ? GetSkillLevel(skillId) : baseLevelCheck);

    public Stats GetTotalOwnedEffectByStats()
    {
        var total = new Stats();
        foreach (var skillId in Collection.SkillOwned.Keys)
            foreach (var (type, value) in GetSingleSkillOwnedEffectByStats(skillId).allStats) total.AddStat(type, value);
        return total;
    }

    public void ReloadSkillOwnedEffectSummary() =>
        _skillOwnedEffectSummary = [.. Collection.SkillOwned.Keys.SelectMany(GetSingleSkillOwnedEffect)];

    // --- Copies and levels ---

    public void OnEarnSkill(int skillId, int number)
    {
        var isNew = !IsOwnedSkill(skillId);
        Collection.AddSkill(skillId, number);
        SavePlayerCollection();
        if (isNew)
        {
            ReloadSkillOwnedEffectSummary();
            this.Pub(MessageId.skill_new_owned);
        }
        PushNotificationEnhanceSkill(pushLinking: false);
    }

    public bool CanEnhance(int skillId) =>
        GetSkillLevel(skillId, out var require) < SkillConstant.SKILL_MAX_LEVEL && GetSkillFragmentOwned(skillId) >= require;

    public bool CanFuseSkill(int skillId) => CheckFuse(skillId) == LogicCode.SUCCESS;

    public bool CanEnhanceAll() => Collection.SkillOwned.Keys.Any(skillId => CanEnhance(skillId) || CanFuseSkill(skillId));

    /// <summary>Tells the player by itself why it does not work.</summary>
    public void EnhanceOneSkill(int skillId)
    {
        if (!CanEnhance(skillId))
        {
            UIService.ShowLogicCodePopup(IsMaxLevel(skillId) ? LogicCode.SKILL_ALREADY_MAX_LEVEL : LogicCode.NOT_ENOUGH_RESOURCES);
            return;
        }
        GetSkillLevel(skillId, out var require);
        Collection.OnEnhanceSkill(skillId, 1, require);
        FinishEnhance();
    }

    /// <summary>How many levels the copies pay for.</summary>
    public void CalculateLevelCanEnhance(int level, int fragmentOwned, out int levelAdd, out int fragmentNeed)
    {
        (levelAdd, fragmentNeed) = (0, 0);
        while (level + levelAdd < SkillConstant.SKILL_MAX_LEVEL)
        {
            var require = _skillConfigData.GetFragmentRequireOfLevel(level + levelAdd + 1);
            if (fragmentOwned - fragmentNeed < require) return;
            fragmentNeed += require;
            levelAdd++;
        }
    }

    /// <summary>Spends all copies, from the least skill up, so that what is fused can be spent at once.</summary>
    public void EnhanceAllSkills()
    {
        var enhanced = new List<EnhanceMessage>();
        var fused = new List<ResourceItem>();
        foreach (var skillId in _skillConfigData.GetAllSkillId().Order().Where(IsOwnedSkill))
        {
            var level = GetSkillLevel(skillId);
            CalculateLevelCanEnhance(level, GetSkillFragmentOwned(skillId), out var levelAdd, out var fragmentNeed);
            if (levelAdd > 0)
            {
                Collection.OnEnhanceSkill(skillId, levelAdd, fragmentNeed);
                enhanced.Add(new EnhanceMessage(new ResourceItem(ResourceType.skill, skillId, 1), level, level + levelAdd));
            }
            if (FuseOneSkill(skillId, forceNotSave: true) is { LogicCode: LogicCode.SUCCESS, Reward: { } reward }) fused.Add(reward);
        }
        if (enhanced.Count + fused.Count == 0) return;
        FinishEnhance();
        if (fused.Count == 0) return;
        if (enhanced.Count == 0) UIService.ShowFuseEnhanceModal(fused, false);
        else UIService.ShowFuseEnhanceModal(fused, true, enhanced);
    }

    void FinishEnhance()
    {
        SavePlayerCollection();
        ReloadSkillOwnedEffectSummary();
        this.Pub(MessageId.skill_enhanced);
        PushNotificationEnhanceSkill(pushLinking: true);
    }

    /// <summary>Turns copies of a skill that cannot grow any more into copies of the next one.</summary>
    /// <param name="forceNotSave">The caller saves and announces.</param>
    public ResultCodeWithReward FuseOneSkill(int skillId, bool forceNotSave)
    {
        var code = CheckFuse(skillId);
        if (code != LogicCode.SUCCESS) return new ResultCodeWithReward().WithLogicCode(code, null);
        var (made, left) = Math.DivRem(GetSkillFragmentOwned(skillId), SkillConstant.SKILL_FUSE_NUMBER);
        Collection.FuseSkill(skillId, left, skillId + 1, made);
        if (!forceNotSave)
        {
            SavePlayerCollection();
            ReloadSkillOwnedEffectSummary();
            this.Pub(MessageId.skill_fused);
        }
        return new ResultCodeWithReward().WithLogicCode(LogicCode.SUCCESS, new ResourceItem(ResourceType.skill, skillId + 1, made));
    }

    int CheckFuse(int skillId)
    {
        if (!IsMaxLevel(skillId)) return LogicCode.FUSE_ITEM_NOT_GET_MAX_LEVEL_YET;
        if (GetSkillFragmentOwned(skillId) < SkillConstant.SKILL_FUSE_NUMBER) return LogicCode.FUSE_ITEM_NOT_HAVE_ENOUGH_FRAGMENT;
        return _skillConfigData.skillOwnedEffectMap.ContainsKey(skillId + 1) ? LogicCode.SUCCESS : LogicCode.FUSE_ITEM_IS_MAX_ITEM;
    }

    // --- Slots ---

    public bool IsSkillEquipped(int skillId) => Collection.IsSkillEquipped(skillId);
    public bool IsHaveSkillEquipped() => Collection.IsHaveSkillEquipped();
    public int GetSkillInSlot(int slot) => Collection.GetSkillInSlot(slot);

    /// <summary>The skill of each slot, -1 for none.</summary>
    public Dictionary<int, int> GetSkillSlots() => Collection.GetSkillSlots();

    public static FeatureType GetSkillSlotFeatureType(int slotId) =>
        slotId is >= SkillConstant.SKILL_SLOT_START and <= SkillConstant.SKILL_SLOT_MAX
            ? FeatureType.skill_slot1 + slotId - 1
            : FeatureType.none;

    public static bool IsSlotUnlocked(int slotId) => PlayerService.UnlockFeatureService.IsUnlocked(GetSkillSlotFeatureType(slotId));

    public ResultCode EquipSkill(int skillId, int skillSlot)
    {
        var code = CheckEquip(skillId);
        if (code == LogicCode.SUCCESS && !IsSlotUnlocked(skillSlot)) code = LogicCode.SKILL_SLOT_IS_NOT_UNLOCKED;
        if (code == LogicCode.SUCCESS) PutInSlot(skillId, skillSlot);
        return new ResultCode().WithLogicCode(code);
    }

    /// <summary>Into the first slot that is open and empty.</summary>
    public ResultCode TryQuickEquipSkill(int skillId)
    {
        var code = CheckEquip(skillId);
        if (code != LogicCode.SUCCESS) return new ResultCode().WithLogicCode(code);
        foreach (var (slot, held) in GetSkillSlots())
        {
            if (held != SkillConstant.SKILL_NONE || !IsSlotUnlocked(slot)) continue;
            PutInSlot(skillId, slot);
            return new ResultCode();
        }
        return new ResultCode().WithLogicCode(LogicCode.FAILED);
    }

    int CheckEquip(int skillId) =>
        !IsOwnedSkill(skillId) ? LogicCode.SKILL_NOT_OWNED_YET
        : IsSkillEquipped(skillId) ? LogicCode.SKILL_ALREADY_EQUIPPED
        : LogicCode.SUCCESS;

    void PutInSlot(int skillId, int slot)
    {
        Collection.EquipSkill(skillId, slot);
        SavePlayerCollection();
        AnnounceSlot(slot, skillId);
    }

    public void UnEquipSkill(int skillId)
    {
        Collection.UnEquipSkill(skillId, out var slot);
        if (slot == -1) return;
        SavePlayerCollection();
        AnnounceSlot(slot, skillId);
    }

    /// <summary>The best skills, which are those with the highest ids.</summary>
    public List<int> GetHighestOwnedSkillIds(int count) => [.. Collection.GetAllOwnedSkillId().OrderDescending().Take(count)];

    /// <summary>Fills the open slots with the best skills.</summary>
    public void QuickEquip()
    {
        var before = GetSkillSlots();
        Collection.UnEquipAllSkill();
        var slot = SkillConstant.SKILL_SLOT_START;
        foreach (var skillId in GetHighestOwnedSkillIds(before.Keys.Count(IsSlotUnlocked))) Collection.EquipSkill(skillId, slot++);
        AnnounceSlots(before);
        SavePlayerCollection();
    }

    /// <summary>Tells what is in the slots now; of those that are empty now first, since their skill may have moved.</summary>
    void AnnounceSlots(Dictionary<int, int> before)
    {
        foreach (var (slot, removed) in before)
            if (removed != SkillConstant.SKILL_NONE && GetSkillInSlot(slot) == SkillConstant.SKILL_NONE) AnnounceSlot(slot, removed);
        foreach (var (slot, skillId) in GetSkillSlots())
            if (skillId != SkillConstant.SKILL_NONE) AnnounceSlot(slot, skillId);
    }

    void AnnounceSlot(int slot, int skillId)
    {
        this.Pub(MessageId.skill_equipped, new EquipSkillMessage(slot, skillId));
        PushNotificationSkillSlot(slot);
    }

    // --- Marks ---

    public void PushNotificationEnhanceSkill(bool pushLinking)
    {
        PlayerService.NotificationService.PushNotification(NotificationType.skill_enhance);
        if (pushLinking) PlayerService.NotificationService.PushNotification(NotificationType.item_linking);
    }

    public void PushNotificationSkillSlot(int slotId)
    {
        if (GetSkillSlotFeatureType(slotId) != FeatureType.none)
            PlayerService.NotificationService.PushNotification(NotificationType.skill_slot_1 + slotId - 1);
    }
}
