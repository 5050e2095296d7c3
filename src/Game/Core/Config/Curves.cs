using System.Text.Json;
using System.Text.Json.Serialization;

namespace Config;

/// <summary>
/// The numbers of the whole economy, which stand once, in content/tables/curves.json. A feature reads its member of the file into
/// a record of its own and computes its table from that:
/// <code>
/// record Training(double Base, double Add, Curve Price, int Listed, int? Cap);
/// var training = Curves.Read&lt;Dictionary&lt;StatType, Training&gt;&gt;("training");
/// </code>
/// Members of type <c>List&lt;ResourceItem&gt;</c> are read from rewards such as <c>{"gem": 20, "pet_101": 1}</c>.
/// </summary>
public static class Curves
{
    public const string FileName = "tables/curves.json";

    static ContentFile File => Singleton.Of<Holder>().File;

    public static T Read<T>(string place) => File.ReadAt<T>(place);

    /// <summary>An effect by its short key: "attack", "boss_damage". It has no target id where the row that uses it says it.</summary>
    public static EffectData Effect(string key, float value)
    {
        var columns = Read<EffectColumns>($"effects.{key}");
        return new EffectData(columns.EffectType, value, columns.Calculation, columns.Target, effectTargetId: columns.TargetId);
    }

    sealed class Holder
    {
        public readonly ContentFile File = new(FileName, mayHoldMore: true);
    }
}

/// <summary>What an effect does and to whom.</summary>
sealed record EffectColumns(
    EffectType EffectType, EffectTarget Target, [property: JsonConverter(typeof(EffectColumns.IdJson))] int TargetId,
    CalculationType Calculation)
{
    internal sealed class IdJson : JsonConverter<int>
    {
        public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number ? reader.GetInt32() : 0;

        public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }
}
