/*
 * Draws one ring in its box, beside its name, level, stars and effects. ShowData redraws it all,
 * or shows a hint if there is no ring, and stops a running animation. Celebrate and Melt move the
 * picture that ShowData left behind, so they have to be called after it. They place the ring
 * through Stand, as ShowData does.
 */
namespace Ring;

/// <summary>A ring in its box, and a list of its effects beside it.</summary>
public sealed class RingDetail : Widget
{
    public const float Height = 590;
    /// <summary>
    /// Deep is how far a melted ring sinks, and Melted is the share of its size that it loses on
    /// the way.
    /// </summary>
    const float WindowWidth = 412, Gap = 18, Margin = 24, Box = 372, RingSize = 190, RingTop = 46, Deep = 110, Melted = 0.5f;
    const float BoxTop = 120, OptionsTop = 303, OptionsRoom = 270;
    /// <summary>
    /// Up to this many stars are drawn one by one; beyond it, a single star and a number stand for
    /// them.
    /// </summary>
    const int Stars = 10;
    static readonly Sprite s_star = Art.Sprite("icons/star");

    readonly Image _ring;
    readonly EffectImage _sparks;
    readonly Widget _about;
    readonly Label _ringName, _ringRarity, _level, _manyStars, _noRingSelected;
    readonly Image[] _stars;
    readonly Stack _equippedStats, _ringOptionParent;

    public RingDetail()
    {
        this.Sized(ModalFrame.Width, Height);
        var window = Add(new PictureWindow("bg11", zoom: 0.8f, top: 240).At(0, 0, WindowWidth, Height)).Inside;
        window.Add(new Image("fx/shadow").At(10, BoxTop + 334, 384, 60));
        var box = window.Add(new Widget().At((WindowWidth - 8 - Box) / 2, BoxTop, Box, Box));
        box.Add(new Image(Art.Sprite("rings/box-back").Fine).Fill());
        // Added between the back and the front of the box, so that the front covers the ring as it
        // sinks.
        _ring = box.Add(new Image { KeepShape = true });
        box.Add(new Image(Art.Sprite("rings/box-front").Fine).Fill());
        _sparks = box.Add(new EffectImage().At(Box / 2, RingTop + RingSize / 2, 0, 0));

        var panel = Add(Pieces.Row().At(WindowWidth + Gap, 0, ModalFrame.Width - WindowWidth - Gap, Height));
        _noRingSelected = panel.Add(
            new Label(Styles.Body with { Color = Palette.Quiet }) { Wraps = true, Align = Align.Center }.Fill(Margin, 0, Margin));
        _about = panel.Add(new Widget().Fill(Margin, 0, Margin));
        _ringName = _about.Add(Pieces.Text(Styles.Heading).Across(20, 56));
        var line = _about.Add(new Stack { Horizontal = true, Gap = 20 }.Across(80, 42));
        _ringRarity = line.Add(new Label(Styles.Small with { Size = 28 }) { FitWidth = true }.Sized(0, 42));
        line.Add(Pieces.Tag(out _level).Sized(92, 38));
        var stars = _about.Add(new Stack { Horizontal = true, Gap = 3 }.Across(132, 42));
        _stars = [.. Enumerable.Range(0, Stars).Select(_ => stars.Add(new Image().Sized(42, 42)))];
        _manyStars = stars.Add(new Label(Styles.Value with { Color = Palette.Accent }) { FitWidth = true }.Sized(0, 42));
        _equippedStats = _about.Add(new Stack { FitHeight = true }.Across(188, 0));
        _about.Add(Pieces.Divider().Across(288, 3));
        _ringOptionParent = _about.Add(new Stack { FitHeight = true }.Across(OptionsTop, 0));
    }

