namespace Quests;

/// <summary>
/// The main quest, shown over the battle. A tap claims its reward or leads to where it is done; a hand points out quests that players overlook.
/// </summary>
public sealed class MainQuestUIManager : Widget
{
    const float Left = 18, Width = 566, Height = 72, HeightWhenDone = 80, Middle = 726;
    /// <summary>Seconds until the hand points at the quest again.</summary>
    const float TIME_DIRECTION_WAIT = 20;
    const int FirstWithHand = 17, LastWithHand = 49;

    readonly QuestLine _line;
    readonly EffectImage _light;
    float _directionTimer = TIME_DIRECTION_WAIT;
    bool _wasClaimable, _needsHand;

    public MainQuestUIManager()
    {
        this.Across(Middle - HeightWhenDone / 2, HeightWhenDone);
        _line = Add(new QuestLine().Named("main_quest"));
        _line.OnClick += OnClickedQuest;
        _light = _line.Add(new EffectImage { TakesTouches = false }.Fill());
    }

    static QuestService Quests => PlayerService.QuestService;

    /// <summary>Greatest width of the quest, smaller once buttons beside it are unlocked.</summary>
    static float MostWidth => IsOpen(FeatureType.booster) ? Width : IsOpen(FeatureType.x2_speed) ? 794 : 1044;

    static bool IsOpen(FeatureType feature) => PlayerService.UnlockFeatureService.IsUnlocked(feature);

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_main_quest_update, ShowData);
        this.Sub(MessageId.quest_reload, ShowData);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, ShowData);
        ShowData();
    }

    void ShowData()
    {
        var quest = Quests.GetCurrentMainQuest();
        _line.Interactable = quest.BaseQuest != null;
        _line.Number = quest.BaseQuest == null ? "" : $"{quest.QuestId}";
        if (quest.BaseQuest is not { } task) _line.Show(GetLocalizedString("cleared_all_quests"), isDone: false);
        else if (Quests.GetCurrentMainQuestRewards() is [var first, ..])
            _line.Show(task.GetDescription(showProgress: !quest.IsClaimable), quest.IsClaimable,
                LoadSpriteService.LoadIcon(first.ResourceType, first.ResourceId), $"{first.Count}");

        bool isNew = quest.IsClaimable && !_wasClaimable;
        _wasClaimable = quest.IsClaimable;
        _needsHand = NeedsHand(quest);
        // A tap on an unfinished quest leads away from here.
        _line.Stake = quest.IsClaimable ? Stake.None : Stake.Much;
        PlaceLine();
        if (isNew) OnReady();
    }

    protected override void OnResized() => PlaceLine();

    /// <summary>Aligns the quest with the skills below it. For a longer text, the quest grows to the right, and then to the left.</summary>
    void PlaceLine()
    {
        float beside = Math.Max(0, Size.X - Canvas.Width) / 2, width = Math.Clamp(_line.FullWidth, Width, MostWidth + beside);
        float middle = Left + Math.Min(width, MostWidth) - width / 2;
        _line.Anchored(0.5f, 0.5f, width, _wasClaimable ? HeightWhenDone : Height, middle - Canvas.Width / 2);
    }

    void OnReady()
    {
        _line.Punch();
        _light.Effect.Start("enhance");
        if (_needsHand) PointHere();
    }

    void OnClickedQuest()
    {
        Quests.TrackClick();
        TutorialHand.Hide(_line);
        if (Quests.ClaimMainQuest() is { Count: > 0 } rewards)
        {
            UIService.TakeRewards(rewards, _line.Pay);
            _light.Effect.Start("enhance");
            AudioUtil.PlaySfx(AudioClipName.congratulation);
        }
        else if (Quests.GetCurrentMainQuest().BaseQuest is { } task)
        {
            // For a quest on the road, hardly anything else shows that the tap counted.
            _line.Punch();
            task.Kind.Way.Go(task.QuestData.targetId);
        }
    }

    protected override void OnUpdate(float seconds)
    {
        _directionTimer = _needsHand || IsOverlooked ? _directionTimer - Loop.RealStep : TIME_DIRECTION_WAIT;
        if (_directionTimer <= 0) PointHere();
    }

    /// <summary>Whether this is an early quest about a summon, a dungeon or training, and the player can already go there.</summary>
    static bool NeedsHand(PlayerQuestBase quest) =>
        quest is { QuestId: >= FirstWithHand and <= LastWithHand, BaseQuest: { QuestData: var task, Kind.Way.IsOpen: true } }
        && (task.IsSummon || task.questTarget is QuestTarget.stat or >= QuestTarget.dungeon_gem and <= QuestTarget.dungeon_ring);

    /// <summary>Whether one of the first quests, which unlock features, waits to be claimed.</summary>
    static bool IsOverlooked => Quests.GetCurrentMainQuest() is { QuestId: < FirstWithHand, IsClaimable: true };

    void PointHere()
    {
        if (!UIService.CanBeInterrupted) return;
        _directionTimer = TIME_DIRECTION_WAIT;
        // In a lesson the hand points at something else.
        if (TutorialHand.Target is not { } other || other == _line) TutorialHand.PointBrieflyAt(_line);
    }
}
