using Campaign;
using Outside;
using VelFirebase.VelFirebaseFirestore;

namespace Leaderboard;

/// <summary>A player's row on the leaderboard. Only the player's own game updates it.</summary>
public sealed class LeaderboardPlayerData : IComparable<LeaderboardPlayerData>
{
    [CloudField("player_id")] public string? PlayerId { get; set; }
    [CloudField("player_name")] public string? PlayerName { get; set; }
    /// <summary>Farthest stage reached.</summary>
    [CloudField("current_stage")] public int CurrentStage { get; set; }
    [CloudField("power")] public BigNumber Power { get; set; } = BigNumber.Zero;
    [CloudField("last_time_online")] public DateTime LastTimeOnline { get; set; } = TimeService.CurrentTime;
    [CloudField("hero_using")] public int HeroUsing { get; set; }
    /// <summary>Sum of the levels of all heroes.</summary>
    [CloudField("player_level")] public int PlayerLevel { get; set; }

    /// <summary>Compares by stage, then by power.</summary>
    public int CompareTo(LeaderboardPlayerData? other) =>
        other == null ? 1
        : CurrentStage != other.CurrentStage ? CurrentStage.CompareTo(other.CurrentStage)
        : Power > other.Power ? 1
        : Power < other.Power ? -1 : 0;
}

/// <summary>The board that all players share.</summary>
public sealed class LeaderboardCollection
{
    public const int MAX_TOP_PLAYER = 100;

    [CloudField("top_players")] public Dictionary<string, LeaderboardPlayerData> TopPlayers { get; } = [];

    [CloudField("min_stage")] public int MinStage { get; private set; }

    /// <summary>Invented players who fill free places. They are not stored with the board.</summary>
    public List<LeaderboardPlayerData> Travellers { get; init; } = [];

    /// <summary>Reads the stored board, without its damaged rows.</summary>
    public void Read(DocumentAnswer stored)
    {
        TopPlayers.Clear();
        if (stored.Error.Length > 0) LogHelper.LogError($"[LEADERBOARD] The stored board cannot be read, so a new one begins: {stored.Error}");
        if (stored.Fields.GetValueOrDefault("top_players") is not IReadOnlyDictionary<string, object?> rows) return;
        foreach (var (key, row) in rows)
        {
            try
            {
                var player = FirestoreUtils.FromDocument<LeaderboardPlayerData>(row as IReadOnlyDictionary<string, object?>
                    ?? throw new InvalidDataException("it has no fields"));
                if (string.IsNullOrEmpty(player.PlayerId) || !CampaignHelper.IsStage(player.CurrentStage))
                    throw new InvalidDataException($"the player id '{player.PlayerId}' or the stage {player.CurrentStage} is invalid");
                TopPlayers.TryAdd(player.PlayerId, player);
            }
            catch (InvalidDataException error)
            {
                LogHelper.LogError($"[LEADERBOARD] The row {key} is left out: {error.Message}");
            }
        }
    }

    public Dictionary<string, object?> Write()
    {
        MinStage = TopPlayers.Values.Select(player => player.CurrentStage).DefaultIfEmpty().Min();
        return FirestoreUtils.ToDocument(this);
    }

    /// <summary>Returns the rows to show, the best first.</summary>
    public List<LeaderboardPlayerData> GetTopPlayers() =>
        [.. TopPlayers.Values.Concat(Travellers.Take(MAX_TOP_PLAYER - TopPlayers.Count)).OrderDescending().Take(MAX_TOP_PLAYER)];

    /// <returns>Whether any player was removed.</returns>
    public bool RemoveOfflinePlayer(DateTime serverTime, long maxOfflineTime)
    {
        var gone = TopPlayers.Values.Where(player => (serverTime - player.LastTimeOnline).TotalSeconds >= maxOfflineTime).ToList();
        foreach (var player in gone) TopPlayers.Remove(player.PlayerId!);
        return gone.Count > 0;
    }

    /// <summary>Adds or updates a player's row. On a full board, a better player replaces the last one.</summary>
    /// <returns>Whether the player is on the board now.</returns>
    public bool CheckAddPlayerToLeaderboard(LeaderboardPlayerData player)
    {
        if (!TopPlayers.ContainsKey(player.PlayerId!) && TopPlayers.Count >= MAX_TOP_PLAYER)
        {
            var last = TopPlayers.Values.Min()!;
            if (player.CompareTo(last) <= 0) return false;
            TopPlayers.Remove(last.PlayerId!);
        }
        TopPlayers[player.PlayerId!] = player;
        return true;
    }
}
