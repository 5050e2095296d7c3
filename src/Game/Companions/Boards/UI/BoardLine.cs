namespace Boards;

/// <summary>A line of a board: its globes, and behind them the pipes that pass through it.</summary>
sealed class BoardLine : Widget
{
    public const float Height = 262;
    /// <summary>Distance from the line's upper edge to the pipe that runs across the line.</summary>
    public const float Rail = 22;
    /// <summary>Distances from the line's upper edge to the top and the middle of its globes.</summary>
    public const float GlobeTop = 63, GlobeMiddle = 157;
    /// <summary>Distance from the line's upper edge to the lower end of the pipes into its globes.</summary>
    public const float IntoGlobe = 73;

    const float Thickness = 26, JointSize = 44, GlowSize = 330;

    readonly List<(Image Image, string Part, Func<bool> IsLit)> _pipes = [];

    public BoardLine() => this.Sized(Canvas.Width, Height);

    /// <summary>Adds a pipe that runs down, and may reach into the next line.</summary>
    public void AddPipe(float x, float from, float to, Func<bool> isLit) =>
        AddPart("pipe", isLit).At(x - Thickness / 2, from, Thickness, to - from);

    /// <summary>Adds the pipe across the line, with a joint wherever another pipe meets it.</summary>
    public void AddRail(IReadOnlyCollection<float> joints, Func<bool> isLit)
    {
        AddPart("pipe", isLit).At(joints.Min(), Rail - Thickness / 2, joints.Max() - joints.Min(), Thickness);
        foreach (float x in joints) AddPart("joint", isLit).At(x - JointSize / 2, Rail - JointSize / 2, JointSize, JointSize);
    }

    public Image AddGlow(float x) => Add(Pieces.Glow(x, GlobeMiddle, GlowSize, Palette.Accent.Fade(0.45f)));

    public Globe AddGlobe(float x, Globe globe) => Add(globe.At(x - globe.SizeDelta.X / 2, GlobeTop, globe.SizeDelta.X, globe.SizeDelta.Y));

    public void Reload()
    {
        foreach (var (image, part, isLit) in _pipes) image.Sprite = Art.Sprite($"growth/{part}-{(isLit() ? "on" : "off")}");
    }

    Image AddPart(string part, Func<bool> isLit)
    {
        var image = Add(new Image($"growth/{part}-off"));
        _pipes.Add((image, part, isLit));
        return image;
    }
}
