namespace MiniGame;

/// <summary>What the tower is about.</summary>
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

/// <summary>A page for each tool, on which it is used again and again.</summary>
public sealed class ModalMiniGameInstruction2 : ModalFrame
{
    const float Zoom = 0.7f, Pause = 1.1f;
    static readonly Array2DIndex s_place = new(2, 2);

    readonly Stepper _pages = new(72);
    readonly GameplayMinigameUI _floor;
    readonly Label _description = Pieces.Paragraph(Styles.Body with { Size = 32 }, align: Align.Center).Sized(Width - 80, 0);
    int _currentIndex;

    public ModalMiniGameInstruction2() : base(GetLocalizedString("tower_three_lights"))
    {
        Body.Add(_pages).Stepped += step => PlayInstruction(_currentIndex + step);
        var room = Body.Add(new Widget { TakesTouches = false }.Sized(Width, GameplayMinigameUI.Height * Zoom));
        _floor = room.Add(new GameplayMinigameUI().Tied(0.5f, 0.5f));
        _floor.Object.Scale = new Vector2(Zoom);
        Body.Add(_description);
    }

    public override Task Initialize(object?[] args)
    {
        PlayInstruction(0);
        return Task.CompletedTask;
    }

    void PlayInstruction(int index)
    {
        _currentIndex = index;
        var tool = _floor.Tool = TowerLight.Tools[index];
        string name = GetLocalizeResourceName(ResourceType.money, (int)tool);
        _pages.Show(name, hasLess: index > 0, hasMore: index < TowerLight.Tools.Length - 1);
        _description.Text = GetLocalizedString($"instruction_mini_game_2_{index}");
        Tween.Run(_description, "fade", 1, t => _description.Alpha = t, realTime: true);
        ShowDark();
    }

    void ShowDark()
    {
        var floor = new PlayerMiniGameCollection();
        floor.InitializeMiniGameWebs(MiniGameRoomType.normal, []);
        // It blocks one of the torch's four ways.
        var hidden = floor.MiniGameWebs[new(2, 4)];
        (hidden.HasReward, hidden.Reward) = (true, new ResourceItem(ResourceType.money, (int)MoneyType.gem, 15));
        _floor.ShowData(floor.MiniGameWebs, floor.RoomType);
        _floor.CarryTo(s_place);
        Then(() =>
        {
            _floor.PutAway();
            _floor.OpenIndexes(TowerLight.Find(floor.MiniGameWebs, _floor.Tool, s_place), s_place);
            Then(() => Then(ShowDark));
        });
    }

    void Then(Action next) => Tween.Run(this, "play", Pause, _ => { }, realTime: true).Then(next);
}
