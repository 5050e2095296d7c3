using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Config;

/// <summary>
/// All numbers of the game's economy, from content/tables/curves.json. A feature reads its member of the file into
/// a record of its own and computes its table from that:
/// <code>
/// record Numbers(float Value, int Sets);
/// var numbers = Curves.Read&lt;Numbers&gt;("linking");
/// </code>
/// Members of type <c>List&lt;ResourceItem&gt;</c> are read from rewards such as <c>{"gem": 20, "pet_101": 1}</c>. <see cref="Tables.Check"/> reports
/// members that no table reads.
/// </summary>
public static class Curves
{
    public const string FileName = "tables/curves.json";
    const string Remarks = "about";

    static Holder Held => Singleton.Of<Holder>();

    /// <summary>Opens the file before several threads read it. So a file that cannot be read is reported only once.</summary>
    public static void Open() => Held.File.Read<JsonElement>();

    public static T Read<T>(string place)
    {
        Held.Read[place] = typeof(T);
        return Held.File.ReadAt<T>(place);
    }

    /// <summary>Returns a fault for each member that no table reads. The game ignores such members. Call this after all tables were made.</summary>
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
                    catch (Exception fault) { faults.Add(Tables.Describe(fault)); }
                }
                else if (Held.Read.Keys.Any(read => read.StartsWith($"{here}.", StringComparison.Ordinal))) FindIn($"{here}.", member.Value);
                else if (here != Remarks) faults.Add(file.Fault(here, "no table reads this").Message);
            }
        }
    }

    /// <summary>Makes an effect from its key, such as "boss_damage". The effect "cast_skill" has no skill yet: the caller adds it.</summary>
    public static EffectData Effect(string key, float value)
    {
        const float HealsEvery = 1;
        var columns = Read<EffectColumns>($"effects.{key}");
        return new EffectData(columns.EffectType, value, columns.Calculation, columns.Target, effectTargetId: (int)columns.Stat,
            effectInterval: columns.EffectType == EffectType.regen_health ? HealsEvery : 0);
    }

    sealed class Holder
    {
        public readonly ContentFile File = new(FileName, mayHoldMore: true);
        public readonly ConcurrentDictionary<string, Type> Read = [];
    }
}

/// <summary>Type, target, stat and calculation of an effect.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
sealed record EffectColumns(EffectType EffectType, EffectTarget Target, CalculationType Calculation, StatType Stat = StatType.none);
