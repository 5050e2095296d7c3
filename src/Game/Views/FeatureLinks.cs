using Outside;

namespace UI;

/// <summary>
/// What the game wants of features that come after it. The wing that has the answer enters it in its Wiring.cs; until then the answers
/// below hold.
/// </summary>
public static class FeatureLinks
{
    static Answers All => Singleton.Of<Answers>();

    /// <summary>The player needs to watch no advertisements.</summary>
    public static Func<bool> CanActiveRemoveAd { get => All.CanActiveRemoveAd; set => All.CanActiveRemoveAd = value; }

    /// <summary>There is an advertisement now, or the player needs none.</summary>
    public static Func<bool> HasFilms { get => All.HasFilms; set => All.HasFilms = value; }

    /// <summary>Shows an advertisement for a placement, that long; false when the player left before its end.</summary>
    public static Func<string, TimeSpan, Task<bool>> ShowAd { get => All.ShowAd; set => All.ShowAd = value; }

    /// <summary>Asks whether the player buys this at its price.</summary>
    public static Func<Product, Task<bool>> AskPurchase { get => All.AskPurchase; set => All.AskPurchase = value; }

    /// <summary>The letters that a cleared dungeon brings while feasts ask for them, each feast's under its own source.</summary>
    public static Func<IEnumerable<(EarnSource Feast, List<ResourceItem> Letters)>> FindLetters
    {
        get => All.FindLetters;
        set => All.FindLetters = value;
    }

    /// <summary>The player is a member of the club, whose members need not fight where they have won.</summary>
    public static Func<bool> IsMember { get => All.IsMember; set => All.IsMember = value; }

    /// <summary>What the club does for its members in the forge: a better ring to begin with, and other cards more often.</summary>
    public static Func<(int RingLevels, int OtherCards)> FindClubHelp { get => All.FindClubHelp; set => All.FindClubHelp = value; }

    /// <summary>Makes the stalls that have this money today; nothing if there are none.</summary>
    public static Func<MoneyType, Func<Widget>?> FindOffer { get => All.FindOffer; set => All.FindOffer = value; }

    /// <summary>What the player has won is still being shown, and nothing may tell of it before.</summary>
    public static Func<bool> IsShowReward { get => All.IsShowReward; set => All.IsShowReward = value; }

    sealed class Answers
    {
        public Func<IEnumerable<(EarnSource, List<ResourceItem>)>> FindLetters = () => [];
        public Func<bool> IsMember = () => false;
        public Func<(int, int)> FindClubHelp = () => (0, 0);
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
