namespace Kit;

/// <summary>A row of a ranking. The player's own row is highlighted.</summary>
public sealed class RankRow : Widget
{
    const int Medals = 3;
    const float Free = 456;   // width that the name leaves free at the right end
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_own = Art.Sprite("ui/row-gold");

    readonly Image _row, _medal;
    readonly Label _place, _name;
    Image? _face;

    public RankRow()
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, 96);
        _row = Add(Pieces.Row().Fill());
        _medal = Add(new Image().At(14, 8, 80, 80));
        _place = Add(Pieces.Text(Styles.OnBattle, align: Align.Center).At(14, 8, 80, 76));
        // Players choose their names, so markup in them is shown as plain text.
        _name = Add(new Label(Styles.Name) { Markup = false }.Fill(114, 0, Free, 4));
        Extras = Add(new Stack { Horizontal = true, Gap = 16, Along = 1 }.Fill(480, 0, 20, 4));
    }

    /// <summary>Row for further widgets at the right end.</summary>
    public Stack Extras { get; }

    /// <summary>Portrait before the name.</summary>
    public Sprite Face
    {
        set
        {
            const float Size = 92;
            (_face ??= Add(new Image { KeepShape = true }.At(106, 0, Size, Size))).Sprite = value;
            _name.Fill(114 + Size, 0, Free, 4);
        }
    }

    /// <summary>A second line, below the name.</summary>
    public Stack Below { get => field ??= AddBelow(); private set; }

    /// <param name="place">Rank, from 1 on; 0 for a player without one.</param>
    public RankRow Show(int place, string name, bool isPlayer = false)
    {
        _row.Sprite = isPlayer ? s_own : s_row;
        _medal.Visible = place > 0;
        if (place > 0) _medal.Sprite = Art.Sprite($"angry_giant_rank/{Math.Min(place, Medals + 1)}");
        _place.Text = place == 0 ? "--" : place > Medals ? $"{place}" : "";
        _name.Text = name;
        return this;
    }

    Stack AddBelow()
    {
        _name.Fill(114, 6, Free, 46);
        return Add(new Stack { Horizontal = true, Gap = 12 }.Fill(114, 48, Free, 10));
    }
}
