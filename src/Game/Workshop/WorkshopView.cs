/*
 * Builds a small scene with a hero and a foe, and samples of the kit's widgets below it. The land
 * and the figures hang under Scene.Root, not under this widget, which shows them through a window
 * with the same camera.
 */
using Kit;
using UI;

namespace Workshop;

/// <summary>Shows what the engine and the kit can do, for those who build the views.</summary>
public sealed class WorkshopView : Widget
{
    readonly Camera _camera = new() { Zoom = 100 };

    protected override void OnCreated()
    {
        Add(new WorldWindow(_camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        // The layers -10 for the land and 10 for the grass leave room between them for the
        // figures.
        new SceneObject("land", Scene.Root).Add(new LandView(_camera) { Land = "bg11", Layer = -10 });
        new SceneObject("grass", Scene.Root).Add(new LandView(_camera) { Land = "bg11", Layer = 10, IsFront = true });
        var hero = new SceneObject("hero", Scene.Root) { Position = new(-2.2f, 0) };
        hero.Add(new FigureView("hero_101") { ShadowWidth = 180 }).Puppet.Play("run", true);
        var foe = new SceneObject("foe", Scene.Root) { Position = new(1.2f, 0.1f) };
        foe.Add(new FigureView("Enemy401") { ShadowWidth = 140, FacesLeft = true }).Puppet.Play("run", true);
        Add(Pieces.Text(Styles.Heading, "Workshop").At(40, 910, 600, 70));
        var rows = Add(new Stack { Gap = 16, FitHeight = true }.At(24, 1000, 1032, 0));
        var buttons = rows.Add(new Stack { Horizontal = true, Gap = 16, FitWidth = true }.Sized(0, 96));
        // Five buttons of 190 and four gaps of 16 take 1014 of the 1032 units in the row, so a
        // sixth would not fit.
        foreach (var (look, name) in new[] { (ButtonLook.Primary, "Equip"), (ButtonLook.Secondary, "Melt"), (ButtonLook.Claim, "Claim"), (ButtonLook.Danger, "Reset"), (ButtonLook.Ad, "Double it") })
            buttons.Add(new BaseButtonUI(look, name).Sized(190, 96));
        rows.Add(new Bar(Palette.Experience) { Amount = 0.6f }.Sized(600, 32));
        rows.Add(new Pill(Art.Sprite("icons/coin")) { Text = "1.27M" }.Sized(256, 60));
    }
}
