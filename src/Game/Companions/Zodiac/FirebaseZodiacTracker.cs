/*
 * Logs zodiac changes to Analytics, with the star's id for equipping and an empty text for a
 * level-up.
 */
namespace Zodiac;

public enum ZodiacActionType { equip, level_up }

public sealed class FirebaseZodiacTracker
{
    public void LogZodiacChange(ZodiacActionType action, int starId) => Analytics.Log("zodiac_change", () =>
        [("action_type", $"{action}"), ("star_id", action == ZodiacActionType.equip ? (long)starId : "")]);
}
