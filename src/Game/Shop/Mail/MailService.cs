using Ads;
using Utils;

namespace Mail;

/// <summary>The post. Regular letters come again and again, others once, after a main quest.</summary>
public sealed class MailService : DailyServiceBase<PlayerMailCollection>
{
    readonly MailConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<MailConfigData>();

    public MailService()
    {
        CreateOrLoadPlayerCollection();
        // Letters that were due while the table could not be read come now.
        OnNewDay();
        this.Sub<int>(MessageId.on_main_quest_new_created, CheckQuestMain);
    }

    /// <summary>The letters in the box, the regular ones first.</summary>
    public List<Letter> GetMails() => [.. _table.All.Where(IsInBox)];

    public bool IsRead(Letter letter) => Find(letter)?.MailState == MailState.readed;

    /// <summary>Time until the letter leaves the box. A regular letter stays until the end of the day on which it expires.</summary>
    public TimeSpan GetTimeLeft(Letter letter)
    {
        var (now, end) = (TimeService.CurrentTime, Find(letter)?.TimeExpire ?? default);
        // A letter that expires at midnight doesn't stay for the day that begins then.
        if (letter is MailDataCsv) end = TimeService.GetNextDayMidNightOfTime(end > now ? end.AddTicks(-1) : now);
        return end - now;
    }

    public ShowNotificationType GetShowNotificationType()
    {
        var shown = ShowNotificationType.none;
        if (!UtilityGame.CheckInternetConnection()) return shown;
        foreach (var letter in GetMails())
        {
            if (letter.Type == MailType.receive) return ShowNotificationType.dot;
            if (letter.Type == MailType.ad) shown = ShowNotificationType.ad;
        }
        return shown;
    }

    public void HandleOnReadMail(Letter letter)
    {
        if (!IsInBox(letter)) return;
        Find(letter)!.MailState = MailState.readed;
        SavePlayerCollection();
    }

    public List<ResourceItem> HandleOnReceiveMail(Letter letter) => IsInBox(letter) ? Take(letter, ResourceFromType.normal) : [];

    /// <param name="taken">Called with the granted rewards after the advertisement.</param>
    public void HandleOnViewAdMail(Letter letter, Action<List<ResourceItem>> taken) => PlayerService.AdsService.ShowAd(isPaid =>
    {
        // A letter that expires during the advertisement still grants its rewards, but only once.
        if (isPaid && Find(letter) is { MailState: not MailState.received }) taken(Take(letter, ResourceFromType.ads));
    }, AdPlacementType.mail_ad);

    /// <summary>Letters that cost an advertisement count only if the player can skip it.</summary>
    public bool CanReceiveAll => GetMails().Exists(CanReceiveAtOnce);

    /// <param name="rewards">The rewards of all letters together.</param>
    public ResultCode ReceiveAllMails(out List<ResourceItem> rewards)
    {
        rewards = [];
        if (!UtilityGame.CheckInternetConnection()) return LogicCode.FAILED;
        foreach (var letter in GetMails().Where(CanReceiveAtOnce)) rewards.AddRange(Take(letter, ResourceFromType.normal));
        rewards = ResourceService.CombineResources(rewards);
        return LogicCode.SUCCESS;
    }

    protected override void KeepDates(StoredDates dates)
    {
        // A regular letter comes again after it expires, so a date too far ahead would keep it away.
        foreach (var letter in _table.Loop)
            if (Find(letter) is { } mail) mail.TimeExpire = dates.AtMost(mail.TimeExpire, letter.GetTimeExpire());
    }

    /// <summary>A new record begins with all regular letters except the weekly ones, which come with the next week.</summary>
    protected override PlayerMailCollection CreateCollection()
    {
        var collection = base.CreateCollection();
        foreach (var letter in _table.Loop)
            Put(letter, collection).MailState = letter.Reset == MailResetType.weekly ? MailState.received : MailState.not_read;
        return collection;
    }

    /// <summary>Puts the regular letters that expired before today into the box again.</summary>
    protected override void OnNewDay()
    {
        foreach (var letter in _table.Loop)
            if (Find(letter) is { } old && old.TimeExpire <= TimeService.TodayMidnight) Put(letter, Collection);
    }

    void CheckQuestMain(int newQuestId)
    {
        var due = _table.Quest.FindAll(letter => letter.Quest < newQuestId && Find(letter) == null);
        foreach (var letter in due) Put(letter, Collection);
        if (due.Count > 0) SavePlayerCollection();
    }

    bool CanReceiveAtOnce(Letter letter) =>
        letter.Type == MailType.receive || letter.Type == MailType.ad && PlayerService.AdsService.CanActiveRemoveAd();

    List<ResourceItem> Take(Letter letter, ResourceFromType from)
    {
        Find(letter)!.MailState = MailState.received;
        SavePlayerCollection();
        return ResourceService.AddAll(ResourceService.FromTable(letter.Rewards), EarnSource.mail, $"{letter.Id}", from);
    }

    bool IsInBox(Letter letter)
    {
        if (Find(letter) is not { IsInBox: true } mail) return false;
        if (letter is MailDataCsv || mail.TimeExpire > TimeService.CurrentTime) return true;
        mail.MailState = MailState.expired;
        SavePlayerCollection();
        return false;
    }

    PlayerMailData? Find(Letter letter) => MapOf(letter, Collection).GetValueOrDefault(letter.Id);

    static PlayerMailData Put(Letter letter, PlayerMailCollection collection) =>
        MapOf(letter, collection)[letter.Id] = new PlayerMailData { MailId = letter.Id, TimeExpire = letter.GetTimeExpire() };

    static Dictionary<int, PlayerMailData> MapOf(Letter letter, PlayerMailCollection collection) =>
        letter is MailDataCsv ? collection.LoopMails : collection.QuestMails;
}
