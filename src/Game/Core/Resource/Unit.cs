namespace Resource;

/// <summary>One digit of a <see cref="BigNumber"/>, as it is stored in cloud documents.</summary>
public readonly record struct Unit(
    [property: CloudField(ResourceTag.UNIT_TYPE_TAG)] UnitType UnitType,
    [property: CloudField(ResourceTag.UNIT_VALUE_TAG)] float UnitValue)
{
    public static Unit Normal(float value) => new(UnitType.normal, value);

    public static Unit operator *(Unit unit, int factor) => unit with { UnitValue = unit.UnitValue * factor };
}
