/*
 * Drives the hero page and the weapon list by taps in a simulated room, then checks what the scene
 * shows. The constructor opens the gates and goes to the hero sheet, and each test then taps its
 * way from there. Player data, scene and open modals are reached through static members, so the
 * tests share a collection, which keeps them from running in parallel. Room.Run lets game time
 * pass after each action, and the checks rely on that.
 */
using Gear;
using Views;

namespace Equipment;

[Collection("Game")]
public sealed class GearScreenTests : IDisposable
{
    readonly Room _room = new();

    /// <summary>
    /// The room is built by its field initialiser, before this body runs, so the message finds a
    /// scene to act on.
    /// </summary>
    public GearScreenTests()
    {
        Gates.OpenAll();
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero));
        Room.Run(0.5);
    }

    public void Dispose() => _room.Dispose();

    static GearKind Weapons => PlayerService.GearService.Weapons;
    static SheetHeroInforUI Page => Scene.Find<SheetHeroInforUI>()!;
    static ModalGear List => (ModalGear)Room.Modals.Current!;

    void Tap(View view, string part)
    {
        _room.Tap(Room.Named(view, part));
        Room.Run(0.7);
    }

    [Fact]
    public void The_weapon_goes_from_its_list_into_the_heros_hand()
    {
        Weapons.Earn(118, 1);
        Tap(Page, "weapon");
        Tap(List, "auto_equip");
        Room.Modals.PopAsync(playAnimation: false).Forget();
        Room.Run(0.5);

        var icon = LoadSpriteService.LoadWeaponIcon(118);
        // The same sprite must reach both the hero in the scene and the figure on the page.
        Assert.Same(icon, Scene.Root.GetInChildren<HeroAgent>()!.SkeletonAnim.Held);
        Assert.Same(icon, Page.Object.GetInChildren<FigureImage>()!.Puppet.Held);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_list_opens_at_the_worn_weapon_and_marks_a_better_one()
    {
        Tap(Page, "weapon");
        // Weapon 124 is out of sight at first, so seeing it later proves that the list has
        // scrolled to it.
        Assert.Equal(("", false), (Marked(), IsInSight(124)));
        Room.Modals.PopAsync(playAnimation: false).Forget();
        Room.Run(1);

        foreach (int id in new[] { 102, 111, 124, 128 }) Weapons.Earn(id, 1);
        Weapons.Places.Equip(124, GearKind.Place);
        Tap(Page, "weapon");
        Assert.Equal(("weapon_128", true), (Marked(), IsInSight(124)));

        Tap(List, "auto_equip");
        Assert.Equal(("", 128), (Marked(), Weapons.Worn));
        Room.Modals.PopAsync(playAnimation: false).Forget();
        Room.Run(1);

        // The list stays at the top if the worn weapon can be seen from there.
        Weapons.Places.Equip(111, GearKind.Place);
        Tap(Page, "weapon");
        Assert.Equal((true, true), (IsInSight(101), IsInSight(111)));
        Assert.Empty(_room.Errors);
    }

    static Widget CellOf(int id) => Room.Named(List, $"weapon_{id}");

    /// <summary>
    /// Joins the names of all cells with an active badge, so a second, unwanted mark would also
    /// fail the comparison.
    /// </summary>
    static string Marked() => string.Join(' ', List.Object.GetAllInChildren<GearElement>()
        .Where(cell => cell.Object.GetAllInChildren<Badge>(alsoInactive: false).Count > 0).Select(cell => cell.Object.Name));

    /// <summary>
    /// The whole cell must lie inside the list; one cut off at an edge does not count.
    /// </summary>
    static bool IsInSight(int id)
    {
        var (list, cell) = (List.Object.GetAllInChildren<ScrollView>()[0].CanvasRect, CellOf(id).CanvasRect);
        return cell.Bottom >= list.Bottom && cell.Top <= list.Top;
    }
}
