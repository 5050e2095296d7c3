using Outside;

namespace UI;

/// <summary>
/// Questions to wings that the caller doesn't know. The wing with the answer sets the function in its Wiring.cs; until then the defaults apply.
/// </summary>
public static class FeatureLinks
{
    static Answers All => Singleton.Of<Answers>();

    /// <summary>Whether the player gets rewards without watching advertisements.</summary>
    public static Func<bool> CanActiveRemoveAd { get => All.CanActiveRemoveAd; set => All.CanActiveRemoveAd = value; }

    /// <summary>Whether an advertisement is available now, or the player needs none.</summary>
    public static Func<bool> HasFilms { get => All.HasFilms; set => All.HasFilms = value; }

    /// <summary>Shows an advertisement for a placement. Returns false if the player left before its end.</summary>
    public static Func<string, TimeSpan, Task<bool>> ShowAd { get => All.ShowAd; set => All.ShowAd = value; }

    /// <summary>Asks the player whether to buy a product.</summary>
    public static Func<Product, Task<bool>> AskPurchase { get => All.AskPurchase; set => All.AskPurchase = value; }

    /// <summary>Picks random letters from each event for a cleared dungeon; none while the event is over or locked.</summary>
    public static Func<IEnumerable<(EarnSource Feast, List<ResourceItem> Letters)>> FindLetters
    {
        get => All.FindLetters;
        set => All.FindLetters = value;
    }

    /// <summary>Whether the player is a member of the club.</summary>
    public static Func<bool> IsMember { get => All.IsMember; set => All.IsMember = value; }

    /// <summary>What members of the club get in the forge: extra levels of the ring, and on each floor more exchanges of the offered cards.</summary>
    public static Func<(int RingLevels, int OtherCards)> GetForgeBonus { get => All.GetForgeBonus; set => All.GetForgeBonus = value; }

    /// <summary>Finds market offers that contain this currency. Returns a function that creates their widget, or null for none.</summary>
    public static Func<MoneyType, Func<Widget>?> FindOffer { get => All.FindOffer; set => All.FindOffer = value; }

    /// <summary>Whether a summon is being shown, so that no other view may spoil the surprise.</summary>
    public static Func<bool> IsShowReward { get => All.IsShowReward; set => All.IsShowReward = value; }

    sealed class Answers
    {
        public Func<IEnumerable<(EarnSource, List<ResourceItem>)>> FindLetters = () => [];
        public Func<bool> IsMember = () => false;
        public Func<(int, int)> GetForgeBonus = () => (0, 0);
        public Func<MoneyType, Func<Widget>?> FindOffer = _ => null;
        public Func<bool> IsShowReward = () => false;
        public Func<bool> CanActiveRemoveAd = () => false;
        public Func<bool> HasFilms = () => true;
        public Func<string, TimeSpan, Task<bool>> ShowAd = async (_, length) =>
        {
            await Wait.RealSeconds((float)length.TotalSeconds);
            return true;
        };
        public Func<Product, Task<bool>> AskPurchase = _ => Task.FromResult(true);
    }
}
