/*
 * Lays out the dialog once in the constructor: the hero in a window, a column of texts about the
 * worn piece beside him, and the page with the kind's pieces below. Initialize opens the page.
 * Whenever the page raises Reloaded, ShowWorn fills the texts anew from the kind, so they follow a
 * change of gear or level that reloads the page. The two sealed classes only choose the kind.
 */
using Collectibles;

namespace Gear;

/// <summary>List of all weapons or all armour in the game, below the hero with the worn piece.</summary>
public abstract class ModalGear : ModalFrame
{
    const int Columns = 5;
    const float TopHeight = 420, WindowWidth = 412, PageHeight = 1100, BadgeRoom = 24;

    static readonly TextStyle s_nothing = Styles.Heading with { Color = Palette.Quiet };

    readonly GearKind _kind;
    readonly Label _gearName, _rarity, _equippedEffectTxt, _ownedEffectTxt, _allOwnedEffectTxt;
    readonly ProcessLevelDetailUI _gearLevelUI;
    readonly CollectiblePage _page;

    /// <summary>
    /// The title's text key comes from the table's resource type, for example all_gear_weapon.
    /// </summary>
    protected ModalGear(GearKind kind) : base(GetLocalizedString($"all_{kind.Table.Type}"))
    {
        _kind = kind;
        var top = Body.Add(new Widget().Sized(Width, TopHeight));
        var window = top.Add(new PictureWindow("bg11", zoom: 0.7f, top: 240).At(0, 0, WindowWidth, TopHeight)).Inside;
        window.Add(new Image("fx/shadow").At(90, 350, 220, 48));
        window.Add(new HeroInGear(kind, 1.14f).At(5, 56, 390, 320));

        var about = top.Add(Pieces.Row().At(WindowWidth + 18, 0, Width - WindowWidth - 18, TopHeight));
        _gearName = about.Add(Pieces.Text(Styles.Heading).Across(22, 56, 24, 24));
        _rarity = about.Add(Pieces.Text(Styles.Small with { Size = 28 }).Across(78, 40, 24, 24));
        _gearLevelUI = about.Add(new ProcessLevelDetailUI().Across(134, 40, 24, 24));
        _equippedEffectTxt = AddLine("worn_effect", 200);
        _ownedEffectTxt = AddLine("having_it", 256);
        about.Add(Pieces.Divider().Across(322, 3, 24, 24));
        _allOwnedEffectTxt = AddLine("all_together", 342);
        _allOwnedEffectTxt.Color = Palette.Accent;

        _page = Body.Add(new CollectiblePage(kind, () => new GearElement(kind), new(17, 20), Columns, Width));
        // The page is 2 * 24 = 48 wider than the width given to its cells, to leave room for
        // badges at the sides.
        _page.Sized(Width + 2 * BadgeRoom, PageHeight);
        // Subscribed in the constructor, before Initialize opens the page, so that a reload during
        // opening is not missed.
        _page.Reloaded += ShowWorn;

        // Adds a row with the stat's icon, a caption and a value, and returns only the value's
        // label, since the other two don't change.
        Label AddLine(string name, float top)
        {
            var icon = LoadSpriteService.LoadStatIcon(kind.Gear.Stat);
            // The 23 is half the row's height of 46 and centres the icon on the row: for top 200
            // it sits 223 below the edge.
            about.Add(new Image(icon) { KeepShape = true }.Anchored(1, 1, 44, 44, -200, -top - 23));
            about.Add(Pieces.Text(Styles.Body, GetLocalizedString(name)).Across(top, 46, 24, 230));
            return about.Add(Pieces.Text(Styles.Value, align: Align.Right).Across(top, 46, 330, 24));
        }
    }

    public override Task Initialize(object?[] args)
    {
        _page.Open();
        return Task.CompletedTask;
    }

    void ShowWorn()
    {
        int id = _kind.Worn;
        bool isWorn = id != CollectibleKind.None;
        _gearLevelUI.Visible = isWorn;
        _gearName.Text = GetLocalizedString(isWorn ? _kind.Table.NameKey(id) : "nothing_worn");
        _gearName.Style = isWorn ? Styles.Rarity(RarityService.GetColor(_kind.Table.GetRarity(id)), 42) : s_nothing;
        _rarity.Text = isWorn ? GetLocalizedString($"{_kind.Table.GetRarity(id)}") : "";
        // Also runs with the id None when nothing is worn; the level display is hidden then.
        _gearLevelUI.SetData(_kind.GetLevel(id), _kind.GetCopies(id), _kind.GetCopiesNeeded(id), _kind.IsMaxLevel(id));
        // GetWorn returns an empty list for an id that the table lacks, so None needs no case of
        // its own here.
        _equippedEffectTxt.Text = Share(_kind.GetWornStats(id));
        _ownedEffectTxt.Text = Share(_kind.GetOwnedStats(id));
        _allOwnedEffectTxt.Text = Share(_kind.GetAllOwnedStats());
    }

    /// <summary>
    /// Picks the one stat that the kind raises, attack for weapons and health for armour, and
    /// leaves out others.
    /// </summary>
    string Share(Stats stats) => $"+{stats.GetStat(_kind.Gear.Stat).GetValueTextInPercent()}";
}

public sealed class ModalGearWeaponUI() : ModalGear(PlayerService.GearService.Weapons);

public sealed class ModalGearArmorUI() : ModalGear(PlayerService.GearService.Armors);
