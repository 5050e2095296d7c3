/*
 * Two help windows for the tower: a general one, whose button opens the second, and one with a
 * page for each tool. The second plays a demonstration on a floor of its own, built anew each
 * round, so the player's tower and tools are not used. Play picks the tool, and ShowDark then
 * repeats itself through timed steps.
 */
namespace MiniGame;

/// <summary>Explains the tower.</summary>
public sealed class ModalMiniGameInstruction : ModalInstruction
{
    public ModalMiniGameInstruction() : base(
        FeatureType.mini_game, "tower-quiet", 150, "instruction_mini_game", "ui/wave-on", "icon_currency/mini_game_torch", "icon_tower_chest/golden")
    {
        Window.AddBefore(new FigureImage("hero_102") { Zoom = 1.15f }.StandOnEdge(0.2f, up: 30));
        var instruction2Btn = new OpenModalButtonUI(
            ButtonLook.Primary, GetLocalizedString("tower_three_lights"), ModalType.modal_mini_game_instruction_2);
        AddButtons((instruction2Btn.Named("tools"), 1));
    }
}

/// <summary>Shows each tool in use, on a page of its own.</summary>
public sealed class ModalMiniGameInstruction2 : ModalInstructionPages
{
    const float Zoom = 0.7f, Pause = 1.1f;
    static readonly Array2DIndex s_place = new(2, 2);

    readonly GameplayMinigameUI _floor;

    /// <summary>
    /// The names follow the order of TowerLight.Tools, which Play relies on when it uses the page's
    /// index. The stage's height is scaled by the same Zoom as the floor.
    /// </summary>
    public ModalMiniGameInstruction2() : base(GetLocalizedString("tower_three_lights"), "instruction_mini_game_2",
        [.. TowerLight.Tools.Select(tool => GetLocalizeResourceName(ResourceType.money, (int)tool))], GameplayMinigameUI.Height * Zoom)
    {
        _floor = Stage.Add(new GameplayMinigameUI().Tied(0.5f, 0.5f));
        _floor.Object.Scale = new Vector2(Zoom);
    }

    protected override void Play(int index)
    {
        _floor.Tool = TowerLight.Tools[index];
        ShowDark();
    }

    /// <summary>
    /// One round takes three pauses: 1.1 s with the tool held over the dark floor, then 2.2 s with
    /// the light on, 3.3 s in all.
    /// </summary>
    void ShowDark()
    {
        var floor = new PlayerMiniGameCollection();
        floor.InitializeMiniGameWebs(MiniGameRoomType.normal, []);
        // This reward blocks the torch's light in one direction.
        var hidden = floor.MiniGameWebs[new(2, 4)];
        (hidden.HasReward, hidden.Reward) = (true, new ResourceItem(ResourceType.money, (int)MoneyType.gem, 15));
        _floor.ShowData(floor.MiniGameWebs, floor.RoomType);
        _floor.CarryTo(s_place);
        Then(() =>
        {
            // Removes the tool and the frames before the squares light up.
            _floor.PutAway();
            _floor.OpenIndexes(TowerLight.Find(floor.MiniGameWebs, _floor.Tool, s_place), s_place);
            Then(() => Then(ShowDark));
        });
    }

    void Then(Action next) => this.After("play", Pause, next);
}
