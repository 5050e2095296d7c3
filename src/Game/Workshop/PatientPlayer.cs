using Campaign;

namespace Workshop;

/// <summary>
/// The automatic player, for games without a window. Each wing registers its actions, called habits:
/// <code>PatientPlayer.AddHabit(FeatureType.mail, () => PlayerService.MailService.ReceiveAllMails(out _));</code>
/// </summary>
public static class PatientPlayer
{
    static List<Action> Habits => Singleton.Of<List<Action>>();

    /// <summary>Whether a habit may start something else, such as a dungeon.</summary>
    public static bool IsFree => ManagerModeBase.Instance is ManagerModeCampaign && UIService.IsInMainMenu;

    /// <param name="habit">Called once a second.</param>
    public static void AddHabit(Action habit) => Habits.Add(habit);

    /// <param name="feature">Feature that has to be unlocked first.</param>
    public static void AddHabit(FeatureType feature, Action habit) => AddHabit(() =>
    {
        if (PlayerService.UnlockFeatureService.IsUnlocked(feature)) habit();
    });

    /// <summary>Returns how much an effect helps the automatic player to win the next fight.</summary>
    public static float GetWorth(EffectData effect) => effect.effectType switch
    {
        EffectType.stat_change or EffectType.base_stat_change when (StatType)effect.effectTargetId == StatType.health => 0.6f,
        EffectType.stat_change or EffectType.base_stat_change when (StatType)effect.effectTargetId is StatType.attack or StatType.critical_damage => 1,
        EffectType.all_skill_change_attack or EffectType.boss_damaged_change => 1,
        EffectType.pet_stat_change => 0.3f,
        _ => 0.02f,
    };

    /// <summary>Adds the gain of a habit to the report.</summary>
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

    /// <summary>Closes the topmost window, so that the next one can open.</summary>
    public static void CloseFrontView()
    {
        var modals = ModalContainer.Find(UiConstant.MODALS)!;
        if (ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front is { } activity) UIService.CloseActivityAsync(activity, playAnimation: false).Forget();
        else if (modals is { IsInTransition: false, Current: { } modal }) UIService.CloseModal(modal, playAnimation: false);
    }
}

public enum HabitMessage
{
    /// <summary>Published with the name and the number of what a habit has gained.</summary>
    brought,
}
