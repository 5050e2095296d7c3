/*
 * Base for modals that pick one hero from a grid. A subclass passes its confirm button to the
 * constructor, fills the grid with ShowHeroes and then calls Select, which each item also calls
 * when chosen. Select keeps the id in Selecting, redraws the large hero and passes the id to the
 * items.
 */
namespace Player;

/// <summary>Heroes to choose from, and above them the selected one.</summary>
public abstract class ModalHeroChoice : ModalFrame
{
    const int MostColumns = 6;
    const float WindowHeight = 640;

    readonly HeroOnStage _hero = new(1.6f);
    readonly HeroSign _sign = new();
    readonly Grid _content;

    protected ModalHeroChoice(string title, string land, float top, BaseButtonUI choose) : base(title)
    {
        var window = Body.Add(new PictureWindow(land, zoom: 0.8f, top: top).Sized(Width, WindowHeight)).Inside;
        window.Add(_hero.Anchored(0.5f, 0, 600, 400, 0, 270));
        window.Add(_sign.At(24, 24, 700, 88));
        _content = Body.Add(HeroChangeHeroItem.InColumns(MostColumns).Sized(Width, 0));
        _content.FitHeight = true;
        AddButtons((choose, 1));
    }

    protected List<HeroChangeHeroItem> Items { get; } = [];
    /// <summary>
    /// Stays -1 until the first Select.
    /// </summary>
    protected int Selecting { get; private set; } = -1;

    /// <param name="equipped">Id of the hero with the check mark.</param>
    protected void ShowHeroes(IEnumerable<HeroDetailConfigCsv> heroes, int equipped, bool shadowsUnowned = false)
    {
        foreach (var hero in heroes)
            Items.Add(_content.Add(new HeroChangeHeroItem(hero, Select) { Equipped = equipped, ShadowsUnowned = shadowsUnowned }));
        // Keeps a short list from leaving empty columns: 4 heroes give 4 columns, 9 give 6, and an
        // empty list still gives 1.
        _content.Columns = Math.Clamp(Items.Count, 1, MostColumns);
    }

    /// <summary>Returns the note below the hero's name.</summary>
    protected abstract string Describe(int heroId);

    protected virtual void Select(int heroId)
    {
        Selecting = heroId;
        // An id without hero data hides figure and sign, yet Selecting already holds that id.
        _hero.Visible = _sign.Visible = PlayerService.HeroService.GetHeroDetailCsv(heroId, out _);
        if (_hero.Visible)
        {
            _hero.Show(heroId);
            _sign.Show(heroId, Describe(heroId));
        }
        foreach (var item in Items) item.SelectItem(heroId);
    }
}
