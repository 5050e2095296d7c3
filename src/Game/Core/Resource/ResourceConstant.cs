namespace Resource;

public static class ResourceConstant
{
    /// <summary>The base of the digits of a <see cref="BigNumber"/>.</summary>
    public const float UNIT_MAX_VALUE = 1000f;

    /// <summary>The top unit, <see cref="UnitType.ZZ"/>.</summary>
    public const int MAX_UNIT = 52;
}
