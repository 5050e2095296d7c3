namespace Miner;

/// <summary>What the mine is about.</summary>
public sealed class ModalMineMarketInstruction : ModalFrame
{
    const float WindowHeight = 380, RowHeight = 132;
    static readonly string[] s_pictures = ["mine/cart", "ui/wave-on", "icon_currency/crystal"];

    public ModalMineMarketInstruction() : base(GetLocalizedString($"{FeatureType.mine}"))
    {
        var window = Body.Add(new PictureWindow("mine", top: 470).Sized(Width, WindowHeight));
        window.AddBefore(new Image("mine/mole").Anchored(0.5f, 0, 252, 286, 0, 160));
        for (int i = 0; i < s_pictures.Length; i++)
        {
            var row = Body.Add(Pieces.Row().Sized(Width, RowHeight));
            row.Add(Pieces.IconWell(Art.Sprite(s_pictures[i])).At(20, 18, 92, 92));
            string rule = GetLocalizedString($"mine_instruction_{i}");
            row.Add(new Label(Styles.Body with { Size = 30 }, rule) { Wraps = true }.Fill(136, 8, 28, 12));
        }
    }
}
