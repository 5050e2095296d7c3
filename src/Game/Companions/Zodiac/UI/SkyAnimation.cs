/*
 * Reveals the rewards of a look at the sky on a clock, _time, that OnUpdate advances. The
 * constructor fixes the timetable: where the wheel stops, when each find falls and when all is
 * over. OnUpdate derives the wheel's angle, the shadow and the landings from the clock, and OnDraw
 * the falling pictures, so a change of _time alone jumps ahead. Play waits for _over, which
 * OnUpdate completes at _end, then clears the shadow and destroys the object.
 */
namespace Zodiac;

/// <summary>
/// The animation of a look at the sky. The wheel spins until the sign of the best star is on top, the shadow of the sign's creature appears on the
/// moon, and the finds fall out of the wheel. The caller sets <see cref="SkyWheel.IsHeld"/> meanwhile.
/// </summary>
sealed class SkyAnimation : Button
{
    const float Spinning = 1.2f, Shining = 0.2f, Falling = 0.55f, Step = 0.3f, Longest = 1.5f, Ending = 0.3f, Ground = -690;
    static readonly Sprite s_glow = Art.Sprite("fx/glow"), s_spark = Art.Sprite("fx/spark");

    readonly SkyWheel _wheel;
    /// <summary>
    /// In order of their falls, which the landing loop in OnUpdate relies on. _landings holds the
    /// image for the find at the same index.
    /// </summary>
    readonly Find[] _finds;
    readonly EffectImage[] _landings;
    readonly TaskCompletionSource _over = new();
    readonly ZodiacType? _sign;
    readonly float _from, _to, _end;
    float _time;
    int _landed;

    /// <param name="From">Id of the star from which the find falls; null if it falls from the moon.</param>
    readonly record struct Find(Sprite Picture, Color Color, int? From, Vector2 Ground, float Falls, bool IsGreat);

    public SkyAnimation(SkyWheel wheel, List<ResourceItem> rewards)
    {
        const float Width = 760;
        _wheel = wheel;
        this.Fill();
        // Up to five finds fall 0.3 s apart. More of them share 1.5 s, so ten fall 0.15 s apart.
        float step = Math.Min(Step, Longest / rewards.Count);
        _finds = [.. rewards.Select((reward, i) => MakeFind(reward,
            new Vector2(((i + 0.5f) / rewards.Count - 0.5f) * Width, Ground), Spinning + Shining + i * step))];
        _landings = Array.ConvertAll(_finds, find => Add(new EffectImage().Anchored(0.5f, 0.5f, 0, 0)));
        // Needs at least one reward, because the last find sets the end. With ten, the last falls
        // at 1.4 + 9 * 0.15 = 2.75 s, and the end is at 3.6 s.
        _end = _finds[^1].Falls + Falling + Ending;

        var best = rewards.Where(IsStar).MaxBy(RarityService.GetRank);
        _sign = best == null ? null : PlayerService.ZodiacService.Config.zodiacStarConfigMap[best.ResourceId].zodiacType;
        _from = wheel.Turn;
        // A sign is on top when Turn plus its share of the circle is whole. For leo, number 4 of
        // 12, that is 1 - 4/12 = 0.667.
        float top = _sign is { } sign ? 1 - (float)sign / Enum.GetValues<ZodiacType>().Length : Chance.VisualRange(0, 1);
        // From a Turn of 0.25, leo gives 2.667. The two added turns keep the spin forward and
        // longer than one turn for every sign.
        _to = MathF.Floor(_from) + 2 + top;
        OnClick += Skip;
    }

    /// <summary>
    /// The next update passes _end, puts the wheel at its final angle and completes _over.
    /// </summary>
    public void Skip() => _time = _end;

    static bool IsStar(ResourceItem reward) => reward.ResourceType == ResourceType.zodiac_star;

