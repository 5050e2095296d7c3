namespace Ring;

/// <summary>Names of the rings' data in the cloud.</summary>
public static class RingTag
{
    public const string RING_ID = "ring_id";
    public const string STAR = "star";
    public const string RARITY = "rarity";
    public const string RING_SKILL_ID = "ring_skill_id";
    public const string RING_OWNED = "ring_owned";
    public const string RING_EQUIPPED = "ring_equipped";
    public const string RING_EFFECTS = "ring_effects";
}

public static class RingConstant
{
    public const long EQUIP_NONE = -1;
    public const int RING_LEVEL_DEFAULT = 0;
    public const int RING_LEVEL_BASE = 1;
    public const int RING_NUMBER_MAX = 30;
}

/// <summary>A ring from the forge, finished or still being made. Once the ring is owned, only its stars grow.</summary>
public sealed class PlayerRing
{
    /// <summary>Unix time in seconds at which the ring was begun, or the next free number.</summary>
    [CloudField(RingTag.RING_ID), CloudKey]
    public long Id { get; set; }

    [CloudField(RingTag.RARITY)]
    public RarityEnum Rarity { get; set; }

    /// <summary>Id of the ring's gift: a random effect, which also decides the ring's name and picture.</summary>
    [CloudField(RingTag.RING_SKILL_ID)]
    public int RingSkillId { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; }

    [CloudField(RingTag.STAR)]
    public int Star { get; set; }

    /// <summary>The gift and the forged effects, without the attack and health that every ring gives.</summary>
    [CloudField(RingTag.RING_EFFECTS)]
    public List<EffectDataSave> RingEffects { get; set; } = [];

    /// <summary>The ring's gift, or null while the ring is still being made.</summary>
    public EffectDataSave? Gift => RingEffects.Find(effect => effect.EffectTarget == EffectTarget.self);

    /// <summary>The forged effects, in reverse order.</summary>
    public IEnumerable<EffectDataSave> Forged => RingEffects.Where(effect => effect.EffectTarget != EffectTarget.self).Reverse();

    public int GetTotalLevel() => Level + Star;

    /// <summary>Puts effects that change the same thing next to each other.</summary>
    public void SortEffects() => RingEffects =
    [
        .. RingEffects.GroupBy(effect => effect.EffectType)
            .SelectMany(type => type.GroupBy(effect => effect.EffectTargetId)).SelectMany(same => same),
    ];
}

public sealed class PlayerRingCollection : BasePlayerComponent
{
    /// <summary>Rings by id, in the order in which the player got them.</summary>
    [CloudField(RingTag.RING_OWNED)]
    public OrderedDictionary<long, PlayerRing> RingOwned { get; set; } = [];

    [CloudField(RingTag.RING_EQUIPPED)]
    public long RingEquipped { get; set; } = RingConstant.EQUIP_NONE;

    protected override void Mend()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<RingConfigData>();
        foreach (var ring in RingOwned.Values.ToArray())
        {
            if (!table.SkillIds.Knows(ring.RingSkillId) || !Enum.IsDefined(ring.Rarity)) RingOwned.Remove(ring.Id);
            (ring.Level, ring.Star) = (Math.Max(RingConstant.RING_LEVEL_DEFAULT, ring.Level), Math.Max(0, ring.Star));
            ring.RingEffects.RemoveAll(effect => !Enum.IsDefined(effect.EffectType));
        }
        if (!RingOwned.ContainsKey(RingEquipped)) RingEquipped = RingConstant.EQUIP_NONE;
    }
}
