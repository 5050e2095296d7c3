namespace Mail;

public enum MailState { not_read, readed, received, expired }

/// <summary>The letters that have reached the player, and whether they were read or taken.</summary>
public sealed class PlayerMailCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("mail_loop_map")] public Dictionary<int, PlayerMailData> LoopMails { get; set; } = [];
    [CloudField("mail_quest_map")] public Dictionary<int, PlayerMailData> QuestMails { get; set; } = [];
    [CloudField("mail_time_refresh_daily")] public DateTime TimeRefeshDaily { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefeshDaily; set => TimeRefeshDaily = value; }
}

public sealed class PlayerMailData
{
    [CloudField("mail_id"), CloudKey] public int MailId { get; set; }
    [CloudField("mail_state")] public MailState MailState { get; set; }
    /// <summary>Time at which the letter expires. A regular letter comes again on the first day that begins then or later.</summary>
    [CloudField("mail_time_expire")] public DateTime TimeExpire { get; set; }

    public bool IsInBox => MailState is MailState.not_read or MailState.readed;
}
