/*
 * Gives the rest of the game access to the player's account record and saves it after each change
 * made here. The constructor loads or creates the record and then signs up for real-time updates,
 * which add to the play time. Renaming takes two calls: CheckRename judges the name and the price,
 * then ConfirmRename takes the payment and stores the name. Links to providers are not in the
 * record but are asked of Firebase.
 */
using System.Globalization;
using VelFirebase;

namespace Authentication;

/// <summary>Providers of accounts. Each name is a part of the provider's id.</summary>
public enum AuthBinding
{
    /// <summary>
    /// The names are searched for in provider ids as they are written here, so a change of case
    /// would break the match.
    /// </summary>
    google,
    apple,
}

/// <summary>The player's account.</summary>
public sealed class PlayerAuthService : PlayerServiceBase<PlayerAuthCollection>, IUpdateRealTime
{
    public const int ShortestName = 4, LongestName = 12;

    public PlayerAuthService()
    {
        // The record must be there before the updates start, since each update adds to it.
        CreateOrLoadPlayerCollection();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    static FirebaseService Firebase => Singleton.Of<FirebaseService>();
    static AccountConfigData Table => Singleton.Of<LoadResourceService>().LoadCsv<AccountConfigData>();

    public string GetPlayerId() => Collection.PlayerId;
    public string GetPlayerName() => Collection.PlayerName;
    public DateTime GetRegisterTime() => Collection.RegisterTime;
    public DateTime GetLoginTime() => Collection.LoginTime;
    public bool IsGetSupportGift() => Collection.IsGetSupportGift;
    public bool IsRename() => Collection.IsRename;
    /// <summary>
    /// The first renaming costs 0 gems; ConfirmRename then sets the flag, and the table's price
    /// applies.
    /// </summary>
    public Price RenamePrice => new(MoneyType.gem, IsRename() ? Table.Rename : 0);
    public float GetPlayerOnlineTime() => Collection.PlayerOnlineTime;

    /// <summary>
    /// Matches a part of the id, so google fits "google.com". Without a signed-in user the result
    /// is false.
    /// </summary>
    public bool IsAccountConnected(AuthBinding binding) =>
        Firebase.GetFirebaseUser()?.Accounts.Any(account => account.Provider.Contains(binding.ToString())) == true;

    public bool IsAccountConnectedToAnyProvider() => Firebase.IsLinked;

    /// <summary>False while the player has yet to choose between this device's progress and the cloud's.</summary>
    public bool IsSelectedConflictData
    {
        get => Collection.IsSelectedConflictData;
        set
        {
            Collection.IsSelectedConflictData = value;
            // Saved at once, so that a restart finds the player's choice.
            SavePlayerCollection();
        }
    }

    /// <summary>Adds to the total seconds of play.</summary>
    public void SetPlayerOnlineTime(long time)
    {
        Collection.PlayerOnlineTime += time;
        SavePlayerCollection();
    }

    public void OnLogin()
    {
        Collection.OnLogin();
        SavePlayerCollection();
    }

    /// <summary>Pays the gift for the first tap on the support button. Check <see cref="IsGetSupportGift"/> first.</summary>
    public ResourceItem GetSupportGift()
    {
        Collection.IsGetSupportGift = true;
        var gift = new ResourceItem(ResourceType.money, (int)MoneyType.gem, Table.SupportGift);
        ResourceService.Add(gift, EarnSource.support, gift.ResourceId.ToString(CultureInfo.InvariantCulture), ResourceFromType.normal);
        SavePlayerCollection();
        return gift;
    }

    /// <summary>Checks whether the name is allowed and the player can pay for it.</summary>
    public static ResultCode CheckRename(Price price, string? newName, IEnumerable<string> bannedWords)
    {
        // Lengths of 4 and 12 pass, 3 and 13 do not. Spaces count towards the length, but a name
        // of nothing else is refused.
        if (string.IsNullOrWhiteSpace(newName) || newName.Length is < ShortestName or > LongestName) return LogicCode.NAME_IS_INVALID;
        string lowerCase = newName.ToLowerInvariant();
        // Only the name is put in lower case here, so a banned word with a capital letter would
        // never match.
        if (bannedWords.Any(lowerCase.Contains)) return LogicCode.NAME_CONTAIN_BANNED_WORD;
        return price.Check();
    }

    /// <summary>
    /// Does not judge the name itself, so CheckRename has to come first.
    /// </summary>
    public ResultCode ConfirmRename(Price price, string newName)
    {
        var paid = price.Pay(SpendSource.rename, "rename");
        // A failed payment leaves the name, the flag and the saved record as they were.
        if (!paid.IsSuccess) return paid;
        Collection.PlayerName = newName;
        Collection.IsRename = true;
        SavePlayerCollection();
        // Sent after the change, so that listeners read the new name.
        this.Pub(MessageId.on_rename);
        return paid;
    }

    public void UpdateRealTime(float deltaTime) => SetPlayerOnlineTime((long)deltaTime);

    protected override void KeepDates(StoredDates dates) =>
        (Collection.RegisterTime, Collection.LoginTime) = (dates.NotInFuture(Collection.RegisterTime), dates.NotInFuture(Collection.LoginTime));

    protected override PlayerAuthCollection CreateCollection()
    {
        LogHelper.LogError("PLAYER AUTHENTICATION NULL");
        return PlayerAuthHelper.CreateNewPlayerAuth();
    }
}
