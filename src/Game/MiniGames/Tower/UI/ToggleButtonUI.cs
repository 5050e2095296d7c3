/*
 * A button for one tool, with its picture, name and amount. A tap only raises OnClick, and the
 * tower screen answers by giving the tool to the floor and marking the button. A drag passes its
 * points on to the floor, which draws the tool and uses it where it is dropped.
 */
namespace MiniGame;

/// <summary>A tool of the tower. A tap chooses it, and it can be dragged onto the floor.</summary>
public sealed class ToggleButtonUI : BaseButtonUI
{
    readonly GameplayMinigameUI _floor;
    readonly Label _amount;
    Image? _selection;

    public ToggleButtonUI(MoneyType tool, GameplayMinigameUI floor) : base("ui/panel")
    {
        (Tool, _floor) = (tool, floor);
        this.Named($"{tool}");
        Add(new Image(LoadSpriteService.LoadCurrencyIcon(tool)) { KeepShape = true }.Fill(40, 16, 40, 64));
        _amount = Add(Pieces.Text(Styles.OnBattle with { Size = 38 }, align: Align.Center).Anchored(0.5f, 0, 220, 50, 0, 40));
        Add(Pieces.Text(Styles.OnBattleSmall with { Size = 28 }, GetLocalizeResourceName(ResourceType.money, (int)tool), Align.Center)
            .Anchored(0.5f, 0, 250, 40, 0, -28));
    }

    public MoneyType Tool { get; }

    public bool IsSelected { set => this.Toggle(ref _selection, value, () => new Image("ui/cell-select").Fill(-12, -12, -12, -12)); }

    /// <param name="most">Number up to which torches grow back; null for the other tools.</param>
    public void ShowAmount(int? most = null)
    {
        // Read anew at each call, so the owner has to call this when the money changes.
        int amount = PlayerService.MoneyService.GetMoney(Tool).GetValueInInteger();
        _amount.Text = most == null ? $"{amount}" : $"{amount}/{most}";
        _amount.Color = amount > 0 ? Palette.Text : Palette.Loss;
    }

    protected override bool TakesDrags => Interactable;

    /// <summary>
    /// Chooses the tool before the first Carry, since the floor frames squares by the reach of its
    /// current Tool.
    /// </summary>
    protected override void OnDragStart(Vector2 point) => Click();

    protected override void OnDrag(Vector2 point, Vector2 step) => _floor.Carry(point);

    protected override void OnDragEnd(Vector2 point) => _floor.Drop(point);
}
