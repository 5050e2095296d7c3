/*
 * Lays a scrolling list of names over a separate world of islands and keeps the two aligned.
 * AddIsle and NameOf both take their positions from PlaceOf, one for the world and one for the
 * list. When the list scrolls, Follow moves the camera by the same distance and the land behind by
 * a fraction of it. The constants for the map's measures are therefore shared by list, world and
 * camera.
 */
namespace Workshop;

/// <summary>A place that is a map, higher than the window: its islands are a world of their own, over which a list scrolls names.</summary>
public sealed class SampleLands : PlaceFrame
{
    /// <summary>
    /// Empty is an index and not a count: isle 2 is lit but has no friend on it.
    /// </summary>
    const int Isles = 12, Lit = 4, Empty = 2, LampsBetween = 5;
    /// <summary>
    /// Unit is both the camera's zoom and the divisor for world positions, so the two change
    /// together. The map is 330 + 216 * 12 + 200 = 3122 high.
    /// </summary>
    const float Unit = 100, Pitch = 216, FirstY = 330, MapHeight = FirstY + Pitch * Isles + 200, Far = 0.2f;
    static readonly string[] s_names = ["Hearthgate Common", "Mossway Glade", "Barley Mile", "Saltwind Cove"];
    static readonly Color s_dark = Color.Parse("#5A5E9C");

    readonly Camera _camera = new() { Zoom = Unit };
    readonly ScrollView _scroll;

    public SampleLands() : base("", "lit-lands")
    {
        var world = new SceneObject("lands");
        Picture.Add(new WorldWindow(_camera, world) { Ground = 0 }.Fill(-600, 0, -600));
        for (int i = Isles - 1; i >= 0; i--) AddIsle(world, i);

        _scroll = Picture.Add(new ScrollView().Fill());
        var names = _scroll.SetContent(new Stack());
        var map = names.Add(new Widget().Sized(Canvas.Width, MapHeight));
        for (int i = 0; i < Isles; i++) map.Add(NameOf(i));
        _scroll.Scrolled += Follow;
        // Added over the list, so it must not take the touches meant for scrolling.
        Picture.Add(new Panorama(Art.Sprite("lands/mist")) { TakesTouches = false }.Fill(-600, 0, -600));

        const string Task = "Mossway Glade to level <color=#FFC64D>12/15</color>";
        Picture.Add(new QuestLine().Show(Task, false, Art.Sprite("icon_currency/soul"), "300").At(196, 130, 690, 72));
        Picture.Add(new Pill(Art.Sprite("icon_currency/soul")) { Text = "4,820" }.At(516, 30, 200, 60));
        Picture.Add(new Pill(Art.Sprite("icons/gem")) { Text = "3,480", More = () => { } }.At(730, 30, 224, 60));
        var level = Picture.Add(new ProcessLevelDetailUI().At(24, 34, 470, 50));
        level.SetData(8, 150, 400, isMaxLevel: false);
        Picture.Add(new BaseButtonUI(ButtonLook.Claim, "Collect 1,240").At(496, 1772, 560, 120));
    }

    // The map opens at its lower end, where the road begins.
    public override Task WillPushEnter(object?[] args)
    {
        _scroll.NormalizedPosition = 0;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Whole isles alternate between x = -278 and 278, and fractions lie on the straight line
    /// between: 0 gives -278, 0.5 gives 0, 1 gives 278. Y counts upward from the map's lower end.
    /// The isle must not be negative, or the remainders change sign.
    /// </summary>
    static Vector2 PlaceOf(float isle) => new((isle % 2 < 1 ? 1 : -1) * -278 * (1 - 2 * (isle % 1)), FirstY + Pitch * isle);

    static void AddIsle(SceneObject world, int isle)
    {
        bool isLit = isle < Lit;
        var place = new SceneObject($"isle {isle}", world) { Position = PlaceOf(isle) / Unit };
        var picture = Art.Sprite($"icon_world_land_class/{isle + 1}");
        place.Add(new SpriteView { Sprite = picture, Size = 1.2f, Tint = isLit ? Color.White : s_dark });
        if (isLit && isle != Empty)
        {
            var friend = new SceneObject("friend", place) { Position = new(isle % 2 == 0 ? 0.3f : -0.6f, -0.9f) };
            friend.Add(new FigureView($"hero_{104 + isle}") { Size = 0.42f, Layer = 1 });
        }
        // The lamps stand at 0.34 to 0.66 of the way to the next isle, so the last isle gets none.
        for (int lamp = 1; lamp <= LampsBetween && isle < Isles - 1; lamp++)
        {
            var on = new SceneObject("lamp", world) { Position = PlaceOf(isle + 0.26f + lamp * 0.08f) / Unit + new Vector2(0, -0.4f) };
            // Lamps are on only if the isle they lead to is lit too. Those after isle 3, the last
            // lit one, are off.
            on.Add(new SpriteView { Sprite = Art.Sprite($"lit_lands/lamp-{(isle < Lit - 1 ? "on" : "off")}"), Size = 0.9f, Order = -1 });
        }
    }

    static Widget NameOf(int isle)
    {
        var place = PlaceOf(isle);
        // The list counts from the top and PlaceOf from the bottom, hence the subtraction. The
        // button is centred on its isle: for isle 0 it starts at 3122 - 330 - 180 = 2612.
        var button = new Button().At(Canvas.Width / 2 + place.X - 200, MapHeight - place.Y - 180, 400, 360);
        string name = isle < Lit ? s_names[isle] : $"World level {7 + isle * 3}";
        button.Add(Pieces.Text(Styles.OnBattle, name, Align.Center).Across(290, 48));
        if (isle >= Lit) button.Add(new Image("icons/lock") { KeepShape = true }.At(158, 210, 84, 84));
        return button;
    }

    // The water is far below, so it moves less.
    void Follow()
    {
        // Zero at the lower end of the map. At 500 the camera stands 5 units up and the land is
        // shifted by -100.
        float above = _scroll.Range - _scroll.Offset;
        _camera.Position = new Vector2(0, above / Unit);
        Scenery.Land!.AnchoredPosition = new Vector2(0, -above * Far);
    }
}
