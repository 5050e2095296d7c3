/*
 * Translates between records and cloud documents by reflection, in both directions. ToStored
 * chooses the form by a value's runtime type, while FromStored goes by the declared type of the
 * member, item or map entry. Both recurse through nested records, lists and maps, and both rely on
 * FieldsOf for the members of a record, whose result is cached per type. A new kind of value
 * therefore needs a matching case in each direction.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Json.Serialization.Metadata;

namespace VelFirebase.VelFirebaseFirestore;

/// <summary>
/// Converts records into cloud documents and back. Of the members that the device stores, documents hold those with a
/// <see cref="CloudFieldAttribute"/>. They keep the types of values strictly apart: a whole number is a <see cref="long"/>, a fraction a
/// <see cref="double"/>, and neither is read as the other.
/// </summary>
public static class FirestoreUtils
{
    /// <summary>
    /// Filled on first use of a type. Threads that race may compute the same entry twice, but they
    /// all get the one that was stored.
    /// </summary>
    static readonly ConcurrentDictionary<Type, (string Name, JsonPropertyInfo Member)[]> s_fields = [];

    /// <summary>
    /// The runtime type decides, so members of a derived record are included. Two members with the
    /// same cloud name make ToDictionary throw.
    /// </summary>
    public static Dictionary<string, object?> ToDocument(object record) =>
        FieldsOf(record.GetType()).ToDictionary(field => field.Name, field => ToStored(field.Member.Get!(record)));

    /// <summary>Reads a record. Members that the document lacks keep the constructor's value; fields that match no member are ignored.</summary>
    /// <exception cref="InvalidDataException">A value is of the wrong type. The message names its place.</exception>
    public static T FromDocument<T>(IReadOnlyDictionary<string, object?> document) => (T)ToRecord(typeof(T), document);

    static (string Name, JsonPropertyInfo Member)[] FieldsOf(Type type) => s_fields.GetOrAdd(type, static type =>
    {
        // Starting from the serializer's own list keeps members out that the device does not
        // store, and supplies the getters and setters used here.
        var fields =
            from member in SaveJson.Options.GetTypeInfo(type).Properties
            let field = ((MemberInfo)member.AttributeProvider!).GetCustomAttribute<CloudFieldAttribute>()
            where field != null
            select (field.Name, member);
        // Without this, a record with no marked member would be stored as an empty document and
        // its data lost silently.
        return fields.ToArray() is { Length: > 0 } found ? found
            : throw new NotSupportedException($"No member of {type} that the device stores has a {nameof(CloudFieldAttribute)}.");
    });

    /// <summary>
    /// The order of cases matters: strings and maps are also IEnumerable, so they must be matched
    /// before lists. A DateTime of unspecified kind is taken as UTC without a shift, so 12:00 stays
    /// 12:00.
    /// </summary>
    static object? ToStored(object? value) => value switch
    {
        null or long or double or bool or string => value,
        int or Enum => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        float number => (double)number,
        DateTime { Kind: DateTimeKind.Local } time => time.ToUniversalTime(),
        DateTime time => DateTime.SpecifyKind(time, DateTimeKind.Utc),
        BigNumber number => number.ToUnits().ToDictionary(digit => digit.UnitType.ToString(), object? (digit) => ToDocument(digit)),
        IDictionary map => FromMap(map),
        IEnumerable list => list.Cast<object?>().Select(ToStored).ToList(),
        _ => ToDocument(value),
    };

    /// <param name="place">Name of the value, for the message of an error.</param>
    static object? FromStored(string place, Type type, object? stored)
    {
        var optional = Nullable.GetUnderlyingType(type);
        // Null passes for nullable and reference types. For a plain int it goes on to Take, which
        // reports that Int64 was needed.
        if (stored is null && (optional != null || !type.IsValueType)) return null;
        try
        {
            return FromStored(optional ?? type, stored);
        }
        catch (InvalidDataException error)
        {
            // Each level puts its own name in front, so a fraction in a list of whole numbers
            // yields "stars > item 2 > needs Int64, but holds Double".
            throw new InvalidDataException($"{place} > {error.Message}");
        }
    }

    /// <summary>
    /// Enums come first because GetTypeCode reports their underlying type, and they would be read
    /// as plain numbers. Enum.ToObject also accepts numbers that no member has. For a BigNumber the
    /// map's keys serve only to name the place of an error; the units come from the values.
    /// </summary>
    static object FromStored(Type type, object? stored) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => Enum.ToObject(type, Take<long>(stored)),
        TypeCode.Int32 => unchecked((int)Take<long>(stored)),
        TypeCode.Int64 => Take<long>(stored),
        TypeCode.Single => (float)Take<double>(stored),
        TypeCode.Double => Take<double>(stored),
        TypeCode.Boolean => Take<bool>(stored),
        TypeCode.String => Take<string>(stored),
        TypeCode.DateTime => Take<DateTime>(stored).ToUniversalTime(),
        _ when type == typeof(BigNumber) =>
            new BigNumber([.. TakeMap(stored).Select(digit => (Unit)FromStored(digit.Key, typeof(Unit), digit.Value)!)]),
        _ when type.IsAssignableTo(typeof(IDictionary)) => ToMap(type, TakeMap(stored)),
        _ when type.IsAssignableTo(typeof(IEnumerable)) => ToList(type, Take<IReadOnlyList<object?>>(stored)),
        _ => ToRecord(type, TakeMap(stored)),
    };

    /// <summary>
    /// A boxed value matches only its exact type, so even an int is refused where a long is needed.
    /// </summary>
    static T Take<T>(object? stored) =>
        stored is T taken ? taken : throw new InvalidDataException($"needs {typeof(T).Name}, but holds {stored?.GetType().Name ?? "null"}");

    static IReadOnlyDictionary<string, object?> TakeMap(object? stored) => Take<IReadOnlyDictionary<string, object?>>(stored);

    static object ToRecord(Type type, IReadOnlyDictionary<string, object?> document)
    {
        // Needs a constructor without parameters, which also sets the values of members that the
        // document lacks.
        object record = Activator.CreateInstance(type)!;
        // A field that is present but null is not treated as missing: it overwrites the
        // constructor's value.
        foreach (var (name, member) in FieldsOf(type))
            if (document.TryGetValue(name, out object? value)) member.Set!(record, FromStored(name, member.PropertyType, value));
        return record;
    }

    static object ToList(Type type, IReadOnlyList<object?> values)
    {
        var element = type.GetElementType() ?? type.GenericTypeArguments[0];
        // The array has the exact element type, so it can be returned as it is or given to a
        // collection's constructor that takes a sequence, such as that of List.
        var array = Array.CreateInstance(element, values.Count);
        for (int i = 0; i < values.Count; i++) array.SetValue(FromStored($"item {i + 1}", element, values[i]), i);
        return type.IsArray ? array : Activator.CreateInstance(type, array)!;
    }

    static Dictionary<string, object?> FromMap(IDictionary map)
    {
        var types = map.GetType().GenericTypeArguments;
        // These are the key types that ToKey can read back. Others are refused on writing, unless
        // the records carry their own key, since their entries would be dropped on reading.
        if (CloudKeyAttribute.In(types[1]) is null && types[0] != typeof(string) && types[0] != typeof(int) && !types[0].IsEnum)
            throw new NotSupportedException($"A map keyed by {types[0]} needs records with a {nameof(CloudKeyAttribute)}.");
        // Enum keys are stored by name, unlike enum values, which are stored as numbers. Renaming
        // a member thus orphans its entries.
        return map.Keys.Cast<object>().ToDictionary(key => Convert.ToString(key, CultureInfo.InvariantCulture)!, key => ToStored(map[key]));
    }

    /// <summary>Reads a map. Of stored records with the same key, the greatest is kept, or the first if they cannot be compared.</summary>
    static IDictionary ToMap(Type type, IReadOnlyDictionary<string, object?> entries)
    {
        var types = type.GenericTypeArguments;
        var keyProperty = CloudKeyAttribute.In(types[1]);
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (text, value) in entries)
        {
            object? record = FromStored(text, types[1], value);
            // A null record cannot supply its key, so the document's text is used instead.
            object? key = keyProperty is null || record is null ? ToKey(types[0], text) : keyProperty.GetValue(record);
            // An entry whose key cannot be read is skipped without an error. Different document
            // keys may lead to the same record key; the later record then wins only if CompareTo
            // is above 0, so on a tie the first stays.
            if (key is null || map.Contains(key) && !(record is IComparable other && other.CompareTo(map[key]) > 0)) continue;
            map[key] = record;
        }
        return map;
    }

    /// <summary>
    /// Reverses the text form that FromMap writes. For int, "-3" is read, but " 3" and "1,000" give
    /// null.
    /// </summary>
    static object? ToKey(Type type, string text) =>
        type == typeof(string) ? text
        : type.IsEnum && Enum.TryParse(type, text, out object? member) ? member
        : type == typeof(int) && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number
        : null;
}
