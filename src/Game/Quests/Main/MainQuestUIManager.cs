namespace Quests;

/// <summary>
/// The main quest, in one line over the battle. A tap pays it or leads to where it is done; a hand reminds of some that players overlook.
/// </summary>
public sealed class MainQuestUIManager : Widget
{
    const float Left = 18, Width = 566, Height = 72, HeightWhenDone = 80;
    /// <summary>Seconds between two reminders.</summary>
    const float TIME_DIRECTION_WAIT = 20;
    const int FirstWithHand = 17, LastWithHand = 49;

    readonly QuestLine _line;
    readonly EffectImage _light;
    float _directionTimer = TIME_DIRECTION_WAIT;
    bool _wasClaimable;

    public MainQuestUIManager()
    {
        this.Named("main_quest");
        Lie(Width, Height);
        _line = Add(new QuestLine().Fill());
        _line.OnClick += OnClickedQuest;
        _light = Add(new EffectImage { TakesTouches = false }.Fill());
    }

    /// <summary>In line with the skills below it.</summary>
    void Lie(float width, float height) => this.Anchored(0.5f, 1, width, height, Left + (width - Canvas.Width) / 2, -726);

    static QuestService Quests => PlayerService.QuestService;

    /// <summary>As far as there is nothing beside it yet.</summary>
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

        // In a small window the letters grow.
        Lie(Math.Clamp(_line.FullWidth, Width, MostWidth), quest.IsClaimable ? HeightWhenDone : Height);
        if (quest.IsClaimable && !_wasClaimable) OnReady();
        _wasClaimable = quest.IsClaimable;
    }

    void OnReady()
    {
        _line.Punch();
        _light.Effect.Start("enhance");
        if (NeedsHand) PointHere();
    }

    void OnClickedQuest()
    {
        Quests.TrackClick();
        if (TutorialHand.Target == _line) TutorialHand.Hide();
        if (Quests.ClaimMainQuest() is { Count: > 0 } rewards)
        {
            UIService.TakeRewards(rewards, _line.Pay);
            _light.Effect.Start("enhance");
            AudioUtil.PlaySfx(AudioClipName.congratulation);
        }
        else if (Quests.GetCurrentMainQuest().BaseQuest is { } task) task.Kind.Way.Go(task.QuestData.targetId);
    }

    protected override void OnUpdate(float seconds)
    {
        _directionTimer = NeedsHand || IsOverlooked ? _directionTimer - Loop.RealStep : TIME_DIRECTION_WAIT;
        if (_directionTimer <= 0) PointHere();
    }

    /// <summary>Summons, dungeons and training, for a while.</summary>
    static bool NeedsHand => Quests.GetCurrentMainQuest() is { QuestId: >= FirstWithHand and <= LastWithHand, BaseQuest.QuestData: var quest }
        && (quest.questType == QuestType.summon
            || quest.questTarget is QuestTarget.stat or >= QuestTarget.dungeon_gem and <= QuestTarget.dungeon_ring);

    /// <summary>All that a newcomer is yet to see opens with the first ones.</summary>
    static bool IsOverlooked => Quests.GetCurrentMainQuest() is { QuestId: < FirstWithHand, IsClaimable: true };

    void PointHere()
    {
        _directionTimer = TIME_DIRECTION_WAIT;
        // In a lesson it shows something else.
        if (TutorialHand.Target is not { } other || other == _line) TutorialHand.PointBrieflyAt(_line);
    }
}
