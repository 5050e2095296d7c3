namespace Miner;

/// <summary>
/// Animations and sounds for one kind of event in the mine. They never change the level. Each moment is listed in <see cref="All"/>.
/// </summary>
public abstract class MineMoment : Widget
{
    /// <summary>Creates all moments of a screen, from the lowest to the topmost.</summary>
    public static MineMoment[] All(MinerGameplayUIManager screen) =>
    [
        new HeavyAndLight { Screen = screen }, new ThrowAndCatch { Screen = screen }, new BombSaysExcuseMe { Screen = screen },
        new LargeOnePlays { Screen = screen }, new IceHoldsSomething { Screen = screen }, new SlimeIsSorry { Screen = screen },
        new PuddleSticks { Screen = screen }, new LevelReached { Screen = screen },
        new AreaWon { Screen = screen }, new WatchRunsOut { Screen = screen },
        new FirstSteps { Screen = screen },
    ];

    /// <summary>Lower edge of the planks on which the hero stands, in cells.</summary>
    protected const float Planks = -1.3f;

    protected MineMoment()
    {
        this.Fill();
        TakesTouches = false;
    }

    public required MinerGameplayUIManager Screen { protected get; init; }

    protected override void OnCreated()
    {
        this.Sub<MineRunMessage, MineEvent>(MineRunMessage.happened, Follow);
        this.Sub(MessageId.on_mine_spawn, Stop);
    }

    protected abstract void Follow(MineEvent what);

    /// <summary>Ends the previous level's animations and speech bubbles.</summary>
    protected virtual void Stop()
    {
        Tween.Kill(this);
        foreach (var child in Object.Children)
            if (child.Widget is Bubble bubble) bubble.Visible = false;
    }

    /// <summary>Shows an effect of effects.json at a place in the ground.</summary>
    protected void ShowEffect(string recipe, Vector2 cells) => ShowEffect(recipe).AnchoredPosition = PlaceOf(cells);

    /// <summary>Shows an effect over the middle of a widget.</summary>
    protected void ShowEffect(string recipe, Widget there) => ShowEffect(recipe).CanvasPosition = there.CanvasRect.Center;

    /// <summary>Shows a speech bubble at a thing in the ground.</summary>
    /// <param name="mouth">Offset of the bubble from the thing's middle, in cells. Mirrored if there is no room on that side.</param>
    protected void Say(string words, Vector2 cells, Vector2 mouth, float seconds)
    {
        var bubble = this.Spare(MakeBubble);
        Write(bubble, words, cells, mouth);
        bubble.PopIn(0);
        bubble.After("said", seconds, () => bubble.Visible = false, realTime: false);
    }

    protected static Bubble MakeBubble() => new(size: 30, right: 36);

    protected void Write(Bubble bubble, string words, Vector2 cells, Vector2 mouth, float top = Planks)
    {
        const float Widest = 430;
        bubble.Text = words;
        bubble.Fit(Widest);
        Lay(bubble, cells, mouth, top);
    }

    /// <summary>Places the bubble beside the speaker, and within the picture.</summary>
    /// <param name="top">Upper limit of the bubble, in cells.</param>
    protected void Lay(Bubble bubble, Vector2 cells, Vector2 mouth, float top = Planks)
    {
        var size = bubble.SizeDelta;
        float width = PlayerService.MinerService.Run.Ground.Width, room = size.X / MineFieldView.Cell, end = cells.X + mouth.X;
        bool isFromRight = mouth.X < 0 ? end > room : end + room > width;
        var place = PlaceOf(cells + mouth with { X = isFromRight ? -MathF.Abs(mouth.X) : MathF.Abs(mouth.X) });
        (bubble.IsFromRight, bubble.Pivot) = (isFromRight, new Vector2(isFromRight ? 1 : 0, 0));
        bubble.Tied(0, 0, place.X, Math.Min(place.Y, PlaceOf(new Vector2(0, top)).Y - size.Y));
    }

    /// <summary>Converts a place in the ground into an offset from this widget's lower left corner.</summary>
    protected Vector2 PlaceOf(Vector2 cells) => Screen.Ground.PlaceOf(cells) - new Vector2(Rect.Left, Rect.Bottom);

    MineEffect ShowEffect(string recipe)
    {
        var effect = this.Spare(() => new MineEffect()).Anchored(0, 0, 0, 0);
        effect.Start(recipe);
        return effect;
    }

    /// <summary>An effect that can be used again when it is over.</summary>
    sealed class MineEffect : Widget
    {
        readonly EffectImage _image;

        public MineEffect() => _image = Add(new EffectImage { IsInGameTime = true }.Anchored(0.5f, 0.5f, 0, 0));

        public void Start(string recipe) => _image.Effect.Start(recipe);

        protected override void OnUpdate(float seconds) => Visible = !_image.Effect.IsOver;
    }
}
