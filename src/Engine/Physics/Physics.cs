/*
 * Keeps the lists of bodies, colliders and current trigger contacts, which all members share. Step
 * first moves the bodies, then compares the contacts with the new positions: pairs that parted are
 * ended, and new pairs are recorded and reported to the trigger. The callbacks run in the middle
 * of these loops and may change the lists, so the loops go by index and check the bounds again.
 * The overlap and ray queries only read the colliders, in the order in which they were added.
 */
using System.Numerics;

namespace Engine;

/// <summary>Simple physics: bodies move through each other, and queries and triggers find the colliders.</summary>
public static class Physics
{
    static readonly List<Body> s_bodies = [];
    static readonly List<Collider> s_colliders = [];
    static readonly List<Contact> s_contacts = [];

    public static float Gravity { get; set; } = -20;

    internal static void Add(Body body) => s_bodies.Add(body);
    internal static void Remove(Body body) => s_bodies.Remove(body);
    internal static void Add(Collider collider) => s_colliders.Add(collider);

    /// <summary>
    /// Ends the collider's contacts on either side, so Exited runs here and not in the next step.
    /// The collider leaves the list first, so queries made by those callbacks no longer find it.
    /// </summary>
    internal static void Remove(Collider collider)
    {
        s_colliders.Remove(collider);
        for (int i = s_contacts.Count - 1; i >= 0; i--)
            if (i < s_contacts.Count && (s_contacts[i].Trigger == collider || s_contacts[i].Other == collider)) End(i);
    }

    /// <summary>
    /// Drops the contacts without calling Exited.
    /// </summary>
    internal static void Reset()
    {
        s_bodies.Clear();
        s_colliders.Clear();
        s_contacts.Clear();
    }

    internal static void Step(float seconds)
    {
        for (int i = 0; i < s_bodies.Count; i++) s_bodies[i].Move(seconds);
        FindContacts();
    }

    /// <summary>Fills the buffer with the colliders of these layers that touch the circle. Returns their number.</summary>
    public static int OverlapCircle(Vector2 center, float radius, int mask, Collider[] found)
    {
        int count = 0;
        for (int i = 0; i < s_colliders.Count && count < found.Length; i++)
            if (s_colliders[i].IsIn(mask) && s_colliders[i].DistanceTo(center) <= radius) found[count++] = s_colliders[i];
        return count;
    }

    /// <summary>
    /// Takes the full size and tests with half of it: a size of (4, 2) reaches 2 and 1 from the
    /// center. Stops when the buffer is full; entries from the returned count on keep their old
    /// values.
    /// </summary>
    public static int OverlapBox(Vector2 center, Vector2 size, int mask, Collider[] found)
    {
        int count = 0;
        for (int i = 0; i < s_colliders.Count && count < found.Length; i++)
            if (s_colliders[i].IsIn(mask) && s_colliders[i].Touches(center, size / 2)) found[count++] = s_colliders[i];
        return count;
    }

    /// <summary>Returns the nearest collider that the ray meets, even one in which it starts.</summary>
    public static Collider? Ray(Vector2 from, Vector2 direction, float length, int mask) => Ray(from, direction, length, mask, out _);

    /// <inheritdoc cref="Ray(Vector2, Vector2, float, int)"/>
    /// <param name="distance">Distance to the collider, or the length of the ray if there is none.</param>
    public static Collider? Ray(Vector2 from, Vector2 direction, float length, int mask, out float distance)
    {
        direction = Vector2.Normalize(direction);
        Collider? nearest = null;
        for (int i = 0; i < s_colliders.Count; i++)
        {
            // Each hit shortens the ray: with length 10 and hits at 6, 8 and 3, the 8 is skipped
            // and 3 remains.
            if (!s_colliders[i].IsIn(mask) || s_colliders[i].Hit(from, direction) is not { } away || away > length) continue;
            (nearest, length) = (s_colliders[i], away);
        }
        distance = length;
        return nearest;
    }

    static void FindContacts()
    {
        for (int i = s_contacts.Count - 1; i >= 0; i--)
            if (i < s_contacts.Count && !s_contacts[i].Trigger.Touches(s_contacts[i].Other)) End(i);
        for (int i = 0; i < s_colliders.Count; i++)
        {
            if (s_colliders[i] is not { TriggerMask: not 0 } trigger) continue;
            // The callback may disable the trigger, as for a bullet that has hit.
            for (int k = 0; k < s_colliders.Count && trigger.IsEnabled; k++)
            {
                var other = s_colliders[k];
                var contact = new Contact(trigger, other);
                if (other == trigger || !other.IsIn(trigger.TriggerMask) || !trigger.Touches(other) || s_contacts.Contains(contact)) continue;
                // Recorded before the call, so that if Entered removes a collider, Remove finds
                // this contact and ends it.
                s_contacts.Add(contact);
                Call(trigger.Entered, contact);
            }
        }
    }

    static void End(int place)
    {
        var contact = s_contacts[place];
        // Removed before the call, so a callback that removes the same collider cannot end this
        // contact twice.
        s_contacts.RemoveAt(place);
        Call(contact.Trigger.Exited, contact);
    }

    static void Call(Action<Collider>? callback, Contact contact)
    {
        try { callback?.Invoke(contact.Other); }
        catch (Exception error) { Loop.Report(error, $"contact of {contact.Trigger.Object} and {contact.Other.Object}"); }
    }

    readonly record struct Contact(Collider Trigger, Collider Other);
}
