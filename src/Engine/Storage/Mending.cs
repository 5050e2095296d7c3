using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>A stored value that can repair itself.</summary>
public interface IMendable
{
    /// <summary>Replaces values that the game cannot have written. A save file in which this changes anything counts as damaged.</summary>
    void Mend();
}

/// <summary>Makes values from outside the process safe to use.</summary>
public static class Mending
{
    /// <summary>Reads a stored value without its unreadable parts, and repairs it. Throws if nothing can be read.</summary>
    public static T Read<T>(JsonElement stored, out string? fault) where T : class
    {
        fault = null;
        JsonObject? rest = null;
        while (true)
        {
            try
            {
                var value = (rest == null ? stored.Deserialize<T>(SaveJson.Options) : rest.Deserialize<T>(SaveJson.Options))
                    ?? throw new JsonException("The value is null.");
                string? other = Mend(value);
                fault ??= other;
                return value;
            }
            catch (JsonException error) when (stored.ValueKind == JsonValueKind.Object)
            {
                fault ??= error.Message;
                if (!Remove(rest ??= JsonObject.Create(stored)!, error.Path))
                    throw;
            }
        }
    }

    /// <summary>Repairs each null that its type does not allow, and lets the value repair itself. Returns the fault, or null.</summary>
    public static string? Mend(object value)
    {
        byte[] before = Write(value);
        try
        {
            if (before.AsSpan().IndexOf("null"u8) >= 0)
                IsFilled(value, null);
            (value as IMendable)?.Mend();
            return before.AsSpan().SequenceEqual(Write(value)) ? null : "It held invalid values.";
        }
        catch (Exception error)
        {
            return $"It cannot be repaired: {error}";
        }
    }

    /// <summary>
    /// Whether a stored id is in the game's table. An empty table could not be read, so every id counts as known. Otherwise the player would lose
    /// everything that the table describes, and would not get it back when the table is right again.
    /// </summary>
    public static bool Knows<TKey>(this IEnumerable<TKey> table, TKey id) => !table.Any() || table.Contains(id);

    /// <summary>Removes the entries whose keys the table does not know: see <see cref="Knows"/>.</summary>
    public static void KeepKnown<TKey, T>(this Dictionary<TKey, T> owned, IEnumerable<TKey> table) where TKey : notnull
    {
        foreach (var key in owned.Keys.Where(key => !table.Knows(key)).ToArray())
            owned.Remove(key);
    }

    /// <param name="path">Place of the value to remove, as JSON exceptions write it: $.HeroOwned.101.Level</param>
    static bool Remove(JsonNode place, string? path)
    {
        string here = place.GetPath();
        if (place is JsonObject map)
        {
            foreach (var (name, held) in map)
            {
                if (path == $"{here}.{name}" || path == $"{here}['{name}']")
                    return map.Remove(name);
                if (held != null && Remove(held, path))
                    return true;
            }
        }
        if (place is JsonArray list)
        {
            for (int i = 0; i < list.Count; i++)
            {
                if (path == $"{here}[{i}]")
                {
                    list.RemoveAt(i);
                    return true;
                }
                if (list[i] is { } held && Remove(held, path))
                    return true;
            }
        }
        return false;
    }

    static byte[] Write(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), SaveJson.Options);

    /// <summary>
    /// Repairs the nulls inside a value. Returns false if the value itself is a null that its type does not allow, or an array with such a null:
    /// the caller then replaces or removes it.
    /// </summary>
    static bool IsFilled(object? value, NullabilityInfo? type)
    {
        var entries = type?.ElementType ?? type?.GenericTypeArguments.LastOrDefault();
        switch (value)
        {
            case null:
                return type?.ReadState == NullabilityState.Nullable;
            case Array array:
                return array.Cast<object?>().All(entry => IsFilled(entry, entries));
            case IDictionary map:
                foreach (object key in map.Keys.Cast<object>().Where(key => !IsFilled(map[key], entries)).ToArray())
                    map.Remove(key);
                return true;
            case IList list:
                for (int i = list.Count - 1; i >= 0; i--)
                {
                    if (!IsFilled(list[i], entries))
                        list.RemoveAt(i);
                }
                return true;
        }
        object? sound = null;
        foreach (var member in SaveJson.Options.GetTypeInfo(value.GetType()).Properties.Where(member => member.Get != null))
        {
            var context = new NullabilityInfoContext();
            var info = member.AttributeProvider is PropertyInfo property
                ? context.Create(property)
                : context.Create((FieldInfo)member.AttributeProvider!);
            if (!IsFilled(member.Get!(value), info))
                member.Set!(value, member.Get(sound ??= Activator.CreateInstance(value.GetType(), nonPublic: true)!));
        }
        return true;
    }
}
