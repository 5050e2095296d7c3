using Tutorial;

namespace UnlockFeature;

public readonly record struct UnlockFeatureMessage(bool IsUnlocked, string? UnlockLocalizedMessage);

/// <summary>
/// Says whether a feature is unlocked, and what unlocks it. All this follows from the player's progress, so only waiting announcements are saved.
/// Each wing registers its features, and the kinds of progress that it measures. A condition about any other kind counts as met.
/// </summary>
public sealed class UnlockFeatureService
{
    readonly HashSet<FeatureType> _features = [];
    readonly Dictionary<UnlockConditionType, Progress> _progress = [];
    readonly HashSet<FeatureType> _unlockedFeatures = [];
    /// <summary>Unlocked features whose announcement waits until the player is at the main screen, in the order in which they were unlocked.</summary>
    readonly List<FeatureType> _unannounced = [];

    sealed record Progress(Func<int> Reached, Func<int, string> Name)
    {
        /// <summary>Progress up to which features have been announced; null until the game has started.</summary>
        public int? Announced;
    }

    public UnlockFeatureService() => this.Sub<TutorialMessageId, FeatureType>(TutorialMessageId.main_menu_function_opened, OnKnown);

    /// <summary>Name under which the waiting announcements are saved. Each journey on this computer has its own.</summary>
    static string WaitingKey => $"unannounced_{PlayerService.PlayerAuthService.GetRegisterTime():yyyyMMddHHmmss}";

    static UnlockFeatureConfigData Table => Singleton.Of<LoadResourceService>().LoadCsv<UnlockFeatureConfigData>();

    /// <summary>Key of the line below the feature's name in its announcement.</summary>
    public static string LineKey(FeatureType feature) => $"{feature}_line";

    /// <summary>Registers features that have to be unlocked. Only these are announced.</summary>
    public void AddFeatures(params ReadOnlySpan<FeatureType> features)
    {
        foreach (var feature in features) _features.Add(feature);
    }

    /// <summary>Whether a wing has registered the feature, locked or not.</summary>
    public bool Has(FeatureType feature) => _features.Contains(feature);

    /// <summary>Whether wings have registered all kinds of progress that the feature needs.</summary>
    public bool IsWithinReach(FeatureType feature) => !Table.TryGetUnlockFeatureData(feature, out var row) || IsKnown(row);

    /// <param name="reached">Returns the player's progress, such as the number of a stage; 1 or 0 for yes or no. It is called even while the game is
    /// starting.</param>
    /// <param name="name">Returns how that number is written for the player.</param>
    /// <param name="changes">Messages after which the progress may have grown.</param>
    public void AddProgress(UnlockConditionType type, Func<int> reached, Func<int, string> name, params ReadOnlySpan<MessageId> changes)
    {
        var progress = new Progress(reached, name);
        _progress.Register(type, progress, "progress");
        foreach (var change in changes) this.Sub(change, () => AnnounceNew(type, progress));
    }

    /// <summary>Announces the features that are unlocked from now on, and those that still waited for it when the game was closed.</summary>
    public void StartAnnouncing()
    {
        foreach (var progress in _progress.Values) progress.Announced = progress.Reached();
        foreach (string name in (Boot.Host.Preferences.Get(WaitingKey) ?? "").Split(' ').Distinct())
            if (Enum.TryParse<FeatureType>(name, out var feature) && IsUnlocked(feature))
            {
                _unannounced.Add(feature);
                Announce(feature).Forget();
            }
    }

    public bool IsUnlocked(FeatureType feature)
    {
        if (_unlockedFeatures.Contains(feature) || !Table.TryGetUnlockFeatureData(feature, out var row)) return true;
        if (!Holds(row)) return false;
        // Features without registered progress are checked again, since a wing may register it later.
        if (IsKnown(row)) _unlockedFeatures.Add(feature);
        return true;
    }

    /// <summary>Whether the feature is unlocked and doesn't wait to be announced. Its badges and lessons wait for the announcement.</summary>
    public bool IsAnnounced(FeatureType feature) => IsUnlocked(feature) && !_unannounced.Contains(feature);

    public UnlockFeatureMessage GetUnlockFeatureData(FeatureType feature) => IsUnlocked(feature)
        ? new UnlockFeatureMessage(true, null)
        : new UnlockFeatureMessage(false, GetLocalizedUnlockMessage(feature));

    string GetLocalizedUnlockMessage(FeatureType feature)
    {
        if (!Table.TryGetUnlockFeatureData(feature, out var row)) return "";
        var missing = row.conditions.First(condition => !IsMeetCondition(condition));
        string own = $"{feature}_closed", name = _progress[missing.unlockCondition].Name(missing.conditionValue);
        return GetLocalizedString(LocalizeService.Has(own, GetSelectedLocale()) ? own : $"unlock_at_{missing.unlockCondition}", name);
    }

    bool IsMeetCondition(UnlockConditionCsv condition) =>
        !_progress.TryGetValue(condition.unlockCondition, out var progress) || progress.Reached() >= condition.conditionValue;

    bool IsKnown(UnlockFeatureCsv row) => Array.TrueForAll(row.conditions, condition => _progress.ContainsKey(condition.unlockCondition));

    bool Holds(UnlockFeatureCsv row) => Array.TrueForAll(row.conditions, IsMeetCondition);

    /// <summary>Unlocks the features whose conditions have just been met, and announces those that have a modal.</summary>
    void AnnounceNew(UnlockConditionType type, Progress progress)
    {
        int reached = progress.Reached();
        if (progress.Announced is not { } known || reached <= known) return;
        progress.Announced = reached;
        var rows = Table.GetUnlockFeatureDataByConditionType(type).Where(row => Array.Exists(row.conditions, IsNew) && Holds(row)).ToList();
        if (rows.Count == 0) return;
        var news = rows.FindAll(row => row.unlockedContent && Has(row.featureType)).ConvertAll(row => row.featureType);
        // Two conditions of a feature may be met at the same moment.
        news.RemoveAll(_unannounced.Contains);
        _unannounced.AddRange(news);
        if (news.Count > 0) SaveWaiting();
        this.Pub(MessageId.unlock_feature_has_new_unlocked, rows.ConvertAll(row => row.featureType));
        foreach (var row in rows)
        {
            _unlockedFeatures.Add(row.featureType);
            if (!_unannounced.Contains(row.featureType)) this.Pub(MessageId.unlock_feature_told, row.featureType);
        }
        foreach (var feature in news) Announce(feature).Forget();

        // The progress may pass several values at once.
        bool IsNew(UnlockConditionCsv condition) =>
            condition.unlockCondition == type && condition.conditionValue > known && condition.conditionValue <= reached;
    }

    async Task Announce(FeatureType feature)
    {
        await UIService.OpenModalInTurn(ModalType.modal_on_unlock_feature, isDue: () => _unannounced.Contains(feature), feature);
        OnKnown(feature);
    }

    /// <summary>Called when the feature was announced, or when the player uses it already.</summary>
    public void OnKnown(FeatureType feature)
    {
        if (!_unannounced.Remove(feature)) return;
        SaveWaiting();
        this.Pub(MessageId.unlock_feature_told, feature);
    }

    void SaveWaiting()
    {
        // After the player has chosen another journey, this one is over, but the game still runs until the restart.
        if (Singleton.Of<PlayerSaveLoadService>().IsSaving) Boot.Host.Preferences.Set(WaitingKey, string.Join(' ', _unannounced));
    }
}
