namespace Traits;

public static class TraitConstant
{
    public const int TRAIT_SLOT_MAX = 5;
    public const MoneyType TRAIT_MONEY_TYPE = MoneyType.trait_key;
}

/// <summary>Rarity of a trait, the rarest first.</summary>
public enum TraitRarity
{
    SS = 0,
    S = 1,
    A = 2,
    B = 3,
    C = 4,
    D = 5,
    E = 6,
    F = 7,
}

/// <summary>Family of a trait. Several traits of one family have a further effect.</summary>
public enum TraitSynergy
{
    Dwarf = 0,
    Tauren = 1,
    Elf = 2,
    Dragon = 3,
    Human = 4,
}
