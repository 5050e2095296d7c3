using Outside;

namespace Boot;

/// <summary>Gives the game its clock, the player's files, and services such as the cloud. All are passed in, so tests can replace them.</summary>
public static class Host
{
    static SaveFolder? s_saves;
    static Preferences? s_preferences;
    static OutsideServices? s_outside;

    public static TimeProvider Clock { get; private set; } = TimeProvider.System;
    public static Settings Settings { get; private set; } = new();
    public static SaveFolder Saves => s_saves ?? throw NotStarted();
    public static Preferences Preferences => s_preferences ?? throw NotStarted();
    public static OutsideServices Outside => s_outside ?? throw NotStarted();

    public static void Start(SaveFolder saves, OutsideServices outside, TimeProvider clock)
    {
        (s_saves, s_outside, Clock) = (saves, outside, clock);
        s_preferences = new Preferences(saves);
        Settings = Settings.Read(saves.Path);
        StaticState.OnReset(() =>
            (s_saves, s_preferences, s_outside, Clock, Settings) = (null, null, null, TimeProvider.System, new Settings()));
        Wiring.Register();
    }

    static InvalidOperationException NotStarted() => new($"{nameof(Host)}.{nameof(Start)} must be called first.");
}
