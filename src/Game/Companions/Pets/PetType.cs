/*
 * Effects target a kind by its number, and asset keys contain its name, so both must stay stable.
 */
namespace Pet;

public enum PetType
{
    none = 0,
    dragon = 1,
    wyrm = 2,
    owl = 3,
    crow = 4,
    drake = 5,
    wolf = 6,
    bat = 7,
    eagle = 8,
    fox = 9,
}
