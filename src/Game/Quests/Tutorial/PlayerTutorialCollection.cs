using System.Text.Json.Serialization;

namespace Tutorial;

/// <summary>What the player has been shown or has done once.</summary>
public sealed class PlayerTutorialCollection : BasePlayerComponent
{
    [CloudField("tutorials")] public Dictionary<TutorialFeatureType, PlayerTutorial> Tutorials { get; set; } = [];

    /// <summary>Whether the opening story was shown.</summary>
    [CloudField("is_play_story_game")] public bool IsPlayStoryGame { get; set; }

    /// <summary>Whether the player has ever tapped the button that challenges a boss again.</summary>
    [CloudField("is_first_tap_fight_boss")] public bool IsFirstTapFightBoss { get; set; }

    /// <summary>Whether the player has used the first double speed, which costs nothing.</summary>
    [CloudField("is_used_x2_speed_free")] public bool IsUsedX2SpeedFree { get; set; }

    protected override void Mend()
    {
        Tutorials.KeepKnown(Enum.GetValues<TutorialFeatureType>());
        foreach (var chapter in Tutorials.Values) chapter.Step = Math.Max(TutorialConstant.DEFAULT_FIRST_STEP, chapter.Step);
    }
}

/// <summary>The player's progress in one chapter of the lessons.</summary>
public sealed class PlayerTutorial
{
    [CloudField("tutorial_feature_type"), CloudKey] public TutorialFeatureType TutorialFeatureType { get; set; }
    [CloudField("step")] public int Step { get; set; } = TutorialConstant.DEFAULT_FIRST_STEP;
    [CloudField("tutorial_state")] public TutorialState TutorialState { get; set; }
    /// <summary>Whether the beginning of the step was reported to analytics.</summary>
    [CloudField("log_tracking")] public bool LogTracking { get; set; }
    /// <summary>Number of times that the player left the chapter without hearing out a step.</summary>
    public int Left { get; set; }
    /// <summary>Real time at which a chapter that the player left may begin again.</summary>
    [JsonIgnore] public double RestsUntil { get; set; }
}

public static class TutorialConstant
{
    public const int DEFAULT_FIRST_STEP = 1;
}
