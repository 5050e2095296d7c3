/*
 * Lays out one equally wide slot per name and marks the chosen one with a highlight that glides
 * between them. A tap on another slot runs Select and then raises Tapped, while a call to Select
 * from code changes the choice without the event. At least one name is needed, since the
 * constructor chooses slot 0.
 */
namespace Kit;

/// <summary>A switch between a few choices.</summary>
public sealed class Segments : Widget
{
    const float Inset = 6, Glide = 0.25f;

    readonly Image _highlight;
    readonly List<Slot> _slots = [];

    public Segments(params ReadOnlySpan<string> names)
    {
        Add(new Image("ui/segment").Fill());
        _highlight = Add(new Image("ui/segment-on"));
        for (int i = 0; i < names.Length; i++)
        {
            // The handler needs its own copy, because all closures would share i, which ends at
            // names.Length.
            int place = i;
            var slot = Add(new Slot(names[i]));
            Lay(slot, (float)i / names.Length, (i + 1f) / names.Length);
            slot.OnClick += () =>
            {
                if (place == Selected) return;
                Select(place);
                Tapped?.Invoke(place);
            };
            _slots.Add(slot);
        }
        Highlight(0);
        Lay(_highlight, 0, 1f / names.Length);
    }

    /// <summary>Raised when the player has chosen, after <see cref="Selected"/> has changed.</summary>
    public event Action<int>? Tapped;

    public int Selected { get; private set; }

    /// <summary>The widget of one choice, for a badge or a lock.</summary>
    public Widget this[int place] => _slots[place];

    public void Select(int place)
    {
        if (place == Selected) return;
        Highlight(place);
        // Starting from the highlight's present anchor lets a new choice take over in mid-glide.
        // With 4 slots, going from 0 to 2 moves the left edge from 0 to 0.5 at width 0.25.
        float from = _highlight.AnchorMin.X, to = (float)place / _slots.Count, width = 1f / _slots.Count;
        Tween.Run(_highlight, "place", Glide, t => Lay(_highlight, from + (to - from) * t, from + (to - from) * t + width), realTime: true);
    }

    void Highlight(int place)
    {
        // The old slot must be reset before Selected is overwritten. In the constructor both are
        // slot 0, which ends up chosen.
        _slots[Selected].IsChosen = false;
        Selected = place;
        _slots[place].IsChosen = true;
    }

    static void Lay(Widget widget, float left, float right)
    {
        widget.Fill(Inset, Inset, Inset, Inset);
        (widget.AnchorMin, widget.AnchorMax) = (new(left, 0), new(right, 1));
    }

    sealed class Slot : Button
    {
        static readonly TextStyle s_chosen = new(29, Weight.Bold, Palette.OnGold), s_other = new(29, Weight.SemiBold, Palette.Quiet);
        readonly Label _name;

        public Slot(string name) => _name = Add(Pieces.Text(s_other, name, Align.Center).Fill(8, 0, 8, 2));

        public bool IsChosen { set => _name.Style = value ? s_chosen : s_other; }

        public override void Click()
        {
            BaseButtonUI.PlayClick();
            base.Click();
        }
    }
}
