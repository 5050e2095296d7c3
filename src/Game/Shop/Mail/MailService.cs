using Ads;
using Utils;

namespace Mail;

/// <summary>
/// The post. Regular letters come again and again, others once, when the player has come far enough. Without a network nobody gets to the
/// box; what is in it waits.
/// </summary>
public sealed class MailService : DailyServiceBase<PlayerMailCollection>
{
    readonly MailConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<MailConfigData>();

    public MailService()
    {
        CreateOrLoadPlayerCollection();
        this.Sub<int>(MessageId.on_main_quest_new_created, CheckQuestMain);
    }

    /// <summary>What lies in the box, the regular letters first.</summary>
    public List<Letter> GetMails() => [.. _table.All.Where(IsThere)];

    public bool IsRead(Letter letter) => Find(letter)?.MailState == MailState.readed;

    /// <summary>How long it still lies there. A regular letter whose time is over stays until the end of the day.</summary>
    public TimeSpan GetTimeLeft(Letter letter) =>
        Find(letter)?.TimeExpire - TimeService.CurrentTime is { Ticks: > 0 } left ? left : TimeService.GetTimeRemainEndOfDay();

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
        if (!IsThere(letter)) return;
        Find(letter)!.MailState = MailState.readed;
        SavePlayerCollection();
    }

    /// <returns>What was in it; nothing, if it does not lie there any more.</returns>
    public List<ResourceItem> HandleOnReceiveMail(Letter letter) => IsThere(letter) ? Take(letter, ResourceFromType.normal) : [];

    /// <param name="taken">Told what was in the letter, once the film has paid.</param>
    public void HandleOnViewAdMail(Letter letter, Action<List<ResourceItem>> taken) => PlayerService.AdsService.ShowAd(isPaid =>
    {
        // Its time may have ended during the film. It pays all the same, but only once.
        if (isPaid && Find(letter) is { MailState: not MailState.received }) taken(Take(letter, ResourceFromType.ads));
    }, AdPlacementType.mail_ad);

    /// <summary>Whether <see cref="ReceiveAllMails"/> has anything to take: what needs a film only where nobody has to see it.</summary>
    public bool CanReceiveAll => GetMails().Exists(CanReceiveAtOnce);

    /// <param name="rewards">What was in them.</param>
    public ResultCode ReceiveAllMails(out List<ResourceItem> rewards)
    {
        rewards = [];
        if (!UtilityGame.CheckInternetConnection()) return LogicCode.FAILED;
        foreach (var letter in GetMails().Where(CanReceiveAtOnce)) rewards.AddRange(Take(letter, ResourceFromType.normal));
        rewards = ResourceService.CombineResources(rewards);
        return LogicCode.SUCCESS;
    }

    protected override void OnNewDay()
    {
        foreach (var letter in _table.Loop)
            if (Find(letter) is { } old && old.TimeExpire <= TimeService.CurrentTime) Put(letter, Collection);
    }

    protected override void KeepDates(StoredDates dates)
    {
        // One that comes only once may lie there for longer.
        foreach (var letter in _table.Loop)
            if (Find(letter) is { } mail) mail.TimeExpire = dates.AtMost(mail.TimeExpire, letter.GetTimeExpire());
    }

    /// <summary>The weekly ones have to be waited for.</summary>
    protected override PlayerMailCollection CreateCollection()
    {
        var collection = base.CreateCollection();
        foreach (var letter in _table.Loop)
            Put(letter, collection).MailState = letter.Reset == MailResetType.weekly ? MailState.received : MailState.not_read;
        return collection;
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

    bool IsThere(Letter letter)
    {
        if (Find(letter) is not { IsThere: true } mail) return false;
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
