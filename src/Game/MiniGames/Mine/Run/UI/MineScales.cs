/*
 * Draws a beam whose tilt tells how near the gold is to the target, with both numbers beside it.
 * Show sets texts and colours, picks the number of gold pieces and starts a tween that turns the
 * beam from its present angle. OnDrawOver then places pans, gold and weight at the beam's ends in
 * each draw, so they follow the tilt. Miss only recolours and punches the target's number, until
 * the next Show resets its colour.
 */
namespace Miner;

/// <summary>Weighs the player's gold against the target. When there is enough, the scales tip and turn green.</summary>
public sealed class MineScales : Widget
{
    /// <summary>Tilt of the beam in degrees, without gold and with enough gold.</summary>
    const float Wanting = 8, Enough = -8;
    /// <summary>Degrees by which the beam turns until there is almost enough gold.</summary>
    const float Raised = 5;
    const float Tipping = 0.25f, PanWidth = 110, Number = 260;
    /// <summary>Degrees by which the pan goes down too far when gold falls into it.</summary>
    const float Nod = 4;

    static readonly Sprite s_row = Art.Sprite("ui/row"), s_reached = Art.Sprite("mine_run/row_reached"), s_pan = Art.Sprite("mine_run/scales_pan"),
        s_weight = Art.Sprite("mine_run/scales_weight"), s_gold = Art.Sprite("miner_object/miner_object_2_s");
    static readonly Vector2 s_left = new(-160, -16), s_right = new(160, -16);

    readonly Image _row;
    readonly FigureImage _scales;
    readonly Label _scoreTxt, _targetScoreTxt;
    float _degrees = Wanting;
    int _pieces;

    public MineScales()
    {
        this.Sized(1032, 194);
        _row = Add(new Image(s_row).Fill());
        _scales = Add(new FigureImage("scales") { Zoom = 0.82f }.StandOnEdge(0.5f, up: 6));
        _scoreTxt = Add(Pieces.Text(Styles.OnBattle with { Size = 78, Outline = 7 }, align: Align.Center).Anchored(0, 0.5f, Number, 110, 160, 0));
        var quieter = Styles.OnBattle with { Size = 62, Outline = 6, Color = Palette.Quiet };
        _targetScoreTxt = Add(Pieces.Text(quieter, align: Align.Center).Anchored(1, 0.5f, Number, 90, -160, 0));
        _scales.Puppet.Turn("beam", _degrees);
        // Half of the width 1032 is 516, and 160 is the reach of the left arm, so this spot lies
        // over the gold's side. It stays fixed while the beam turns.
        Pan = Add(new Widget().At(516 - 160, 90, 60, 60));
    }

    /// <summary>The pan into which gold falls.</summary>
    public Widget Pan { get; }

    public void Show(int score, int target, bool isNew)
    {
        bool isReached = score >= target;
        (_scoreTxt.Text, _targetScoreTxt.Text) = ($"{score}", $"{target}");
        (_row.Sprite, _scoreTxt.Color) = isReached ? (s_reached, Palette.Gain) : (s_row, Palette.Text);
        _targetScoreTxt.Color = Palette.Quiet;
        // With a target of 100, a score of 50 rests at 8 - 2.5 = 5.5 degrees and 99 at about 3,
        // while 100 jumps to -8. The check for a positive target avoids a division by zero.
        float share = target > 0 ? Math.Min(1, (float)score / target) : 0, from = _degrees, to = isReached ? Enough : Wanting - Raised * share;
        // One piece for any gold below half of the target, two from half on, three when it is
        // reached.
        _pieces = score <= 0 ? 0 : 1 + (int)(2 * share);
        Tween.Run(this, "tip", Tipping, t =>
        {
            // The sine is zero at t = 0 and t = 1, so the nod bends only the way there and leaves
            // the final angle as it is.
            _degrees = from + (to - from) * t - (isNew ? Nod * MathF.Sin(MathF.PI * t) : 0);
            _scales.Puppet.Turn("beam", _degrees);
        }, Ease.BackOut);
        if (isNew) _scoreTxt.Punch(0.25f);
    }

    /// <summary>Highlights the target that was missed.</summary>
    public void Miss()
    {
        _targetScoreTxt.Color = Palette.Loss;
        _targetScoreTxt.Punch(0.4f, 0.4f);
    }

    Vector2 Place(Vector2 reach)
    {
        var feet = _scales.Object.Position;
        return feet + _scales.Puppet.Joint("beam", reach) * _scales.Zoom;
    }

    protected override void OnDrawOver(Painter painter, float alpha)
    {
        var world = Object.World;
        var (gold, weight) = (Place(s_left), Place(s_right));
        // Centres the pieces 30 apart and raises every second one by 12: three lie at x -30, 0 and
        // 30.
        for (int i = 0; i < _pieces; i++) Draw(s_gold, gold + new Vector2((i - (_pieces - 1) / 2f) * 30, -46 + i % 2 * 12), 46);
        Draw(s_weight, weight + new Vector2(0, -40), 58);
        // The pans come last so that they cover the lower parts of the gold and the weight.
        Draw(s_pan, gold + new Vector2(0, -38), PanWidth);
        Draw(s_pan, weight + new Vector2(0, -38), PanWidth);

        void Draw(Sprite sprite, Vector2 middle, float width)
        {
            // The height follows from the sprite's proportions, so only a width is passed.
            var size = new Vector2(width, width * sprite.Size.Y / sprite.Size.X);
            painter.Draw(sprite, world, new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y), Color.White.Fade(alpha));
        }
    }
}
