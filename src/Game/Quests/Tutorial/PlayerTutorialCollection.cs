namespace Tutorial;

/// <summary>What the player has been shown or has done once.</summary>
public sealed class PlayerTutorialCollection : BasePlayerComponent
{
    /// <summary>The story was played.</summary>
    [CloudField("is_play_story_game")] public bool IsPlayStoryGame { get; set; }

    /// <summary>The button that challenges a lost boss was tapped.</summary>
    [CloudField("is_first_tap_fight_boss")] public bool IsFirstTapFightBoss { get; set; }

    /// <summary>The first double speed, which costs nothing, was used.</summary>
    [CloudField("is_used_x2_speed_free")] public bool IsUsedX2SpeedFree { get; set; }

    /// <summary>The lesson about double speed has begun.</summary>
    public bool IsX2SpeedInterrupt { get; set; }
}
