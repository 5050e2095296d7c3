namespace Miner;

/// <summary>What the mine is about.</summary>
public sealed class ModalMineMarketInstruction : ModalInstruction
{
    public ModalMineMarketInstruction()
        : base(FeatureType.mine, "mine", 470, "mine_instruction", "mine/cart", "ui/wave-on", "icon_currency/crystal") =>
        Window.AddBefore(new Image("mine/mole").Anchored(0.5f, 0, 252, 286, 0, 160));
}
