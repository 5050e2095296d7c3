namespace Events;

/// <summary>The live events that the operator's schedule opens and closes.</summary>
public enum EventType
{
    event_angry_giant = 1,
    event_halloween_login = 2,
    event_thanksgiving = 3,
    event_new_year = 4,
    event_lunar_new_year = 5,
    event_login = 6,
    event_summon = 7,
    event_letter = 8,
}
