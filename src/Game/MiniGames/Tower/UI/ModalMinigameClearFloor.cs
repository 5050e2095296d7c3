/*
 * Shows what was found, either on one finished floor or in a run of automatic play. The
 * constructor chooses the picture, Initialize sets the title and passes the rewards to ShowData,
 * and leaving the window publishes the message that makes the tower screen turn to the current
 * floor. The window for automatic play differs only in its room, title and source of rewards, so
 * it also ends with that message.
 */
namespace MiniGame;

/// <summary>Shows the rewards of a finished floor. The next floor appears when this modal closes.</summary>
public class ModalMinigameClearFloor : ModalFrame
{
    const float WindowHeight = 360;

    readonly SumRow _tools = new();
    readonly ModuleShowItemRewards _itemRewards = new() { FitHeight = true };
    readonly EmptyNote _nothing = new(Art.Sprite("fx/puff"), GetLocalizedString("tower_only_dust"));
    readonly BaseButtonUI _nextStageBtn = new BaseButtonUI(ButtonLook.Claim).Named("next");
    readonly FigureImage _hero;

    /// <summary>
    /// Asks for the cleared room, because the current one already belongs to the next floor.
    /// </summary>
    public ModalMinigameClearFloor() : this(Tower.ClearedRoom) { }

    protected ModalMinigameClearFloor(MiniGameRoomType room)
    {
        var window = Body.Add(new PictureWindow(ModalMiniGame.PictureOf(room), top: 150).Sized(Width, WindowHeight));
        window.Inside.Add(new Rays(Palette.Accent).Anchored(0.5f, 0.5f, 900, 900));
        string hero = GameplayConstant.Hero(PlayerService.HeroService.GetHeroUsing());
        _hero = window.AddBefore(new FigureImage(hero) { Zoom = 1.1f }.StandOnEdge(0.5f, up: 30));
        _hero.Puppet.Held = PlayerService.GearService.Weapons.WornPicture;
        Body.AddAll(_tools, _itemRewards.Sized(Width, 0), _nothing);
        _nextStageBtn.OnClick += Close;
        AddButtons((_nextStageBtn, 1));
    }

    /// <summary>
    /// Static, so that the constructors can use it in their calls to this and base, before an
    /// instance exists.
    /// </summary>
    protected static MiniGameService Tower => PlayerService.MiniGameService;

    public override Task Initialize(object?[] args)
    {
        // The service is already on the next floor: if it says 8, the title names floor 7 and the
        // button leads up to 8.
        Title = GetLocalizedString("floor_x", Tower.GetFloor() - 1);
        ShowData(Tower.ClaimedRewards, GetLocalizedString("tower_up_to", Tower.GetFloor()));
        return Task.CompletedTask;
    }

    /// <summary>
    /// Splits the rewards in two: tools go to the row of sums, the rest to the list below. With no
    /// rewards only the note is visible; with nothing but tools the list is hidden, while the row
    /// shows every tool as soon as there is any reward.
    /// </summary>
    protected void ShowData(List<ResourceItem> rewards, string goOn)
    {
        _nextStageBtn.SetButtonName(goOn);
        _tools.Show([.. TowerLight.Tools.Select(tool => (LoadSpriteService.LoadCurrencyIcon(tool), Found(tool), ""))]);
        var others = rewards.FindAll(reward => !Array.Exists(TowerLight.Tools, tool => IsOf(reward, tool)));
        _itemRewards.InitData(others);
        _itemRewards.Visible = others.Count > 0;
        _tools.Visible = rewards.Count > 0;
        _nothing.Visible = rewards.Count == 0;

        // Takes the first entry for this tool, and gives "+0" if there is none.
        string Found(MoneyType tool) =>
            string.Create(PlayerCulture, $"+{rewards.Find(reward => IsOf(reward, tool))?.ResourceBigNumber ?? BigNumber.Zero}");

        static bool IsOf(ResourceItem reward, MoneyType tool) =>
            reward.ResourceType == ResourceType.money && reward.ResourceId == (int)tool;
    }

    public override void DidPushEnter(object?[] args)
    {
        _hero.Puppet.Cheer();
        _itemRewards.Appear(1);
        AudioUtil.PlaySfx(AudioClipName.congratulation);
    }

    /// <summary>
    /// The tower screen stays frozen until it gets this message, so it is sent on leaving the
    /// window and not from the button.
    /// </summary>
    public override void DidPopExit(object?[] args) => this.Pub(MessageId.mini_game_on_next_stage);
}

/// <param name="rewards">All rewards that were found. They are already paid.</param>
public sealed record AutoRewardData(int oldFloor, int currentFloor, List<ResourceItem> rewards);

/// <summary>Shows the floors and the rewards of automatic play.</summary>
public sealed class ModalMiniGameAutoRewards : ModalMinigameClearFloor
{
    /// <summary>
    /// Automatic play can end in the middle of a floor, so this shows the room where it stopped.
    /// </summary>
    public ModalMiniGameAutoRewards() : base(Tower.GetCurrentRoomType()) { }

    public override Task Initialize(object?[] args)
    {
        // Without the data the title, the rewards and the button's text are not set.
        if (args is not [AutoRewardData data, ..]) return Task.CompletedTask;
        // A run from floor 5 to floor 5 names one floor; a run from 5 to 7 names both.
        Title = data.oldFloor == data.currentFloor ? GetLocalizedString("floor_x", data.oldFloor)
            : GetLocalizedString("tower_floors", data.oldFloor, data.currentFloor);
        ShowData(data.rewards, GetLocalizedString("ok"));
        return Task.CompletedTask;
    }
}