    /// <param name="hint">Text that is shown if there is no ring.</param>
    public void ShowData(PlayerRing? ring, string hint)
    {
        _about.Visible = ring != null;
        _noRingSelected.Text = ring == null ? hint : "";
        // A jump or a sinking that still ran would go on moving the ring that is shown next.
        Tween.Kill(_ring);
        // Undoes the place and size at which an animation was stopped, such as half size after
        // melting.
        Stand(0);
        _ring.Visible = ring != null;
        // The sprite is left as it was, and Melt relies on that to show the ring that is already
        // gone.
        if (ring == null) return;

        var table = PlayerService.RingService.RingConfigData;
        _ring.Sprite = LoadSpriteService.LoadRingIcon(ring.RingSkillId).Fine;
        _ringName.Text = GetLocalizedString(RingConfigData.NameKey(ring.RingSkillId));
        _ringName.Style = Styles.Rarity(RarityService.GetColor(ring.Rarity), 42);
        (_ringRarity.Text, _level.Text) = (GetLocalizedString($"{ring.Rarity}"), GetLocalizedString("lv_x", ring.Level));
        for (int i = 0; i < Stars; i++)
        {
            // With 7 stars, all ten places are visible, 7 lit and 3 dark. With 12, only the first
            // is visible, followed by the number 12.
            _stars[i].Visible = i == 0 || ring.Star <= Stars;
            (_stars[i].Sprite, _stars[i].Tint) = i < ring.Star ? (s_star, Color.White) : (s_star.White, Palette.Well);
        }
        _manyStars.Text = ring.Star > Stars ? $"{ring.Star}" : "";

        _equippedStats.Object.DestroyChildren();
        foreach (var stat in table.GetEquippedStats(ring.GetTotalLevel()))
            _equippedStats.Add(new RingOptionElement(stat, RingOptionKind.worn));
        _ringOptionParent.Object.DestroyChildren();
        var forged = EffectHelper.CombineEffects(ring.Forged);
        // The gift's line is always counted, which also keeps the divisor above zero. With 4
        // forged effects, 270 / 5 = 54 leaves the usual 46; with 5, each line shrinks to 270 / 6 =
        // 45.
        float height = Math.Min(RingOptionElement.Height, OptionsRoom / (1 + forged.Count));
        if (ring.Gift is { } gift) _ringOptionParent.Add(new RingOptionElement(gift.ToEffectData(), RingOptionKind.gift, height));
        foreach (var effect in forged)
            _ringOptionParent.Add(new RingOptionElement(effect.ToEffectData(), RingOptionKind.forged, height));
    }

    /// <summary>Animates a ring that has got another star.</summary>
    public void Celebrate(int star)
    {
        // Hides the widget's own Height inside this method.
        const float Height = 20;
        // The curve is 0 at both ends and 1 at t = 0.5, so the ring rises 20 units and lands where
        // it stood.
        Tween.Run(_ring, "jump", 0.3f, t => Stand(Height * 4 * t * (1 - t)), Ease.Linear, realTime: true);
        // The new count must be at least 1: star 7 is at index 6. Above ten, only the star at
        // index 0 is visible.
        _stars[star <= Stars ? star - 1 : 0].Punch(0.4f, 0.4f);
        _sparks.Effect.Start("enhance");
    }

    /// <summary>Lets a melted ring sink into the cushion.</summary>
    public void Melt()
    {
        // ShowData has hidden the picture, because the ring is no longer owned.
        _ring.Visible = true;
        _sparks.Effect.Start("enhance");
        Tween.Run(_ring, "jump", 0.4f, t => Stand(-Deep * t, 1 - Melted * t), Ease.QuadIn, realTime: true)
            .Then(() => _ring.Visible = false);
    }

    /// <param name="above">Height above the ring's usual place in the cushion.</param>
    void Stand(float above, float size = 1)
    {
        // The top shrinks as the height grows: 20 above gives 46 - 20 = 26, and a fully sunk ring
        // is at 46 + 110 = 156.
        _ring.At((Box - RingSize) / 2, RingTop - above, RingSize, RingSize);
        _ring.Object.Scale = new Vector2(size);
    }
}
