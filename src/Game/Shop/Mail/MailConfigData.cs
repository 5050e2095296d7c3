namespace Mail;

/// <summary>What the player does with a letter: see a film for what is in it, take it, or only read.</summary>
public enum MailType { ad, receive, read_reward, read_only }

/// <summary>When a regular letter comes again.</summary>
public enum MailResetType { daily, weekly, custom }

/// <summary>A letter as it is written. Its words are the texts of its <see cref="Key"/>.</summary>
public abstract class Letter
{
    public int Id { get; init; }
    public MailType Type { get; init; } = MailType.receive;
    /// <summary>The first is on its stamp.</summary>
    public List<ResourceItem> Rewards { get; init; } = [];

    public abstract string Key { get; }
    public string TitleKey => $"{Key}_title";
    public string DescriptionKey => $"{Key}_description";

    /// <summary>When it goes, if it is put into the box now.</summary>
    public abstract DateTime GetTimeExpire();
}

/// <summary>One that comes again and again, from the player's first day on. One that is written later reaches only later players.</summary>
public sealed class MailDataCsv : Letter
{
    public MailResetType Reset { get; init; }
    /// <summary>Until it comes again, where neither day nor week decide.</summary>
    public double Seconds { get; init; }

    public override string Key => $"mail_loop_{Id}";

    public override DateTime GetTimeExpire() => Reset switch
    {
        MailResetType.daily => TimeService.NextDayMidNight,
        MailResetType.weekly => TimeService.GetNextWeekMidNightOfTime(TimeService.CurrentTime),
        _ => TimeService.CurrentTime.AddSeconds(Seconds),
    };
}

/// <summary>One that comes once, when this main quest has been passed.</summary>
public sealed class MailQuestDataCsv : Letter
{
    public int Quest { get; init; }
    public double Days { get; init; }

    public override string Key => $"mail_quest_{Id}";

    public override DateTime GetTimeExpire() => TimeService.CurrentTime.AddDays(Days);
}

/// <summary>The member "mail" of the economy.</summary>
public sealed class MailConfigData : ICheckedTable
{
    public List<MailDataCsv> Loop { get; init; } = [];
    public List<MailQuestDataCsv> Quest { get; init; } = [];

    /// <summary>In the order in which they lie in the box.</summary>
    public IEnumerable<Letter> All => [.. Loop, .. Quest];

    public void Check(TableCheck check)
    {
        check.Ids("mail.loop", Loop.Select(letter => letter.Id), mayHaveGaps: true);
        check.Ids("mail.quest", Quest.Select(letter => letter.Id), mayHaveGaps: true);
        foreach (var letter in All)
        {
            check.Require(letter.Rewards.Count > 0, "mail", $"{letter.Key} has nothing on its stamp");
            check.Text("mail", letter.TitleKey);
            check.Text("mail", letter.DescriptionKey);
        }
    }
}
