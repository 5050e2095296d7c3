namespace Kit;

/// <summary>Simple widgets and animations for views. Place the widgets with At, Across, Fill and Anchored.</summary>
public static class Pieces
{
    public static Image Panel() => new("ui/panel") { IsTouchTarget = true };
    /// <param name="isInLight">Whether the row is highlighted, like a finished task.</param>
    public static Image Row(bool isInLight = false) => new(isInLight ? "ui/row-gold" : "ui/row");

    /// <summary>The wine-red cloth of a view. Let it reach beyond the window at the sides and below, to hide its brass rim there.</summary>
    public static Image Sheet() => new("ui/sheet") { IsTouchTarget = true };

    public static Image Title(out Label text, string title = "")
    {
        var ribbon = new Image("ui/title");
        text = ribbon.Add(Text(Styles.Title, title, Align.Center).Fill(72, 0, 72, 12));
        return ribbon;
    }

    /// <summary>An icon in a dark frame.</summary>
    public static Widget IconWell(Sprite icon) => IconWell(icon, out _);

    public static Widget IconWell(Sprite icon, out Image picture)
    {
        var well = new Image("ui/well");
        picture = well.Add(Inside(new Image(icon) { KeepShape = true }, 0.9f));
        return well;
    }

    /// <summary>A small gold tag with a level or count.</summary>
    public static Image Tag(out Label text, string content = "")
    {
        var tag = new Image("ui/tag");
        text = tag.Add(Text(new TextStyle(24, Weight.Bold, Palette.OnGold), content, Align.Center).Fill(8, 0, 8, 2));
        return tag;
    }

    public static BaseButtonUI CloseButton(Action close)
    {
        var button = new BaseButtonUI("ui/btn-round") { Stake = Stake.Window }.Sized(92, 92).Named("close");
        button.Add(new Image("icons/close").Fill(16, 14, 16, 18));
        button.OnClick += close;
        return button;
    }

    public static BaseButtonUI HelpButton(Action explain)
    {
        var button = new BaseButtonUI("ui/feature").Sized(76, 76).Named("help");
        button.Add(Inside(new Image("icons/info") { KeepShape = true }, 0.8f));
        button.OnClick += explain;
        return button;
    }

    /// <summary>A button that takes one step when tapped, and goes on stepping while held.</summary>
    public static ButtonHold StepButton(string icon, Action step, bool isMirrored = false)
    {
        var button = new ButtonHold();
        button.Add(new Image("ui/btn-secondary").Fill());
        button.Add(new Image(icon) { KeepShape = true, FlipX = isMirrored }.Fill(12, 10, 12, 16));
        button.OnClick += BaseButtonUI.PlayClick;
        button.OnClick += step;
        return button;
    }

    /// <summary>Buttons side by side, each with its share of the width.</summary>
    public static Stack Buttons(float width, float height, params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons)
    {
        const float Gap = 24;
        float shares = 0;
        foreach (var (button, share) in buttons) (shares, height) = (shares + share, Math.Max(height, button.SizeDelta.Y));
        var row = new Stack { Horizontal = true, Gap = Gap }.Sized(width, height);
        foreach (var (button, share) in buttons) row.Add(button.Sized((width - Gap * (buttons.Length - 1)) * share / shares, height));
        return row;
    }

    /// <summary>A glow with its centre at x and y.</summary>
    public static Image Glow(float x, float y, float size, Color light) =>
        new Image("fx/glow") { Tint = light }.At(x - size / 2, y - size / 2, size, size);

    public static Image Divider() => new() { Tint = Palette.Edge };

    public static InputField Input(string hint, int maxLength = 64)
    {
        var field = new InputField(Styles.Body, hint, Palette.Quiet.Fade(0.6f)) { MaxLength = maxLength };
        var well = field.Add(new Image("ui/segment").Fill());
        well.Object.SiblingIndex = 0;
        return field;
    }

    public static Label Text(TextStyle style, string text = "", Align align = Align.Left) => new(style, text) { Align = align };

    public static Label Paragraph(TextStyle style, string text = "", Align align = Align.Left) =>
        new(style, text) { Align = align, Wraps = true, Across = Across.Top, FitHeight = true, LineSpacing = 1.05f, Pivot = new(0.5f, 1) };

    /// <summary>Centres a widget in its parent, with this share of the parent's width and height.</summary>
    public static T Inside<T>(T widget, float share) where T : Widget
    {
        widget.AnchorMin = new Vector2((1 - share) / 2);
        widget.AnchorMax = new Vector2((1 + share) / 2);
        widget.SizeDelta = widget.AnchoredPosition = Vector2.Zero;
        return widget;
    }

