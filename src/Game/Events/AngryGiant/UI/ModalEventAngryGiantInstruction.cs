/*
 * Passes the rule text and icons to the shared instruction window, and stands the awake giant at
 * its edge, facing left.
 */
namespace AngryGiant;

public sealed class ModalEventAngryGiantInstruction : ModalInstruction
{
    public ModalEventAngryGiantInstruction() : base(FeatureType.event_angry_giant, "night-road", 420, "event_angry_giant_rule",
        "icon_currency/event_angry_giant_key", "icon_currency/candy", "angry_giant_rank/gold") =>
        Window.AddBefore(new FigureImage($"Enemy{EventAngryGiantConstant.GIANT}") { Zoom = 0.82f, FacesLeft = true }.StandOnEdge(1, -230, 10));
}
