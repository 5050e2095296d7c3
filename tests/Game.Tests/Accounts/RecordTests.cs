using System.Collections;
using System.Reflection;
using System.Text.Json;
using Boot;
using VelFirebase.VelFirebaseFirestore;

namespace Accounts;

/// <summary>Every record of the game, with something in all that it keeps.</summary>
public sealed class RecordTests : GameTest
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static TheoryData<Type> Records => [.. typeof(BasePlayerComponent).Assembly.GetTypes().Where(IsRecord)];

    static bool IsRecord(Type type) => type.IsSubclassOf(typeof(BasePlayerComponent)) && !type.IsAbstract;

    [Theory]
    [MemberData(nameof(Records))]
    public void It_comes_back_from_the_device_and_from_the_cloud(Type record) =>
        typeof(RecordTests).GetMethod(nameof(ComeBack), Members)!.MakeGenericMethod(record).Invoke(null, []);

    static void ComeBack<T>() where T : BasePlayerComponent
    {
        var record = (T)Fill(typeof(T));
        // Not through the save folder, which would mend what the fillings are no ids of.
        Assert.Equivalent(record, JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(record, SaveJson.Options), SaveJson.Options), strict: true);

        Assert.True(Installation.Run(Host.Outside.Cloud.Set("records", "record", FirestoreUtils.ToDocument(record))));
        var document = Installation.Run(Host.Outside.Cloud.Get("records", "record"));
        Assert.Equivalent(record, FirestoreUtils.FromDocument<T>(document.Fields), strict: true);

        // Once mended it stays as it is.
        _ = Mending.Mend(record);
        Assert.Null(Mending.Mend(record));
    }

    /// <param name="before">What the value shall differ from.</param>
    static object Fill(Type type, object? before = null)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return "text";
        if (type == typeof(bool)) return before is not true;
        if (type == typeof(BigNumber)) return new BigNumber(UnitType.C, 7.5f);
        if (type == typeof(DateTime)) return new DateTime(2026, 12, 25, 1, 2, 3, DateTimeKind.Utc);
        if (type.IsEnum) return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsPrimitive) return Convert.ChangeType(7, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Fill(type.GetElementType()!), 0);
            return array;
        }
        var made = Activator.CreateInstance(type, nonPublic: true)!;
        if (made is IDictionary map)
        {
            var entry = Fill(type.GenericTypeArguments[1]);
            var key = CloudKeyAttribute.In(entry.GetType());
            map.Add(key?.GetValue(entry) ?? Fill(type.GenericTypeArguments[0]), entry);
        }
        else if (made is IEnumerable) type.GetMethod("Add")!.Invoke(made, [Fill(type.GenericTypeArguments[0])]);
        else foreach (var property in type.GetProperties(Members).Where(property => property.IsDefined(typeof(CloudFieldAttribute))))
            property.SetValue(made, Fill(property.PropertyType, property.GetValue(made)));
        return made;
    }
}
