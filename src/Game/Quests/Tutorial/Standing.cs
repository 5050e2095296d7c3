namespace Tutorial;

/// <summary>Place of Maren and her words, in canvas units: on the road or behind an edge of the open view, wherever they cover least.</summary>
/// <param name="Figure">Area in which she is seen.</param>
/// <param name="IsMirrored">Whether she looks to the left.</param>
/// <param name="Road">The road, if she stands there, behind its buttons.</param>
public sealed record Standing(Rect Figure, Rect Words, bool IsMirrored, BattleWindow? Road)
{
    /// <summary>Scale and height of the whole figure, and distance from her feet to the side of <see cref="Figure"/> behind her.</summary>
    public const float Zoom = 1.85f, Height = 535, Feet = 150;
    /// <summary>Height and width of the part of her that is seen over an edge.</summary>
    const float High = 423, Wide = 356;
    /// <summary>Distances from the window's top to her feet on the road, and to the heading's lower edge.</summary>
    const float Ground = 828, Heading = 988;
    /// <summary>Distances from the left and the top to words that cover the stage's sign.</summary>
    const float SignLeft = 140, SignTop = 76;
    /// <summary>Greatest height of her words over the heading, and elsewhere.</summary>
    const float HighestHeading = 132, Highest = 220;
    /// <summary>Greatest width of her words in each place.</summary>
    const float OverHeading = 1000, OverSign = 640, BesideHer = 692, BelowHer = 570;
    /// <summary>Distance of her words above the edge that she looks over.</summary>
    const float OverEdge = 140;
    /// <summary>Cost of covering each kind of widget.</summary>
    const float Subject = 1000, DearPrice = 100, AnyButton = 10, Text = 3;
    /// <summary>Cost above which she may appear at any height, and step between these heights.</summary>
    const float TooMuch = 60, Step = 40;

    /// <summary>Whether she is above her words.</summary>
    public bool IsAbove => Words.Top <= Figure.Bottom;
    /// <summary>Whether her words lie over the page's heading.</summary>
    public bool HidesHeading => Road != null && IsAbove;

    /// <param name="words">Her words, which are fitted to each place.</param>
    /// <param name="about">The widgets that she speaks of now or next, and should not cover.</param>
    public static Standing Find(Bubble words, IEnumerable<Widget> about)
    {
        var window = Boot.Application.Canvas.Rect;
        var (left, right) = (window.Center.X - Canvas.Width / 2, window.Center.X + Canvas.Width / 2);
        var sight = new Sight(window);
        foreach (var widget in about) sight.Things.AddRange([(widget.CanvasRect, Subject), (TutorialHand.PlaceAt(widget), Subject)]);

        var (best, least) = ((Standing?)null, float.PositiveInfinity);
        if (sight.Road is { } road)
        {
            var figure = new Rect(left, window.Top - Ground, Wide, Height);
            words.Fit(OverHeading, HighestHeading, margins: 28);
            var size = words.SizeDelta;
            // The heading may be covered, so texts cost nothing here.
            Try(new(figure, new(left, window.Top - Heading, size.X, size.Y), false, road), AnyButton);
            words.Fit(OverSign, Highest);
            size = words.SizeDelta;
            Try(new(figure, new(left + SignLeft, window.Top - SignTop - size.Y, size.X, size.Y), false, road));
        }
        else
        {
            words.Fit(BesideHer, Highest);
            foreach (float edge in sight.Edges)
                if (edge + High <= window.Top) TryBothSides(edge, Wide, edge + OverEdge);
        }
        if (least > TooMuch)
        {
            words.Fit(BelowHer, Highest);
            for (float edge = window.Top - High; edge > words.SizeDelta.Y; edge -= Step) TryBothSides(edge, 0, edge - words.SizeDelta.Y);
        }
        return best!;

        void TryBothSides(float edge, float aside, float bottom)
        {
            var size = words.SizeDelta;
            Try(new(new(left, edge, Wide, High), new(left + aside, bottom, size.X, size.Y), false, null));
            Try(new(new(right - Wide, edge, Wide, High), new(right - aside - size.X, bottom, size.X, size.Y), true, null));
        }

        void Try(Standing place, float from = 0)
        {
            float cost = 0;
            foreach (var (thing, each) in sight.Things)
                if (each >= from) cost += each * (Share(thing, place.Words) + (place.Road == null ? Share(thing, place.Figure) : 0));
            if (cost < least) (best, least) = (place, cost);
        }

        static float Share(Rect thing, Rect hers)
        {
            var both = thing.Intersect(hers);
            return both.Width * both.Height / (thing.Width * thing.Height);
        }
    }

    /// <summary>Everything that Maren could cover, and the edges that she could look over.</summary>
    sealed class Sight
    {
        /// <summary>Thickness of an edge's dark line, which lies in front of her.</summary>
        const float Outline = 5;
        static readonly Sprite s_cloth = Art.Sprite("ui/sheet"), s_board = Art.Sprite("ui/modal"), s_tabs = Art.Sprite("ui/tabbar");

        readonly Rect _window;
        readonly List<float> _cloths = [], _boards = [];

        public Sight(Rect window)
        {
            _window = window;
            Look(Boot.Application.Canvas, window);
        }

        public List<(Rect Place, float Cost)> Things { get; } = [];
        public BattleWindow? Road { get; private set; }
        /// <summary>Heights of the edges that she could look over, the best first.</summary>
        public IEnumerable<float> Edges => [.. _cloths, _window.Bottom, .. _boards];

        void Look(Widget widget, Rect clip)
        {
            if (!widget.IsShown || widget.Alpha <= 0) return;
            var place = widget.CanvasRect.Intersect(clip);
            if (widget.Clips) clip = place;
            if (widget.IsTouchTarget && place == _window)
            {
                // This widget fills the window, so everything behind it is out of reach.
                Things.Clear();
                _cloths.Clear();
                _boards.Clear();
                Road = null;
            }
            else if (!place.IsEmpty)
            {
                float cost = widget switch
                {
                    IPriced { IsInCoins: false } => DearPrice,
                    Button or ButtonHold => AnyButton,
                    Label { Text.Length: > 0 } => Text,
                    _ => 0,
                };
                if (cost > 0) Things.Add((place, cost));
                if (widget is BattleWindow road) Road = road;
                if (widget is Image { Sprite: { } sprite })
                    if (sprite == s_cloth) _cloths.Add(place.Top - Outline);
                    else if (sprite == s_board || sprite == s_tabs) _boards.Add(place.Top - Outline);
            }
            var children = widget.Object.Children;
            for (int i = 0; i < children.Count; i++)
                if (children[i] is { Active: true, Widget: { } child }) Look(child, clip);
        }
    }
}
