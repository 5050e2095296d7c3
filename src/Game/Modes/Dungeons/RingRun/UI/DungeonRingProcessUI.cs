/*
 * Draws the ring's band with one light per floor, at whatever size the page asks for. The
 * constructor places the lights and their glows in a circle, all unlit. Callers then use
 * UpdateStage to set the state of every light, and Kindle afterwards to animate the newest one,
 * whose glow must already be visible.
 */
namespace Dungeons;

/// <summary>The unfinished ring, with a light for each floor.</summary>
public sealed class DungeonRingProcessUI : Widget
{
    /// <summary>
    /// Shares of the widget's size: at size 200, the circle has a radius of 81 and a light is 26
    /// wide.
    /// </summary>
    const float Radius = 0.405f, Light = 0.13f, Glow = 0.24f;
    static readonly Sprite s_on = Art.Sprite("ring_dungeon/light-on"), s_now = Art.Sprite("ring_dungeon/light-now"),
        s_off = Art.Sprite("ring_dungeon/light-off");

    readonly Image[] _lights = new Image[DungeonConstant.RING_DUNGEON_MAX_FLOOR], _glows;

    public DungeonRingProcessUI(float size)
    {
        this.Sized(size, size);
        // Made here because a field initializer cannot read _lights, another instance field.
        _glows = new Image[_lights.Length];
        Add(new Image(Art.Sprite("ring_dungeon/band").Fine).Fill());
        for (int light = 0; light < _lights.Length; light++)
        {
            _glows[light] = Add(Around(light, Glow, "fx/glow"));
            _lights[light] = Add(Around(light, Light, "ring_dungeon/light-off"));
        }

        Image Around(int light, float width, string sprite)
        {
            // Light 0 has sine 0 and cosine 1, so it sits on the vertical line through the middle.
            // With fifteen lights, the next follows after 24 degrees.
            var (sin, cos) = MathF.SinCos(MathF.Tau * light / _lights.Length);
            return new Image(sprite).Anchored(0.5f, 0.5f, width * size, width * size, Radius * size * sin, Radius * size * cos);
        }
    }

    /// <summary>Lights the floors that are won, and lets the next one glimmer.</summary>
    public void UpdateStage(int won, bool hasNext)
    {
        for (int light = 0; light < _lights.Length; light++)
        {
            // With won = 3 and a next floor, lights 0 to 2 are on, light 3 glimmers and the rest
            // are off. When all floors are won, no index equals won, so nothing glimmers.
            _lights[light].Sprite = light < won ? s_on : light == won && hasNext ? s_now : s_off;
            _glows[light].Visible = light < won;
        }
    }

    /// <summary>Animates the light of the floor that was won last.</summary>
    public void Kindle(int won)
    {
        if (won <= 0) return;
        _lights[won - 1].Punch(0.6f, 0.35f);
        _glows[won - 1].PopIn(0, 0.35f);
    }
}
