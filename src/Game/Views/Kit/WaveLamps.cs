namespace Kit;

/// <summary>A lantern for each wave of a stage, lit when the wave is won; the boss is a bell at the end.</summary>
public sealed class WaveLamps : Widget
{
    readonly Stack _lamps;

    public WaveLamps()
    {
        _lamps = Add(new Stack { Horizontal = true, Gap = 20, Across = 0, FitWidth = true }.Anchored(0.5f, 1, 0, 72));
        this.Sized(448, 72);
    }

    public void Show(int waves, int won, bool hasBoss)
    {
        while (_lamps.Object.Children.Count < waves) _lamps.Add(new Image());
        for (int i = 0; i < _lamps.Object.Children.Count; i++)
        {
            var lamp = (Image)_lamps.Object.Children[i].Widget!;
            bool isBoss = hasBoss && i == waves - 1;
            lamp.Visible = i < waves;
            lamp.Sprite = Art.Sprite(isBoss ? "ui/wave-boss" : i < won ? "ui/wave-on" : i == won ? "ui/wave-now" : "ui/wave-off");
            lamp.SizeDelta = lamp.Sprite.Size;
        }
    }
}
