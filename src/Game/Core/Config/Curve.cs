using System.Text.Json.Serialization;

namespace Config;

/// <summary>
/// A column of numbers as a formula: (First + Step (x-1)) ((x-1+Soft) / Soft)^Power Factor^(x-1), at most Max. The first row has x = 1.
/// </summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
public sealed record Curve(
    double First, double Step = 0, double Soft = 1, double Power = 0, double Factor = 1, double Max = double.PositiveInfinity)
{
    public double At(int x)
    {
        double k = x - 1;
        return Math.Min((First + Step * k) * Math.Pow((k + Soft) / Soft, Power) * Math.Pow(Factor, k), Max);
    }

    public int Whole(int x) => (int)Math.Round(At(x), MidpointRounding.AwayFromZero);

    /// <summary>Returns the value of row x, for prices and amounts that can outgrow an int.</summary>
    public BigNumber Amount(int x) => new(UnitType.normal, At(x));
}
