using Campaign;

namespace Workshop;

/// <summary>
/// Plays by itself when nobody watches, and buys whatever the rules allow. Each wing adds its habits in its Wiring.cs:
/// <code>PatientPlayer.AddHabit(() => PlayerService.GearService.EnhanceAll());</code>
/// </summary>
public static class PatientPlayer
{
    static List<Action> Habits => Singleton.Of<List<Action>>();

    /// <summary>Whether the player is on the road, where a habit may begin something new.</summary>
    public static bool IsFree => ManagerModeBase.Instance is ManagerModeCampaign && UIService.IsInMainMenu;

    /// <param name="habit">Called every second of the game.</param>
    public static void AddHabit(Action habit) => Habits.Add(habit);

    /// <param name="feature">Feature that has to be unlocked before the habit is called.</param>
    public static void AddHabit(FeatureType feature, Action habit) => AddHabit(() =>
    {
        if (PlayerService.UnlockFeatureService.IsUnlocked(feature)) habit();
    });

    /// <summary>Worth of an effect to this player, who plays to win the next fight.</summary>
    public static float GetWorth(EffectData effect) => effect.effectType switch
    {
        EffectType.stat_change or EffectType.base_stat_change when (StatType)effect.effectTargetId == StatType.health => 0.6f,
        EffectType.stat_change or EffectType.base_stat_change when (StatType)effect.effectTargetId is StatType.attack or StatType.critical_damage => 1,
        EffectType.all_skill_change_attack or EffectType.boss_damaged_change => 1,
        EffectType.pet_stat_change => 0.3f,
        _ => 0.02f,
    };

    /// <summary>Adds to the report what a habit has gained.</summary>
    public static void CountGain(string what, int count = 1) => typeof(PatientPlayer).Pub(HabitMessage.brought, (what, count));

    public static void Act()
    {
        Touch.KeyUsed();
        foreach (var habit in Habits)
        {
            try { habit(); }
            catch (Exception error) { Loop.Report(error, $"the habit {habit.Method.DeclaringType}.{habit.Method.Name}"); }
        }
    }

    /// <summary>Closes the front window if one has opened by itself, since the next one waits for that.</summary>
    public static void CloseFrontView()
    {
        var modals = ModalContainer.Find(UiConstant.MODALS)!;
        if (ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front is { } activity) UIService.CloseActivityAsync(activity, playAnimation: false).Forget();
        else if (modals is { IsInTransition: false, Current: { } modal }) UIService.CloseModal(modal, playAnimation: false);
    }
}

public enum HabitMessage
{
    /// <summary>A habit has gained something. Carries its name and number.</summary>
    brought,
}