    static Find MakeFind(ResourceItem reward, Vector2 ground, float falls)
    {
        var rarity = RarityService.GetRarity(reward.ResourceType, reward.ResourceId);
        return new Find(LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)!, RarityService.GetColor(rarity),
            IsStar(reward) ? reward.ResourceId : null, ground, falls, rarity > RarityEnum.rare);
    }

    public async Task Play()
    {
        AudioUtil.PlaySfx("sky_turns");
        await _over.Task;
        _wheel.Shadow = default;
        Object.Destroy();
    }

    /// <summary>
    /// Ends the wait in Play if the object is destroyed early. After a normal end the task is
    /// already complete, and the Try form then does nothing.
    /// </summary>
    protected override void OnDestroyed() => _over.TrySetCanceled();

    protected override void OnUpdate(float seconds)
    {
        _time += Loop.RealStep;
        _wheel.Turn = _from + (_to - _from) * Ease.CubicOut.At(ProgressBetween(0, Spinning));
        if (_sign is { } sign) _wheel.Shadow = (sign, ProgressBetween(Spinning / 2, Spinning));
        // A loop, since one long frame can cover several landings.
        for (; _landed < _finds.Length && _finds[_landed].Falls + Falling <= _time; _landed++) Land(_finds[_landed], _landings[_landed]);
        if (_time < _end) return;
        // Drops the whole turns, 2.667 to 0.667, to return to the range that SkyWheel keeps. The
        // direction is the same.
        _wheel.Turn = _to % 1;
        _over.TrySetResult();
    }

    void Land(in Find find, EffectImage landing)
    {
        // After a skip, the remaining finds all land in one update. They are counted, but without
        // a burst of effects and sounds.
        if (_time >= _end) return;
        landing.CanvasPosition = Vector2.Transform(find.Ground, _wheel.Object.World);
        landing.Effect.Start(find.IsGreat ? "great-find" : "light-leaves", tint: find.Color);
        AudioUtil.PlaySfx(find.IsGreat ? "summon_great" : "star_falls", isRandomPitch: true);
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        foreach (ref readonly var find in _finds.AsSpan()) DrawFind(painter, find, alpha);
    }

    /// <summary>Draws a find, which flares up, leaps out of the wheel and falls, with a tail of light.</summary>
    void DrawFind(Painter painter, in Find find, float alpha)
    {
        const int Tail = 7;
        const float Small = 60, Large = 150, Flare = 260, Behind = 0.035f, Spin = 5;
        float shines = ProgressBetween(find.Falls - Shining, find.Falls), falls = ProgressBetween(find.Falls, find.Falls + Falling);
        if (shines <= 0 || falls >= 1) return;
        var (sky, from) = (_wheel.Object.World, find.From is { } star ? _wheel.PlaceOf(star) : default);
        float flare = Flare * shines * (1 - falls);
        painter.Draw(s_glow, sky, Rect.Around(from, flare, flare), find.Color.Fade(alpha));
        if (falls <= 0) return;
        for (int i = Tail; i > 0; i--)
        {
            // Sparks lag by 0.035 of the fall each and shrink towards the end of the tail. Those
            // that have not left the star yet are passed over.
            float then = falls - i * Behind, size = Small * (1 - i / (Tail + 1f)) * (0.6f + falls);
            if (then <= 0) continue;
            painter.Draw(s_spark, sky, Rect.Around(WayOf(from, find.Ground, then), size, size), find.Color.Fade(0.8f * alpha));
        }
        var place = WayOf(from, find.Ground, falls);
        float side = Small + (Large - Small) * falls;
        painter.Draw(s_glow, sky, Rect.Around(place, 2 * side, 2 * side), find.Color.Fade(0.7f * alpha));
        // Rotates the picture about its own middle before moving it. The angle reaches 0 at the
        // landing, so the picture ends upright.
        painter.Draw(find.Picture, Matrix3x2.CreateRotation(Spin * (1 - falls)) * Matrix3x2.CreateTranslation(place) * sky,
            Rect.Around(default, side, side), Color.White.Fade(alpha));
    }

    static Vector2 WayOf(Vector2 from, Vector2 to, float part)
    {
        const float Leap = 420;
        // The Leap term is 0 at both ends, so the path starts and ends exactly at its points. From
        // height 0 to -690, a quarter of the way gives -43 + 79 = 36, still above the start.
        return new Vector2(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part * part + Leap * part * (1 - part));
    }

    float ProgressBetween(float from, float to) => Math.Clamp((_time - from) / (to - from), 0, 1);
}
