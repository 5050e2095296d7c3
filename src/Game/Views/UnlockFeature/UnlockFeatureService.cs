using Tutorial;

namespace UnlockFeature;

public readonly record struct UnlockFeatureMessage(bool IsUnlocked, string? UnlockLocalizedMessage);

/// <summary>
/// Says whether a feature is open and what opens it. Nothing of it is saved: it follows from the player's progress. The wings enter in
/// their Wiring.cs what they have behind a gate, and the progress that they know. Progress that nobody has entered keeps nothing closed.
/// </summary>
public sealed class UnlockFeatureService
{
    readonly HashSet<FeatureType> _features = [];
    readonly Dictionary<UnlockConditionType, Progress> _progress = [];
    readonly HashSet<FeatureType> _unlockedFeatures = [];
    /// <summary>What has opened while the player was elsewhere, and is celebrated once he is back.</summary>
    readonly HashSet<FeatureType> _untold = [];

    sealed record Progress(Func<int> Reached, Func<int, string> Name)
    {
        /// <summary>What the player knows of; nothing before the game has started.</summary>
        public int? Announced;
    }

    public UnlockFeatureService() => this.Sub<TutorialMessageId, FeatureType>(TutorialMessageId.main_menu_function_opened, OnKnown);

    static UnlockFeatureConfigData Table => Singleton.Of<LoadResourceService>().LoadCsv<UnlockFeatureConfigData>();

    /// <summary>Key of the line below its name.</summary>
    public static string LineKey(FeatureType feature) => $"{feature}_line";

    /// <summary>What a wing has behind a gate. The player is told only of what is there.</summary>
    public void AddFeatures(params ReadOnlySpan<FeatureType> features)
    {
        foreach (var feature in features) _features.Add(feature);
    }

    /// <summary>Some wing has the feature, be it open or not.</summary>
    public bool Has(FeatureType feature) => _features.Contains(feature);

    /// <summary>
    /// Somebody knows how far the player is on the way there. What nobody knows is open, but nobody gets there by playing.
    /// </summary>
    public bool IsWithinReach(FeatureType feature) => !Table.TryGetUnlockFeatureData(feature, out var row) || IsKnown(row);

    /// <param name="reached">How far the player is: a main quest, a stage, a floor; for yes or no 1 or 0. Whoever is made
    /// while the game starts may ask already.</param>
    /// <param name="name">Of a value, for the text that says what opens a feature.</param>
    /// <param name="changes">The messages after which it may be farther.</param>
    public void AddProgress(UnlockConditionType type, Func<int> reached, Func<int, string> name, params ReadOnlySpan<MessageId> changes)
    {
        var progress = new Progress(reached, name);
        _progress.Enter(type, progress, "progress");
        foreach (var change in changes) this.Sub(change, () => AnnounceNew(type, progress));
    }

    /// <summary>What is reached by now opens without a word, and what comes later is announced.</summary>
    public void StartAnnouncing()
    {
        foreach (var progress in _progress.Values) progress.Announced = progress.Reached();
    }

    public bool IsUnlocked(FeatureType feature)
    {
        if (_unlockedFeatures.Contains(feature) || !Table.TryGetUnlockFeatureData(feature, out var row)) return true;
        if (!Holds(row)) return false;
        // What has opened stays open for the run, but not what is open only because nobody knows how far the player is.
        if (IsKnown(row)) _unlockedFeatures.Add(feature);
        return true;
    }

    /// <summary>It is open, and the player has heard of it: what explains it or calls him there comes behind the news.</summary>
    public bool IsTold(FeatureType feature) => IsUnlocked(feature) && !_untold.Contains(feature);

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

    /// <summary>Lets the locks go whose threshold has been crossed, and celebrates the features that ask for it, one after the other.</summary>
    void AnnounceNew(UnlockConditionType type, Progress progress)
    {
        int reached = progress.Reached();
        if (progress.Announced is not { } known || reached <= known) return;
        progress.Announced = reached;
        var rows = Table.GetUnlockFeatureDataByConditionType(type).Where(row => Array.Exists(row.conditions, IsNew) && Holds(row)).ToList();
        if (rows.Count == 0) return;
        var news = rows.FindAll(row => row.unlockedContent && Has(row.featureType)).ConvertAll(row => row.featureType);
        _untold.UnionWith(news);
        this.Pub(MessageId.unlock_feature_has_new_unlocked, rows.ConvertAll(row => row.featureType));
        foreach (var row in rows)
        {
            _unlockedFeatures.Add(row.featureType);
            if (!_untold.Contains(row.featureType)) this.Pub(MessageId.unlock_feature_told, row.featureType);
        }
        foreach (var feature in news) Tell(feature).Forget();

        // A player may pass several at once.
        bool IsNew(UnlockConditionCsv condition) =>
            condition.unlockCondition == type && condition.conditionValue > known && condition.conditionValue <= reached;
    }

    async Task Tell(FeatureType feature)
    {
        await UIService.OpenModalInTurn(ModalType.modal_on_unlock_feature, isDue: () => _untold.Contains(feature), feature);
        OnKnown(feature);
    }

    /// <summary>The player has heard of it, or uses it already: that is no news then.</summary>
    public void OnKnown(FeatureType feature)
    {
        if (_untold.Remove(feature)) this.Pub(MessageId.unlock_feature_told, feature);
    }
}
