/*
 * Builds the season pass window and keeps it in step with the service, which holds the state and
 * decides each claim. Initialize runs the entry check and fills the window through LoadData, which
 * ends in ShowTab; that sizes the pages and fills either the road or the task list. Messages about
 * closed reward pop-ups, swapped heroes and new days lead back to LoadData. Claims go to the
 * service first, and the window changes only if they aren't refused.
 */
namespace BattlePass;

/// <summary>The Road Book. One tab shows its pages along a road that is lit up to the player's level, the other the tasks.</summary>
public sealed class ModalBattlePassMain : ModalFrame
{
    const float PagesHeight = 1014, ButtonHeight = 110, Headers = 50, Lighting = 0.4f, Jump = 0.75f, LocksFall = 0.8f;
    const int Rewards = 0, Tasks = 1;

    readonly HeroWindow _hero = new();
    readonly Label _whereHeroIs = Pieces.Text(Styles.OnBattle with { Size = 32 }), _heroName = Pieces.Text(Styles.OnBattle with { Size = 48 });
    readonly TimePill _timeEndSeason = new();
    readonly ProcessLevelDetailUI _level = new();
    readonly BaseButtonUI _changeHeroBtn, _purchaseBtn;
    readonly Segments _tabs = new(GetLocalizedString("road_book_rewards"), GetLocalizedString("tasks"));
    readonly Widget _pages = new(), _rewardContent, _questContent;
    readonly Image _purchased;
    readonly List<BattlePassRewardElement> _rows = [];
    readonly RecyclingList _road;
    readonly QuestListUI _quests;
    /// <summary>
    /// How far the road is drawn as lit, which may lag behind the real level. It stays put while
    /// the task tab is open, so levels gained there light up when the player returns to the
    /// rewards. It is a fraction while the light moves.
    /// </summary>
    float _lit;

