namespace Mail;

/// <summary>What the player does with a letter: watch an advertisement for its rewards, take them, or only read it (the last two types).</summary>
public enum MailType { ad, receive, read_reward, read_only }

/// <summary>When a regular letter comes again.</summary>
public enum MailResetType { daily, weekly, custom }

/// <summary>Static data of a letter. The keys of its texts begin with <see cref="Key"/>.</summary>
public abstract class Letter
{
    public int Id { get; init; }
    public MailType Type { get; init; } = MailType.receive;
    /// <summary>The letter's stamp shows the first reward.</summary>
    public List<ResourceItem> Rewards { get; init; } = [];

    public abstract string Key { get; }
    public string TitleKey => $"{Key}_title";
    public string DescriptionKey => $"{Key}_description";

    /// <summary>Time at which the letter expires if it comes now.</summary>
    public abstract DateTime GetTimeExpire();
}

/// <summary>A letter that comes again and again. If an update of the game adds one, only new players get it.</summary>
public sealed class MailDataCsv : Letter
{
    public MailResetType Reset { get; init; }
    /// <summary>Seconds until a <see cref="MailResetType.custom"/> letter expires, counted from the beginning of its first day.</summary>
    public double Seconds { get; init; }

    public override string Key => $"mail_loop_{Id}";

    public override DateTime GetTimeExpire() => Reset switch
    {
        MailResetType.daily => TimeService.NextDayMidNight,
        MailResetType.weekly => TimeService.GetNextWeekMidNightOfTime(TimeService.CurrentTime),
        _ => TimeService.TodayMidnight.AddSeconds(Seconds),
    };
}

/// <summary>A letter that comes once, after the main quest <see cref="Quest"/>.</summary>
public sealed class MailQuestDataCsv : Letter
{
    public int Quest { get; init; }
    public double Days { get; init; }

    public override string Key => $"mail_quest_{Id}";

    public override DateTime GetTimeExpire() => TimeService.CurrentTime.AddDays(Days);
}

/// <summary>The member "mail" of curves.json.</summary>
public sealed class MailConfigData : ICheckedTable
{
    public List<MailDataCsv> Loop { get; init; } = [];
    public List<MailQuestDataCsv> Quest { get; init; } = [];

    /// <summary>All letters, in the order in which they lie in the box.</summary>
    public IEnumerable<Letter> All => [.. Loop, .. Quest];

    public void Check(TableCheck check)
    {
        check.Ids("mail.loop", Loop.Select(letter => letter.Id), mayHaveGaps: true);
        check.Ids("mail.quest", Quest.Select(letter => letter.Id), mayHaveGaps: true);
        foreach (var letter in All)
        {
            check.Require(letter.Rewards.Count > 0, "mail", $"{letter.Key} has no rewards");
            check.Text("mail", letter.TitleKey);
            check.Text("mail", letter.DescriptionKey);
        }
    }
}
