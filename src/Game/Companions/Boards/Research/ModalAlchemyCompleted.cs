/*
 * Lays out an empty stage in the constructor, after which Initialize fills in the icon, name and
 * effect of the plan whose id ModalAlchemyUI passes as the first argument.
 */
namespace Research;

/// <summary>Shows a plan that has just been finished, and its effect from now on.</summary>
public sealed class ModalAlchemyCompleted : StageFrame
{
    const float Across = 420;

    readonly Image _icon;
    readonly Sign _sign = new("", 116, 500);
    readonly Label _buffTxt = Pieces.Text(Styles.OnBattle with { Size = 40 }, align: Align.Center);

    public ModalAlchemyCompleted() : base(Palette.Accent)
    {
        var globe = Stage.Add(new Image(Art.Sprite("growth/globe-lit").Fine) { KeepShape = true }.At((Canvas.Width - Across) / 2, 410, Across, Across * 1.1f));
        _icon = globe.Add(new Image { KeepShape = true }.Anchored(0.5f, 0.5f, Across * 0.55f, Across * 0.55f, 0, -6));
        Stage.Add(_sign.Tied(0.5f, 1, 0, -998));
        Stage.Add(_buffTxt.Anchored(0.5f, 1, 1000, 60, 0, -1122));
        Stage.Add(new GoOnNote().At(40, 1750, 1000, 60));
    }

    public override Task Initialize(object?[] args)
    {
        var board = PlayerService.AlchemyService.Board;
        // The first argument must be an int that is the id of a plan: the cast fails on anything
        // else, and First throws if no plan matches.
        var plan = board.Nodes.First(plan => plan.id == (int)args[0]!);
        _icon.Sprite = plan.Icon.Fine;
        _sign.Name = GetLocalizedString(ResearchConfigData.NameKey(plan.id));
        // AlchemyService raises the level before it offers the plan for announcement, so this
        // describes the new level.
        _buffTxt.Text = plan.GetEffectData(board.GetLevel(plan)).GetDescription();
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        return Task.CompletedTask;
    }
}
