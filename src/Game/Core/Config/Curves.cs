using System.Collections.Concurrent;
using System.Text.Json;

namespace Config;

/// <summary>
/// The numbers of the whole economy, which stand once, in content/tables/curves.json. A feature reads its member of the file into
/// a record of its own and computes its table from that:
/// <code>
/// record Training(double Base, double Add, Curve Price, int Listed, int? Cap);
/// var training = Curves.Read&lt;Dictionary&lt;StatType, Training&gt;&gt;("training");
/// </code>
/// Members of type <c>List&lt;ResourceItem&gt;</c> are read from rewards such as <c>{"gem": 20, "pet_101": 1}</c>. A member that
/// nobody reads is a fault.
/// </summary>
public static class Curves
{
    public const string FileName = "tables/curves.json";
    const string Remarks = "about";

    static Holder Held => Singleton.Of<Holder>();

    /// <summary>Comes before several threads read at once. Each of them would say the same of a file that nobody can read.</summary>
    public static void Open() => Held.File.Read<JsonElement>();

    public static T Read<T>(string place)
    {
        Held.Read[place] = typeof(T);
        return Held.File.ReadAt<T>(place);
    }

    /// <summary>The members that no table has asked for, once all are made. The game itself goes on with them.</summary>
    internal static List<string> FindUnread()
    {
        var (file, faults) = (new ContentFile(FileName), new List<string>());
        FindIn("", file.Read<JsonElement>());
        return faults;

        void FindIn(string place, JsonElement members)
        {
            foreach (var member in members.EnumerateObject())
            {
                string here = place + member.Name;
                if (Held.Read.TryGetValue(here, out var type))
                {
                    try { file.ReadAt(here, type); }
                    catch (Exception fault) { faults.Add(Tables.Tell(fault)); }
                }
                else if (Held.Read.Keys.Any(read => read.StartsWith($"{here}.", StringComparison.Ordinal))) FindIn($"{here}.", member.Value);
                else if (here != Remarks) faults.Add(file.Fault(here, "nobody reads this").Message);
            }
        }
    }

    /// <summary>An effect by its short key: "attack", "boss_damage". It has no target id where the row that uses it says it.</summary>
    public static EffectData Effect(string key, float value)
    {
        const float HealsEvery = 1;
        var columns = Read<EffectColumns>($"effects.{key}");
        return new EffectData(columns.EffectType, value, columns.Calculation, columns.Target, effectTargetId: columns.TargetId,
            effectInterval: columns.EffectType == EffectType.regen_health ? HealsEvery : 0);
    }

    sealed class Holder
    {
        public readonly ContentFile File = new(FileName, mayHoldMore: true);
        public readonly ConcurrentDictionary<string, Type> Read = [];
    }
}

/// <summary>What an effect does and to whom.</summary>
sealed record EffectColumns(EffectType EffectType, EffectTarget Target, int TargetId, CalculationType Calculation);
