using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace VelFirebase.VelFirebaseFirestore;

/// <summary>
/// Turns records into cloud documents and back, by their <see cref="CloudFieldAttribute"/>s. Documents keep the kinds of values
/// apart strictly: a whole number is a <see cref="long"/>, a fraction a <see cref="double"/>, and neither is read as the other.
/// </summary>
public static class FirestoreUtils
{
    static readonly ConcurrentDictionary<Type, Field[]> s_fields = new();

    public static Dictionary<string, object?> ToDocument(object record) =>
        FieldsOf(record.GetType()).ToDictionary(field => field.Name, field => ToStored(field.Get(record)));

    /// <summary>What the document lacks keeps the value that the constructor gave it; what no member names is ignored.</summary>
    /// <exception cref="InvalidDataException">A value is of the wrong kind. The message names its place.</exception>
    public static T FromDocument<T>(IReadOnlyDictionary<string, object?> document) => (T)ToRecord(typeof(T), document);

    static object? ToStored(object? value) => value switch
    {
        null or string or bool or long or double => value,
        Enum or int => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        float number => (double)number,
        DateTime { Kind: DateTimeKind.Local } time => time.ToUniversalTime(),
        DateTime time => DateTime.SpecifyKind(time, DateTimeKind.Utc),
        BigNumber number => number.ToUnits().ToDictionary(digit => digit.UnitType.ToString(), object? (digit) => ToDocument(digit)),
        IDictionary map => map.Keys.Cast<object>().ToDictionary(
            key => Convert.ToString(key, CultureInfo.InvariantCulture)!, key => ToStored(map[key])),
        IList list => list.Cast<object?>().Select(ToStored).ToList(),
        _ => ToDocument(value),
    };

    static object? FromStored(Type type, object? value)
    {
        if (type == typeof(int)) return unchecked((int)Take<long>(value));
        if (type == typeof(long)) return Take<long>(value);
        if (type == typeof(float)) return (float)Take<double>(value);
        if (type == typeof(double)) return Take<double>(value);
        if (type == typeof(bool)) return Take<bool>(value);
        if (type == typeof(DateTime)) return Take<DateTime>(value).ToUniversalTime();
        if (type.IsEnum) return Enum.ToObject(type, Take<long>(value));
        if (type == typeof(string)) return value is null ? null : Take<string>(value);
        if (type.IsArray || IsGeneric(type, typeof(List<>))) return ToList(type, Take<IReadOnlyList<object?>>(value));
        var map = Take<IReadOnlyDictionary<string, object?>>(value);
        if (type == typeof(BigNumber)) return new BigNumber([.. map.Select(digit => At(digit.Key, typeof(Unit), digit.Value)).Cast<Unit>()]);
        return IsGeneric(type, typeof(Dictionary<,>)) ? ToMap(type, map) : ToRecord(type, map);
    }

    static object ToRecord(Type type, IReadOnlyDictionary<string, object?> document)
    {
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var field in FieldsOf(type))
        {
            if (!document.TryGetValue(field.Name, out var value)) continue;
            field.Set(record, value is null && !field.Type.IsValueType ? null : At(field.Name, field.Type, value));
        }
        return record;
    }

    static IList ToList(Type type, IReadOnlyList<object?> values)
    {
        var element = type.GetElementType() ?? type.GenericTypeArguments[0];
        var list = type.IsArray ? Array.CreateInstance(element, values.Count) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < values.Count; i++)
        {
            var value = At(i.ToString(CultureInfo.InvariantCulture), element, values[i]);
            if (type.IsArray) list[i] = value;
            else list.Add(value);
        }
        return list;
    }

    /// <summary>The first record of a key counts; an entry whose key cannot be read is left out.</summary>
    static IDictionary ToMap(Type type, IReadOnlyDictionary<string, object?> entries)
    {
        var (keyType, valueType) = (type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        var keyProperty = Array.Find(valueType.GetProperties(), property => property.IsDefined(typeof(CloudKeyAttribute)));
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (text, stored) in entries)
        {
            var value = At(text, valueType, stored);
            var key = keyProperty is null ? ToKey(keyType, text) : keyProperty.GetValue(value);
            if (key is not null && !map.Contains(key)) map.Add(key, value);
        }
        return map;
    }

    static object? ToKey(Type type, string text)
    {
        if (type == typeof(string)) return text;
        if (type.IsEnum) return Enum.TryParse(type, text, out var member) ? member : null;
        if (type != typeof(int)) throw new NotSupportedException($"A map keyed by {type} needs records with a {nameof(CloudKeyAttribute)}.");
        return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    static object? At(string place, Type type, object? value)
    {
        try
        {
            return FromStored(type, value);
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"{place} > {error.Message}");
        }
    }

    static T Take<T>(object? value) =>
        value is T taken ? taken : throw new InvalidDataException($"needs {typeof(T).Name}, but holds {value?.GetType().Name ?? "null"}");

    static bool IsGeneric(Type type, Type definition) => type.IsGenericType && type.GetGenericTypeDefinition() == definition;

    static Field[] FieldsOf(Type type) => s_fields.GetOrAdd(type, static type =>
    {
        var members = type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        var fields = members.Where(member => member.IsDefined(typeof(CloudFieldAttribute))).Select(member => new Field(member)).ToArray();
        return fields.Length > 0
            ? fields
            : throw new NotSupportedException($"{type} cannot stand in a cloud document: none of its members has a {nameof(CloudFieldAttribute)}.");
    });

    sealed class Field(MemberInfo member)
    {
        public string Name { get; } = member.GetCustomAttribute<CloudFieldAttribute>()!.Name;

        public Type Type => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

        public object? Get(object record) => member is PropertyInfo property ? property.GetValue(record) : ((FieldInfo)member).GetValue(record);

        public void Set(object record, object? value)
        {
            if (member is PropertyInfo property) property.SetValue(record, value);
            else ((FieldInfo)member).SetValue(record, value);
        }
    }
}
