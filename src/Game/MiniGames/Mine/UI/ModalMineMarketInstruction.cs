/*
 * Explains the mine in two modals: a page of instructions, whose button opens the second, and a
 * three-step demonstration of a hero's way up. The demonstration uses the same MinerGallery as the
 * mine's page, with made-up progress.
 */
namespace Miner;

/// <summary>Explains the mine.</summary>
public sealed class ModalMineMarketInstruction : ModalInstruction
{
    public ModalMineMarketInstruction()
        : base(FeatureType.mine, "mine", 470, "mine_instruction", "mine/cart", "ui/wave-on", "icon_currency/crystal", "mine_run/hook")
    {
        Window.AddBefore(new Image("mine/mole").Anchored(0.5f, 0, 252, 286, 0, 160));
        var instruction2Btn = new OpenModalButtonUI(ButtonLook.Primary, GetLocalizedString("mine_way_up"), ModalType.modal_mine_instruction_2);
        AddButtons((instruction2Btn.Named("way_up"), 1));
    }
}

/// <summary>Explains how a hero comes up through the mine, from the first lamp to the last.</summary>
public sealed class ModalMineInstruction2 : ModalInstructionPages
{
    const float Height = 300, Zoom = 0.85f, Top = 905;
    const int Lamps = 12;

    readonly MinerGallery _gallery = new();

    public ModalMineInstruction2() : base(GetLocalizedString("mine_way_up"), "instruction_mine_2",
        [GetLocalizedString("mine_next_lamp"), GetLocalizedString("mine_on_the_way"), GetLocalizedString("mine_welcome")], Height)
    {
        var window = Stage.Add(new PictureWindow("mine", Zoom, Top).Fill());
        // The gallery keeps its page coordinates. Scaled by 0.85 and raised by 905 * 0.85 =
        // 769.25, its height 905 meets the window's upper edge.
        var picture = window.Inside.Add(new Widget { Pivot = new(0.5f, 1) }.Anchored(0.5f, 1, Canvas.Width, 0, 0, Top * Zoom));
        picture.Object.Scale = new Vector2(Zoom);
        picture.Add(_gallery);
    }

    /// <summary>
    /// Pages 0, 1 and 2 light 0, 6 and 12 lamps: the hero waits, walks, and cheers because all are
    /// lit. Needs at least one recruit.
    /// </summary>
    protected override void Play(int index) => _gallery.Show(PlayerService.MinerService.Recruits[0].Hero, Lamps,
        lit: index * Lamps / 2, isWalking: index == 1);
}