    public ModalBattlePassMain() : base(GetLocalizedString("battle_pass"))
    {
        Body.Add(_hero);
        _hero.Add(_whereHeroIs.At(26, 18, 480, 44));
        _hero.Add(_heroName.At(26, 58, 480, 64));
        _hero.Add(_timeEndSeason.At(26, 134, 230, 56));
        _hero.Add(_level.At(26, 258, 500, 46));
        _changeHeroBtn = _hero.Add(BattlePassRewardElement.SwapButton(ChangeHero).Anchored(1, 0, 76, 76, -56, 56));

        Body.Add(_tabs.Sized(Width, 68));
        _tabs[Rewards].Add(new NotificationObserver(NotificationType.event_battle_pass_reward));
        _tabs[Tasks].Named("tasks").Add(new NotificationObserver(NotificationType.event_battle_pass_quest));
        _tabs.Tapped += _ => ShowTab();

        Body.Add(_pages);
        _rewardContent = _pages.Add(new Widget().Fill());
        _rewardContent.Add(Pieces.Text(Styles.Name, GetLocalizedString("for_everybody"), Align.Center).At(0, 0, BattlePassReward.Width, 40));
        var golden = _rewardContent.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString("golden_page"), Align.Center));
        golden.At(Width - BattlePassReward.Width, 0, BattlePassReward.Width, 40);
        _purchased = _rewardContent.Add(new Image("icons/check").At(Width - 60, -6, 52, 52));
        // Rows are recycled, so FillCell passes the current _lit each time: a row that scrolls in
        // while the light moves matches its neighbours. The index is a position in Config.Rewards,
        // and the level is read from the entry there.
        _road = _rewardContent.Add(new RecyclingList
        {
            CellHeight = BattlePassReward.Height, Gap = BattlePassRewardElement.Gap, MakeCell = MakeRow,
            FillCell = (row, index) => ((BattlePassRewardElement)row).Show(Pass.Config.Rewards[index].level, _lit),
        }.Fill(0, Headers));
        var tasks = _pages.Add(new ScrollView { Visible = false }.Fill());
        _questContent = tasks;
        _quests = tasks.SetContent(new Stack()).Add(new QuestListUI(Pass.Quests) { Complete = CompleteTask }.Sized(Width, 0));
        _quests.Claimed += ClaimTask;

        _purchaseBtn = Body.Add(new StoreButtonUI(ButtonLook.Primary, GetLocalizedString("open_golden_page"),
            PlayerService.IAPService.GetPriceStringById(Pass.GetFirstPremiumPack())).Sized(Width, ButtonHeight).Named("buy"));
        _purchaseBtn.OnClick += () => UIService.OpenModalAsync(ModalType.modal_battle_pass_purchase).Forget();
    }

    static BattlePassService Pass => PlayerService.BattlePassService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_close_pop_up_show_reward, ShowOpened);
        this.Sub(MessageId.battle_pass_swap_hero, LoadData);
        this.Sub(MessageId.new_day, LoadData);
        // The old book closes, since opening the next one introduces its hero.
        this.Sub(MessageId.battle_pass_new_season, UIService.CloseAllModals);
    }

    public override Task Initialize(object?[] args)
    {
        // If entry is refused, the window destroys itself and nothing is loaded.
        if (UIService.Refuses(Pass.OnEnterBattlePassCalculate()))
        {
            Object.Destroy();
            return Task.CompletedTask;
        }
        // Must precede LoadData, which reaches ShowRoad: with _lit still 0, the whole road up to
        // the level would light up anew at each opening.
        _lit = Pass.GetLevel();
        LoadData();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        GoToFirstReward();
        if (!Pass.IsShowPreviewHero) IntroduceHero().Forget();
    }

    static async Task IntroduceHero()
    {
        await UIService.OpenModalAsync(ModalType.modal_preview_hero_battle_pass, args: Pass.GetCurrentHeroShow());
        // Reached only if the await ends without an exception; otherwise the hero counts as not
        // yet introduced and is shown at the next entry.
        Pass.OnShowPreviewHero();
    }

    /// <summary>
    /// The purchase button's visibility has to be set before ShowTab, which derives the height of
    /// the pages from it.
    /// </summary>
    void LoadData()
    {
        int hero = Pass.GetCurrentHeroShow();
        _hero.Show(hero);
        _whereHeroIs.Text = GetLocalizedString(PlayerService.HeroService.IsHeroOwned(hero) ? "walks_with_you" : "on_the_first_page");
        _heroName.Text = GetLocalizeResourceName(ResourceType.hero, hero);
        _changeHeroBtn.Visible = Pass.CanShowSwapHero();
        _timeEndSeason.Start(Pass.GetRemainTimeToEndSeason());
        _purchaseBtn.Visible = !Pass.IsUnlockPremium;
        _purchased.Visible = Pass.IsUnlockPremium;
        LoadLevel();
        ShowTab();
    }

    /// <summary>Lets the locks fall if the golden page was just bought, then scrolls to the first reward to claim.</summary>
    void ShowOpened()
    {
        // The button still shows the state last drawn, so this must be read before LoadData hides
        // it. Visible button plus unlocked page means the purchase happened in between.
        bool hasOpened = _purchaseBtn.Visible && Pass.IsUnlockPremium;
        LoadData();
        // The empty tween is only a timer. It holds back the scroll until the locks have fallen,
        // since scrolling reuses the rows they belong to.
        if (hasOpened) Tween.Run(this, "opened", LocksFall, _ => { }, realTime: true).Then(GoToFirstReward);
    }

    void LoadLevel() =>
        _level.SetData(Pass.GetLevel(), Pass.GetExp(), BattlePassConstant.EXP_PER_LEVEL, Pass.IsLastPageReached);

    void ShowTab()
    {
        // After the last page, tasks bring nothing more.
        _tabs.Visible = !Pass.IsLastPageReached;
        if (Pass.IsLastPageReached) _tabs.Select(Rewards);
        // The pages take over the room of hidden parts. With tabs and button in view they are 1014
        // high; without the button they gain its 110 and one gap.
        _pages.Sized(Width, PagesHeight + RoomWithout(_tabs) + RoomWithout(_purchaseBtn));
        _rewardContent.Visible = _tabs.Selected == Rewards;
        _questContent.Visible = _tabs.Selected == Tasks;
        if (_tabs.Selected == Tasks) _quests.Show(Pass.GetAllPlayerQuests());
        else ShowRoad();

        float RoomWithout(Widget part) => part.Visible ? 0 : part.SizeDelta.Y + Body.Gap;
    }

    // --- The road ---

    Widget MakeRow()
    {
        var row = new BattlePassRewardElement((level, reward) => Claim(level, false, reward), (level, reward) => Claim(level, true, reward), ChangeHero);
        // Kept so that ShowRoad can relight the rows without reloading the list.
        _rows.Add(row);
        return row;
    }

    /// <summary>Shows the road, and lights the levels reached since the last time.</summary>
    void ShowRoad()
    {
        _road.Reload(Pass.Config.Rewards.Count);
        // Starts from what is drawn, not from the last known level, so a call while the light is
        // moving goes on from the fraction reached. Equal values mean there is nothing to animate.
        float from = _lit, to = Pass.GetLevel();
        if (from == to) return;
        _road.JumpTo((int)to - 2, Jump);
        // Takes 0.4 s per level, capped at three levels: from 3 to 5 lasts 0.8 s, from 3 to 13
        // only 1.2 s.
        Tween.Run(this, "light", Lighting * Math.Min(3, Math.Abs(to - from)), t =>
        {
            _lit = from + (to - from) * t;
            // Each row clamps the value to its own piece of road, so rows far from the light can
            // be given it too.
            foreach (var row in _rows) row.Light(_lit);
        }, Ease.Linear, realTime: true);
    }

    /// <summary>Also keeps the page before the reward in sight.</summary>
    void GoToFirstReward() => _road.JumpTo(Pass.GetFirstRewardClaimableAtLevel() - 2, Jump);

    /// <summary>
    /// Taps on the button and on the lock both end here. The lock isn't checked, since the
    /// service's answer decides.
    /// </summary>
    void Claim(int level, bool isPremium, BattlePassReward reward)
    {
        if (UIService.Refuses(Pass.OnClaimBattlePassReward(level, isPremium, out var paid))) return;
        // A single reward other than a hero is taken straight from its cell. A hero, several
        // rewards or an empty list go to the reward window.
        if (paid is [{ ResourceType: not ResourceType.hero }]) UIService.TakeRewards(paid, reward.Item);
        else UIService.ShowRewards(paid, checkCondition: false);
        reward.Show(level);
    }

    static void ChangeHero() => UIService.OpenModalAsync(ModalType.modal_swap_hero,
        args: new ModalSwapHeroData(Pass.GetCurrentHeroShow(), Pass.GetHeroListToSwap(), OnSwap)).Forget();

    /// <summary>
    /// Nothing is redrawn here; the window reloads on the battle_pass_swap_hero message.
    /// </summary>
    static void OnSwap(int hero)
    {
        if (!UIService.Refuses(Pass.OnChangeHero(hero))) UIService.OpenModalAsync(ModalType.modal_preview_hero_battle_pass, args: hero).Forget();
    }

    // --- The tasks ---

    static void CompleteTask(int questId, TaskRow row)
    {
        var quest = Pass.GetQuestData(questId);
        row.Reward.Show(Art.Sprite("icons/book"), count: $"+{quest.expReward}");
        row.Time.SetData(Pass.GetTimeToReset(questId), title: GetLocalizedString($"{quest.resetType}"), removeWhenDisable: false);
        row.IsLocked = Pass.IsLocked(quest);
    }

    void ClaimTask(int questId, TaskRow row)
    {
        // A locked task explains that the golden page is needed and returns before the service is
        // asked to claim.
        if (Pass.IsLocked(Pass.GetQuestData(questId)))
        {
            UIService.ShowLogicCodePopup(LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM);
            return;
        }
        if (UIService.Refuses(Pass.OnClaimQuest(questId))) return;
        row.Reward.FlyTo(_level);
        LoadLevel();
        // The claim may have reached the last page, in which case the tabs disappear and the
        // rewards are shown. Otherwise this refreshes the task list.
        ShowTab();
    }
}
