/*
 * Keeps the buttons and texts over the map in step with WorldLandService. OnCreated connects
 * clicks and messages once, Initialize fills everything for the first time, and afterwards each
 * message reruns the one Show method whose data it concerns. These methods read the service afresh
 * and store nothing, so they can be called at any time and in any order. LookAt and LookAtAll
 * switch between one land and the whole map.
 */
namespace WorldLand;

/// <summary>The map of the lit lands, with the level of the world and the current task.</summary>
public sealed partial class ScreenWorldLand : Screen
{
    readonly WorldLandConfigData _worldLandData = PlayerService.WorldLandService.Config;

    static WorldLandService Lands => PlayerService.WorldLandService;

    public override bool IsOpaque => true;

    protected override void OnCreated()
    {
        _worldLevelBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_world_level).Forget();
        _x2Btn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_world_x2_boost).Forget();
        _artifactBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_artifact_main, playAnimation: false).Forget();
        _shopBtn.OnClick += GoToShop;
        _receiveAllBtn.OnClick += ReceiveAll;
        _claimQuestBtn.OnClick += OnClickedQuest;
        this.Sub(MessageId.world_exp_received, ShowLevel);
        this.Sub(MessageId.on_world_quest_update, ShowQuest);
        // The service gathers in rounds of five seconds and publishes this only if some land has
        // changed.
        this.Sub(MessageId.world_land_update_idle_soul, ShowSoul);
        this.Sub(MessageId.land_idle_reward_claimed, ShowSoul);
        this.Sub(MessageId.all_land_idle_reward_claimed, ShowSoul);
        this.Sub(MessageId.shop_special_purchase_success, ShowShop);
    }

    public override Task Initialize(object?[] args)
    {
        ShowLevel();
        ShowQuest();
        ShowSoul();
        ShowShop();
        // A button is hidden if its feature is not registered.
        _artifactBtn.Visible = Templates.Has(nameof(ModalType.modal_artifact_main));
        return Task.CompletedTask;
    }

    public override Task WillPushEnter(object?[] args)
    {
        _map.Initialize();
        return Task.CompletedTask;
    }

    void ShowLevel()
    {
        _worldLevelTxt.Text = $"{Lands.GetWorldLevel()}";
        var (held, needed) = Lands.GetWorldExpByWorldMaxExp();
        bool isMax = Lands.IsWorldInMaxLevel();
        // After the last level needed is 0, so the division is skipped and the bar is full. The
        // cast keeps the fraction: 30 of 120 gives 0.25, not 0.
        _worldExpProgress.Amount = isMax ? 1 : (float)held / needed;
        _worldExpProgress.Text.Text = isMax ? GetLocalizedString("max") : $"{Soul.Text(held)}/{Soul.Text(needed)}";
    }

    void ShowQuest()
    {
        var quest = Lands.GetWorldQuest();
        _claimQuestBtn.Interactable = quest.BaseQuest != null;
        // BaseQuest stays null once the table has no further task. Otherwise GetWorldQuest has
        // attached it from the row with this QuestId, so the lookup below finds its reward.
        if (quest.BaseQuest is not { } task) _claimQuestBtn.Show(GetLocalizedString("cleared_all_quests"), isDone: false);
        else
        {
            var reward = _worldLandData.worldQuestMap[quest.QuestId].reward;
            _claimQuestBtn.Show(task.GetDescription(showProgress: !quest.IsClaimable), quest.IsClaimable,
                LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId), Soul.Text(reward.ResourceBigNumber));
        }
    }

    void ShowSoul()
    {
        var soul = Lands.GetAllIdleSoul();
        _receiveAllBtn.SetButtonName(GetLocalizedString("collect_x", Soul.Text(soul)));
        _receiveAllBtn.SetSprite(soul.IsGreaterThanZero());
    }

    /// <summary>
    /// The button goes away as soon as the pack is bought, which is why a purchase message calls
    /// this too.
    /// </summary>
    void ShowShop() => _shopBtn.Visible = !Lands.IsBuffPackBought() && PlayerService.DirectionService.Has(DirectionType.shop_special);

    void OnClickedQuest()
    {
        var quest = Lands.GetWorldQuest();
        if (Lands.ClaimWorldQuest().LogicCode == LogicCode.SUCCESS)
        {
            // The reward flies off before ShowQuest puts the next task and its reward on the line.
            _claimQuestBtn.Pay.FlyTo(_soul.Icon);
            AudioUtil.PlaySfx(AudioClipName.congratulation);
            ShowQuest();
        }
        else if (quest.BaseQuest is { } task) _map.Open(task.QuestData.targetId);
    }

    /// <summary>Leads to the deed, a pack in the shop that raises the storage and yield of all lands.</summary>
    static void GoToShop()
    {
        const int Deed = 9;
        ManagerModeWorldLand.Leave();
        PlayerService.DirectionService.GotoFeature(DirectionType.shop_special, Deed);
    }

    void ReceiveAll()
    {
        // The flight starts before the claim, which sets every land's IdleSoul to zero and at once
        // publishes the message that refreshes the button.
        _map.FlySoulTo(_soul.Icon);
        ModalWorldLandReceiveReward.Show(Lands.OnClaimIdleRewardAll());
    }

    /// <summary>Zooms in on one land, and hides the buttons of the map.</summary>
    public void LookAt(int landId)
    {
        Fade(0);
        _map.ZoomIn(landId);
    }

    public void LookAtAll()
    {
        Fade(1);
        _map.ZoomOut();
    }

    void Fade(float to)
    {
        const float Seconds = 0.2f;
        // Starting from the present alpha avoids a jump if an earlier fade was cut short: from 0.4
        // to 1, the middle is 0.7.
        float from = _overMap.Alpha;
        Tween.Run(_overMap, "fade", Seconds, t => _overMap.Alpha = from + (to - from) * t, realTime: true);
    }
}
