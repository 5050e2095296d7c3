namespace UnlockFeature;

public readonly record struct UnlockFeatureMessage(bool IsUnlocked, string? UnlockLocalizedMessage);

/// <summary>
/// Says whether a feature is open and what opens it. Nothing of it is saved: it follows from the player's progress, which the wings that
/// know it enter with <see cref="AddProgress"/>. A kind of progress that nobody has entered keeps nothing closed.
/// </summary>
public sealed class UnlockFeatureService
{
    readonly UnlockFeatureConfigData _unlockFeatureConfigData = Singleton.Of<LoadResourceService>().LoadCsv<UnlockFeatureConfigData>();
    readonly Dictionary<UnlockConditionType, Progress> _progress = [];
    readonly HashSet<FeatureType> _unlockedFeatures = [];

    sealed record Progress(Func<int> Reached, Func<int, string> LockText)
    {
        public int? Announced;
    }

    public static string ContentKey(FeatureType feature) => $"{feature}_unlock_content";

    /// <param name="reached">How far the player is: a main quest, a stage, a floor; for yes or no 1 or 0.</param>
    /// <param name="lockText">What to do for a value that is not reached.</param>
    /// <param name="changes">The messages after which it may be farther.</param>
    public void AddProgress(UnlockConditionType type, Func<int> reached, Func<int, string> lockText, params ReadOnlySpan<MessageId> changes)
    {
        var progress = _progress[type] = new Progress(reached, lockText);
        foreach (var change in changes) this.Sub(change, () => AnnounceNew(type, progress));
        Remember(progress).Forget();
    }

    public bool IsUnlocked(FeatureType feature)
    {
        if (_unlockedFeatures.Contains(feature) || !_unlockFeatureConfigData.TryGetUnlockFeatureData(feature, out var row)) return true;
        return Holds(row) && Open(feature);
    }

    public UnlockFeatureMessage GetUnlockFeatureData(FeatureType feature) => IsUnlocked(feature)
        ? new UnlockFeatureMessage(true, null)
        : new UnlockFeatureMessage(false, GetLocalizedUnlockMessage(feature));

    string GetLocalizedUnlockMessage(FeatureType feature)
    {
        if (!_unlockFeatureConfigData.TryGetUnlockFeatureData(feature, out var row)) return "";
        var missing = row.conditions.First(condition => !IsMeetCondition(condition));
        return _progress[missing.unlockCondition].LockText(missing.conditionValue);
    }

    bool IsMeetCondition(UnlockConditionCsv condition) =>
        !_progress.TryGetValue(condition.unlockCondition, out var progress) || progress.Reached() >= condition.conditionValue;

    bool Holds(UnlockFeatureCsv row) => Array.TrueForAll(row.conditions, IsMeetCondition);

    // Always true, since what has opened stays open for the run.
    bool Open(FeatureType feature) => _unlockedFeatures.Add(feature) || true;

    // What is reached when the game starts opens without a word. The services can be asked once the first frame is over.
    static async Task Remember(Progress progress)
    {
        await Wait.NextFrame();
        progress.Announced ??= progress.Reached();
    }

    /// <summary>Tells of the features whose threshold has just been crossed, and celebrates the first that asks for it.</summary>
    void AnnounceNew(UnlockConditionType type, Progress progress)
    {
        int reached = progress.Reached();
        if (reached == progress.Announced) return;
        progress.Announced = reached;
        var rows = _unlockFeatureConfigData.GetUnlockFeatureDataByConditionType(type)
            .Where(row => row.conditions.Contains(new UnlockConditionCsv(type, reached)) && Holds(row)).ToList();
        if (rows.Count == 0) return;
        this.Pub(MessageId.unlock_feature_has_new_unlocked, rows.ConvertAll(row => row.featureType));
        foreach (var row in rows) Open(row.featureType);
        if (rows.Find(row => row.unlockedContent) is { } celebrated)
            UIService.OpenModalAsync(ModalType.modal_on_unlock_feature, args: celebrated.featureType).Forget();
    }
}
