namespace AngryGiant;

/// <summary>The giant on the pillow of a league.</summary>
sealed class GiantOnPillow : Widget
{
    /// <summary>Size of the pillow at zoom 1, and share of its height by which the giant sinks into it.</summary>
    const float Width = 833, Height = Width * 190 / 520, Sinks = 0.465f;

    /// <param name="zoom">Zoom of the giant. The pillow grows with him.</param>
    public GiantOnPillow(EventAngryGiantRankType rank, float zoom, bool isAsleep)
    {
        this.Sized(Width * zoom, Height * zoom);
        Add(new Image("fx/shadow").Fill(-10, Height * zoom * 0.78f, -10, -Height * zoom * 0.12f));
        Add(new Image(Art.Sprite($"angry_giant_rank/seat-{rank}").Fine).Fill());
        Giant = Add(new FigureImage(isAsleep ? "giant_asleep" : $"Enemy{EventAngryGiantConstant.GIANT}") { Zoom = zoom, FacesLeft = true }
            .StandAt(Width * zoom / 2, Height * zoom * Sinks));
    }

    public FigureImage Giant { get; }
}
