/*
 * Fills one world with running figures, all made in the constructor, which take their looks in
 * turn from a fixed list.
 */
namespace Workshop;

/// <summary>Shows 300 moving figures at once, to measure the speed of the engine.</summary>
sealed class CrowdScreen : Screen
{
    const int Figures = 300, Rows = 10;
    static readonly string[] s_looks = ["hero_101", "Enemy401", "Enemy402", "hero_104", "Enemy403", "Enemy404", "hero_109", "Enemy405", "Pet101", "Enemy408"];

    public CrowdScreen()
    {
        var (camera, world) = (new Camera { Zoom = 36 }, new SceneObject("crowd"));
        Add(new WorldWindow(camera, world) { Ground = 500 }.Fill());
        world.Add(new LandView(camera) { Land = "bg11", Layer = -10 });
        for (int i = 0; i < Figures; i++)
        {
            string look = s_looks[i % s_looks.Length];
            // There are as many looks as rows, so each row holds 30 figures of one look: figure 13
            // is Enemy402 in row 3, at height 7.8.
            var place = new SceneObject(look, world) { Position = new(Chance.Range(-14, 14), i % Rows * 2.6f) };
            var view = place.Add(new FigureView(look) { ShadowWidth = 140, FacesLeft = i % 2 == 0 });
            view.Puppet.Play("run", loop: true);
            // Random starting moments keep the figures from running in step.
            view.Puppet.Advance(Chance.Range(0, 1));
        }
    }
}
