using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>
/// How a record is written to a save file: all its public fields and properties, whatever their setters, except computed ones. <c>[JsonInclude]</c>
/// adds a private member, <c>[JsonIgnore]</c> leaves one out.
/// </summary>
public static class SaveJson
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { RestoreEveryMember } },
        Converters = { new MapsWithStructKeys() },
    };

    /// <summary>
    /// Prepares the serialiser for all records, the subclasses of <typeparamref name="TRecord"/>. That takes longer than reading them. Any thread may
    /// call it.
    /// </summary>
    public static void Learn<TRecord>()
    {
        // The options cache nothing until they are read-only.
        Options.MakeReadOnly();
        var known = new HashSet<Type>();
        foreach (var type in typeof(TRecord).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(TRecord)) && !type.IsAbstract) Learn(type);

        void Learn(Type? type)
        {
            if (type == null || !known.Add(type)) return;
            var info = Options.GetTypeInfo(type);
            Learn(info.KeyType);
            Learn(info.ElementType);
            foreach (var member in info.Properties) Learn(member.PropertyType);
        }
    }

    // By default, the serialiser writes a property without a public setter, but never reads it back.
    static void RestoreEveryMember(JsonTypeInfo type)
    {
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.Get == null || member.Set != null || member.AttributeProvider is not PropertyInfo property)
                continue;
            if (property.GetSetMethod(nonPublic: true) is not null)
                member.Set = property.SetValue;
            else if (property.DeclaringType!.GetField($"<{property.Name}>k__BackingField",
                         BindingFlags.Instance | BindingFlags.NonPublic) is { } field)
                member.Set = field.SetValue;
            else
                type.Properties.RemoveAt(i);
        }
    }

    /// <summary>JSON keys are text, so a map keyed by a struct is written as a list of pairs.</summary>
    sealed class MapsWithStructKeys : JsonConverterFactory
    {
        public override bool CanConvert(Type type)
        {
            if (!type.IsGenericType || type.GetGenericTypeDefinition() != typeof(Dictionary<,>))
                return false;
            var key = type.GetGenericArguments()[0];
            return key.IsValueType && !key.IsPrimitive && !key.IsEnum;
        }

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(PairList<,>).MakeGenericType(type.GetGenericArguments()))!;
    }

    sealed class PairList<TKey, TValue> : JsonConverter<Dictionary<TKey, TValue>> where TKey : notnull
    {
        public override Dictionary<TKey, TValue> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var map = new Dictionary<TKey, TValue>();
            foreach (var pair in JsonSerializer.Deserialize<List<Pair>>(ref reader, options)!)
                map.Add(pair.Key, pair.Value);
            return map;
        }

        public override void Write(Utf8JsonWriter writer, Dictionary<TKey, TValue> map, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, map.Select(entry => new Pair { Key = entry.Key, Value = entry.Value }), options);

        struct Pair
        {
            public TKey Key;
            public TValue Value;
        }
    }
}
