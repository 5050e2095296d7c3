/*
 * Lays out the trunk's lid with its countdown, and below it a recycling list whose cells are
 * filled from Treasure.Stages. On opening, Initialize settles paid layers, drops leftover picks
 * and fills the list; DidPushEnter then moves to the next layer. From there the claimed message
 * drives the updates of the timer, the list and its position.
 */
namespace EndlessTreasure;

/// <summary>The bottomless trunk: its lid, and below it one layer after the other.</summary>
public sealed class ModalEndlessTreasure : ModalFrame
{
    /// <summary>
    /// 6.4 layers of 184 make a height of 1177.6, so the list shows only part of a seventh layer.
    /// </summary>
    const float LidHeight = 340, ListHeight = 6.4f * EndlessTreasureStageItem.Height;
    const float Sinking = 0.5f;
    const int Packer = 103;

    readonly TimePill _time = new();
    readonly RecyclingList _layers;
    readonly FigureImage _packer;

    public ModalEndlessTreasure() : base(GetLocalizedString("endless_treasure"))
    {
        var trunk = Body.Add(new Widget().Sized(Width, LidHeight + ListHeight));
        var lid = trunk.Add(new Image("lands/trunk-lid").Across(0, LidHeight));
        lid.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.7f) }.At(130, 90, 668, 460));
        lid.Add(new Bubble(GetLocalizedString("endless_treasure_line"), 34).At(424, 92, 430, 110));
        lid.Add(_time.At(520, 236, 230, 56)).Start(Treasure.TimeRemaining).Visible = Treasure.IsOpen;
        _packer = lid.Add(new FigureImage($"hero_{Packer}") { Zoom = 1.1f }.StandAt(270, LidHeight + 40));
        _layers = trunk.Add(new RecyclingList
        {
            MakeCell = () => new EndlessTreasureStageItem(),
            FillCell = (cell, layer) => ((EndlessTreasureStageItem)cell).Show(Treasure.Stages[layer]),
            CellHeight = EndlessTreasureStageItem.Height,
            Gap = 0,
        }.Across(LidHeight, ListHeight));
    }

    static EndlessTreasureService Treasure => PlayerService.EndlessTreasureService;

    protected override void OnCreated() => this.Sub(MessageId.endless_treasure_claimed_reward, () =>
    {
        _packer.Puppet.Cheer();
        _time.Visible = Treasure.IsOpen;
        _layers.Reload(Treasure.Stages.Count);
        GoToNext();
    });

    public override Task Initialize(object?[] args)
    {
        // Paid layers are delivered first, with the rewards that the player has chosen.
        PlayerService.IAPService.ProcessUnfinished();
        // Clearing before the delivery would turn picks back into open choices, which ClaimRewards
        // leaves out, so a paid layer would grant less than the player chose.
        Treasure.ClearSelectedRewards();
        _layers.Reload(Treasure.Stages.Count);
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args) => GoToNext();

    /// <summary>
    /// StageClaimed is also the zero-based index of the next layer: at 3, index 3 holds the layer
    /// with id 4. Once all layers are emptied, the list returns to the top.
    /// </summary>
    void GoToNext() =>
        _layers.JumpTo(Treasure.StageClaimed < Treasure.Stages.Count ? Treasure.StageClaimed : 0, Sinking, Ease.CubicOut);
}