    /// <summary>Shows or hides an image that is created only when it is first shown.</summary>
    public static void Toggle(this Widget parent, ref Image? mark, bool isShown, Func<Image> make)
    {
        if (isShown) mark ??= parent.Add(make());
        mark?.Visible = isShown;
    }

    /// <summary>Lets the cells appear row by row.</summary>
    public static void PopIn(this Grid cells)
    {
        const float Step = 0.03f;
        var children = cells.Object.Children;
        for (int i = 0; i < children.Count; i++) children[i].Widget!.PopIn(i / cells.Columns * Step);
    }

    /// <summary>Lets a widget grow from nothing to its full size.</summary>
    public static Tween PopIn(this Widget widget, float delay, float seconds = 0.15f)
    {
        // Otherwise a new picture would first be drawn for the tiny size, and look blurred.
        foreach (var image in widget.Object.GetAllInChildren<Image>()) image.Sprite?.Prepare();
        widget.Object.Scale = default;
        return Tween.Run(widget, "scale", seconds, t => widget.Object.Scale = new Vector2(t), Ease.BackOut, realTime: true, delay);
    }

    /// <summary>Lets a widget fall into its place and bounce.</summary>
    public static Tween DropIn(this Widget widget, float height, float seconds, float delay = 0, Vector2 rest = default) =>
        Tween.Run(widget, "drop", seconds, t => widget.AnchoredPosition = rest + new Vector2(0, height * (1 - t)), Ease.BounceOut, realTime: true, delay);

    /// <summary>Lets a copy of the item's icon fly to the widget that keeps the item, which then pulses.</summary>
    public static void FlyTo(this ItemCell taken, Widget keeper) => Fly(taken.Icon, taken.CanvasRect, keeper);

    /// <param name="within">View that fills the window, in which the icon flies; null to fly over everything.</param>
    public static void FlyTo(this Image taken, Widget keeper, float delay = 0, Widget? within = null) =>
        Fly(taken.Sprite, taken.CanvasRect, keeper, delay, within: within);

    /// <summary>Lets coins or gems fly from a widget to the purse. No view opens by itself until they have arrived.</summary>
    public static void FlyCoinsTo(this Widget place, Sprite money, Widget purse)
    {
        const int Handful = 6;
        const float Size = 56, Step = 0.06f, Spread = 90, Counted = 1.1f;
        UIService.Busy.Add(typeof(Pieces));
        Boot.Application.Canvas.After("pay", Counted, () => UIService.Busy.Remove(typeof(Pieces)));
        var middle = place.CanvasRect.Center;
        for (int i = 0; i < Handful; i++)
            Fly(money, new Rect(middle.X - Size / 2, middle.Y - Size / 2, Size, Size), purse, i * Step,
                new Vector2(Chance.VisualRange(-Spread, Spread), Chance.VisualRange(0, Spread)))
                .Then(() => AudioUtil.PlaySfx(ConstantAudio.SFX_COIN, isRandomPitch: true));
    }

    /// <param name="aside">Offset from the straight line, halfway along the curved flight.</param>
    static Tween Fly(Sprite? picture, Rect from, Widget keeper, float delay = 0, Vector2 aside = default, Widget? within = null)
    {
        const float Seconds = 0.45f, Small = 0.4f;
        var to = keeper.CanvasRect.Center;
        var copy = new Image(picture) { KeepShape = true, TakesTouches = false }
            .Anchored(0, 0, from.Width, from.Height, from.Center.X, from.Center.Y);
        (within ?? Boot.Application.Canvas).Add(copy);
        return Tween.Run(copy, "fly", Seconds, t =>
        {
            copy.AnchoredPosition = Vector2.Lerp(from.Center, to, t) + aside * (4 * t * (1 - t));
            copy.Object.Scale = new Vector2(1 + (Small - 1) * t);
        }, Ease.QuadIn, realTime: true, delay).Then(() =>
        {
            copy.Object.Destroy();
            if (keeper.IsAlive()) keeper.Punch(0.15f);
        });
    }

    /// <summary>Shows a hidden child again, or adds a new one if none is hidden.</summary>
    public static T Spare<T>(this Widget parent, Func<T> make) where T : Widget
    {
        foreach (var child in parent.Object.Children)
        {
            if (child is not { Active: false, Widget: T spare }) continue;
            spare.Visible = true;
            return spare;
        }
        return parent.Add(make());
    }
}
