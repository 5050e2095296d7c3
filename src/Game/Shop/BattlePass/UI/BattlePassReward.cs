/*
 * Draws one reward of a level, for either the free or the golden side. Show asks the service for
 * the state and lays out the cell, the claim button and the lock from it. The widget is reused for
 * other levels, so it remembers the last level and lock state to tell a lock that has just opened
 * from a mere change of level.
 */
namespace BattlePass;

/// <summary>A reward of the Road Book, with a lock or the button that claims it.</summary>
public sealed class BattlePassReward : Widget
{
    public const float Width = 376, Height = 168;
    const float Cell = 134, Margin = (Height - Cell) / 2, Lock = 60, Ahead = 0.72f, Falling = 0.4f, Depth = 130;

    readonly bool _isPremium;
    readonly ModuleUiItemReward _item;
    readonly BaseButtonUI _claimableBtn, _iconLock;
    int _level;
    bool _isLocked;

    /// <param name="claim">Called for a tap on the button or the lock.</param>
    public BattlePassReward(bool isPremium, Action<int, BattlePassReward> claim)
    {
        _isPremium = isPremium;
        Add(Pieces.Row(isInLight: isPremium).Fill());
        _item = Add(new ModuleUiItemReward());
        _claimableBtn = Add(new QuestButtonUI().At(Margin + Cell + 12, 38, Width - Cell - 2 * Margin - 12, 92).Named("claim"));
        _claimableBtn.OnClick += () => claim(_level, this);
        _iconLock = Add(new BaseButtonUI("icons/lock").At((Width + Cell - Lock) / 2 + 12, Margin + Cell - Lock + 10, Lock, Lock).Named("lock"));
        _iconLock.OnClick += () => claim(_level, this);
    }

    static BattlePassService Pass => PlayerService.BattlePassService;

    public ItemCell Item => _item;

    public void Show(int level)
    {
        var state = Pass.GetRewardState(level, _isPremium);
        bool isClaimable = state == BattlePassRewardState.claimable, isLocked = state == BattlePassRewardState.locked;
        // Without the level check, a widget scrolled from a locked level to an open one would play
        // the falling lock.
        bool hasOpened = _isLocked && !isLocked && level == _level;
        (_level, _isLocked) = (level, isLocked);
        _item.InitData(Pass.GetReward(level, _isPremium)!, previewHeroBp: true);
        // The cell sits at x = 17 to leave room for the button, and is centred at x = 121 without
        // it.
        _item.At(isClaimable ? Margin : (Width - Cell) / 2, Margin, Cell, Cell);
        _item.IsTaken = state == BattlePassRewardState.claimed;
        _claimableBtn.Visible = isClaimable;
        Alpha = level > Pass.GetLevel() ? Ahead : 1;
        if (hasOpened) LetLockFall();
        else ShowLock(isLocked);
    }

    void ShowLock(bool isLocked)
    {
        // A fall still running would go on moving and fading the lock after it is reset here for
        // another level.
        Tween.Kill(_iconLock, "fall");
        (_iconLock.Visible, _iconLock.Alpha, _iconLock.Object.Rotation) = (isLocked, 1, 0);
        // Undoes the fall. Y points up and refers to the lock's centre: 30 - 17 - 134 - 10 = -131,
        // the place given in the constructor.
        _iconLock.AnchoredPosition = _iconLock.AnchoredPosition with { Y = Lock / 2 - Margin - Cell - 10 };
    }

    /// <summary>Lets the lock fall off. The locks in sight fall one after the other.</summary>
    void LetLockFall()
    {
        const float Step = 0.05f;
        // Delays repeat every seven levels: level 6 waits 0.3 s, level 7 none. The last lock is
        // thus gone after 0.7 s, within the modal's LocksFall.
        const int InSight = 7;
        float top = _iconLock.AnchoredPosition.Y;
        Tween.Run(_iconLock, "fall", Falling, t =>
        {
            _iconLock.AnchoredPosition = _iconLock.AnchoredPosition with { Y = top - Depth * t };
            _iconLock.Object.Rotation = 50 * t;
            _iconLock.Alpha = 1 - t;
        }, Ease.QuadIn, realTime: true, delay: _level % InSight * Step).Then(() => ShowLock(false));
    }
}
