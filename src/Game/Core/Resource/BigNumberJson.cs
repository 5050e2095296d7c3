using System.Text.Json;
using System.Text.Json.Serialization;

namespace Resource;

/// <summary>The form in save files: one entry a stored digit, keyed by its unit, as in {"normal":500,"A":1}.</summary>
public sealed class BigNumberJson : JsonConverter<BigNumber>
{
    public override BigNumber Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        new([.. JsonSerializer.Deserialize<Dictionary<UnitType, float>>(ref reader, options)!.Select(digit => new Unit(digit.Key, digit.Value))]);

    public override void Write(Utf8JsonWriter writer, BigNumber value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.ToUnits().ToDictionary(digit => digit.UnitType, digit => digit.UnitValue), options);
}
