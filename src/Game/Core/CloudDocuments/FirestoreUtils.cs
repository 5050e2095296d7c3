using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace VelFirebase.VelFirebaseFirestore;

/// <summary>
/// Converts records into cloud documents and back, by their <see cref="CloudFieldAttribute"/>s. Documents keep the types of values strictly apart: a
/// whole number is a <see cref="long"/>, a fraction a <see cref="double"/>, and neither is read as the other. A type that could not be read back
/// can't be written either.
/// </summary>
public static class FirestoreUtils
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly ConcurrentDictionary<Type, Form> s_forms = new();
    static readonly ConcurrentDictionary<Type, Field[]> s_fields = new();

    sealed record Form(Func<object, object> Write, Func<object?, object> Read);

    sealed record Field(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set);

    public static Dictionary<string, object?> ToDocument(object record) => ToDocument(record.GetType(), record);

    /// <summary>Reads a record. Members that the document lacks keep the constructor's value; fields that match no member are ignored.</summary>
    /// <exception cref="InvalidDataException">A value is of the wrong type. The message names its place.</exception>
    public static T FromDocument<T>(IReadOnlyDictionary<string, object?> document) => (T)ToRecord(typeof(T), document);

    static Dictionary<string, object?> ToDocument(Type type, object record) =>
        FieldsOf(type).ToDictionary(field => field.Name, field => ToStored(field.Type, field.Get(record)));

    static object ToRecord(Type type, IReadOnlyDictionary<string, object?> document)
    {
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var field in FieldsOf(type))
            if (document.TryGetValue(field.Name, out object? value)) field.Set(record, FromStored(field.Name, field.Type, value));
        return record;
    }

    static object? ToStored(Type type, object? value)
    {
        var form = FormOf(type);
        return value is null ? null : form.Write(value);
    }

    static object? FromStored(string place, Type type, object? value)
    {
        if (value is null && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null)) return null;
        try
        {
            return FormOf(type).Read(value);
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"{place} > {error.Message}");
        }
    }

    static Form FormOf(Type type) => s_forms.GetOrAdd(type, static type =>
    {
        if (Nullable.GetUnderlyingType(type) is { } optional) return FormOf(optional);
        if (type == typeof(int)) return new(value => (long)(int)value, stored => unchecked((int)Take<long>(stored)));
        if (type == typeof(long)) return new(value => value, stored => Take<long>(stored));
        if (type == typeof(float)) return new(value => (double)(float)value, stored => (float)Take<double>(stored));
        if (type == typeof(double)) return new(value => value, stored => Take<double>(stored));
        if (type == typeof(bool)) return new(value => value, stored => Take<bool>(stored));
        if (type == typeof(string)) return new(value => value, Take<string>);
        if (type == typeof(DateTime)) return new(value => ToUtc((DateTime)value), stored => Take<DateTime>(stored).ToUniversalTime());
        if (type.IsEnum)
            return new(value => Convert.ToInt64(value, CultureInfo.InvariantCulture), stored => Enum.ToObject(type, Take<long>(stored)));
        if (type == typeof(BigNumber)) return new(value => FromNumber((BigNumber)value), stored => ToNumber(TakeMap(stored)));
        if (type.IsAssignableTo(typeof(IDictionary)) && ContentOf(type, typeof(IDictionary<,>)) is [var key, var entry])
            return MapForm(type, key, entry);
        if (ContentOf(type, typeof(ICollection<>)) is [var element]) return ListForm(type, element);
        _ = FieldsOf(type);
        return new(value => ToDocument(type, value), stored => ToRecord(type, TakeMap(stored)));
    });

    static DateTime ToUtc(DateTime time) =>
        time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : DateTime.SpecifyKind(time, DateTimeKind.Utc);

    static Dictionary<string, object?> FromNumber(BigNumber number) =>
        number.ToUnits().ToDictionary(digit => digit.UnitType.ToString(), object? (digit) => ToDocument(digit));

    static object ToNumber(IReadOnlyDictionary<string, object?> digits) =>
        new BigNumber([.. digits.Select(digit => FromStored(digit.Key, typeof(Unit), digit.Value)).Cast<Unit>()]);

    static Form ListForm(Type type, Type element)
    {
        return new(Write, Read);

        object Write(object list) => ((IEnumerable)list).Cast<object?>().Select(value => ToStored(element, value)).ToList();

        object Read(object? stored)
        {
            var values = Take<IReadOnlyList<object?>>(stored);
            var array = Array.CreateInstance(element, values.Count);
            for (int i = 0; i < values.Count; i++) array.SetValue(FromStored($"item {i + 1}", element, values[i]), i);
            return type.IsArray ? array : Activator.CreateInstance(type, array)!;
        }
    }

    /// <summary>
    /// Reads and writes maps of one type. Of stored records with the same key, the greatest is kept, or the first if they cannot be compared.
    /// </summary>
    static Form MapForm(Type type, Type keyType, Type entry)
    {
        var keyProperty = CloudKeyAttribute.In(entry);
        if (keyProperty is null && keyType != typeof(string) && keyType != typeof(int) && !keyType.IsEnum)
            throw new NotSupportedException($"A map keyed by {keyType} needs records with a {nameof(CloudKeyAttribute)}.");
        return new(Write, Read);

        object Write(object value)
        {
            var map = (IDictionary)value;
            return map.Keys.Cast<object>().ToDictionary(
                key => Convert.ToString(key, CultureInfo.InvariantCulture)!, key => ToStored(entry, map[key]));
        }

        object Read(object? stored)
        {
            var map = (IDictionary)Activator.CreateInstance(type)!;
            foreach (var (text, value) in TakeMap(stored))
            {
                object? record = FromStored(text, entry, value);
                object? key = keyProperty is null || record is null ? ToKey(keyType, text) : keyProperty.GetValue(record);
                if (key is null || map.Contains(key) && !(record is IComparable other && other.CompareTo(map[key]) > 0)) continue;
                map[key] = record;
            }
            return map;
        }
    }

    static object? ToKey(Type type, string text)
    {
        if (type == typeof(string)) return text;
        if (type.IsEnum) return Enum.TryParse(type, text, out object? member) ? member : null;
        if (type != typeof(int)) return null;
        return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : null;
    }

    /// <summary>Returns the element type of a collection, or the key and value types of a map.</summary>
    static Type[]? ContentOf(Type type, Type kind) => type.IsAbstract ? null
        : Array.Find(type.GetInterfaces(), each => each.IsGenericType && each.GetGenericTypeDefinition() == kind)?.GenericTypeArguments;

    static T Take<T>(object? stored) =>
        stored is T taken ? taken : throw new InvalidDataException($"needs {typeof(T).Name}, but holds {stored?.GetType().Name ?? "null"}");

    static IReadOnlyDictionary<string, object?> TakeMap(object? stored) => Take<IReadOnlyDictionary<string, object?>>(stored);

    static Field[] FieldsOf(Type type) => s_fields.GetOrAdd(type, static type =>
    {
        if (type.IsAbstract || !type.IsValueType && type.GetConstructor(Members, []) is null)
            throw new NotSupportedException($"{type} cannot be stored in a cloud document: it has no constructor without parameters.");
        var fields = type.GetMembers(Members).Where(member => member.IsDefined(typeof(CloudFieldAttribute))).Select(FieldOf).ToArray();
        return fields.Length > 0
            ? fields
            : throw new NotSupportedException($"{type} cannot be stored in a cloud document: none of its members has a {nameof(CloudFieldAttribute)}.");
    });

    static Field FieldOf(MemberInfo member)
    {
        string name = member.GetCustomAttribute<CloudFieldAttribute>()!.Name;
        if (member is FieldInfo field) return new(name, field.FieldType, field.GetValue, field.SetValue);
        var property = (PropertyInfo)member;
        if (property.SetMethod != null) return new(name, property.PropertyType, property.GetValue, property.SetValue);
        var type = property.DeclaringType!;
        var behind = type.GetField($"<{property.Name}>k__BackingField", Members)
            ?? throw new NotSupportedException($"{type}.{property.Name} cannot be stored in a cloud document: it is computed.");
        return new(name, property.PropertyType, property.GetValue, behind.SetValue);
    }
}
