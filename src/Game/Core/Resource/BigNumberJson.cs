using System.Text.Json;
using System.Text.Json.Serialization;

namespace Resource;

/// <summary>Writes amounts in save files as their stored digits by unit, as in {"normal":500,"A":1}.</summary>
public sealed class BigNumberJson : JsonConverter<BigNumber>
{
    // The dictionary's converter is called directly, so that an error names its place in the whole file.
    public override BigNumber Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        ((JsonConverter<Dictionary<UnitType, float>>)options.GetConverter(typeof(Dictionary<UnitType, float>)))
            .Read(ref reader, typeof(Dictionary<UnitType, float>), options) is { } digits
                ? new BigNumber([.. digits.Select(digit => new Unit(digit.Key, digit.Value))])
                : throw new JsonException();

    public override void Write(Utf8JsonWriter writer, BigNumber value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.ToUnits().ToDictionary(digit => digit.UnitType, digit => digit.UnitValue), options);
}
