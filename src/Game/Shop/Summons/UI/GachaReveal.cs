namespace Gacha;

/// <summary>
/// Animation of a summon: lights fly from the lantern to their places and turn into the items, one after the other. New rare items (epic or rarer)
/// are first shown in the sky. All movements are computed from the time since the start, which a tap makes run faster.
/// </summary>
sealed class GachaReveal : Button
{
    const int MostLarge = 20;
    const float Arriving = 0.3f, Holding = 0.2f, HoldingMuch = 0.6f;
    const float Step = 1 / 60f, Flight = 0.25f, Opening = 0.15f, Fading = 1, Finish = 0.3f;
    /// <summary>Factor by which a tap speeds up the animation.</summary>
    const float Hurry = 4;
    const float ListTop = 790, LanternWidth = 285, LanternHeight = 410;
    static readonly Vector2 s_hall = At(662), s_below = At(1694);
    static readonly Color s_plain = Color.Parse("#FFE3B8"), s_warm = Color.Parse("#FFB868");
    static readonly Sprite s_glow = Art.Sprite("fx/glow"), s_spark = Art.Sprite("fx/spark");

    readonly ModuleShowItemRewards _cells;
    readonly EffectImage _fromLantern, _fromSky;
    readonly Light[] _lights;
    readonly Sprite _lantern;
    readonly Color _best;
    readonly float _arrives, _leaves, _end;
    readonly TaskCompletionSource _over = new();
    /// <summary>Seconds since the start. Below 0, all pictures are prepared at their final size.</summary>
    float _time = -1;
    /// <summary>Speed of the animation; a tap raises it to <see cref="Hurry"/>.</summary>
    float _speed = 1;
    int _opened;

    /// <summary>A summoned item on its way from the lantern.</summary>
    /// <param name="OpensAt">Time at which the light turns into the item.</param>
    readonly record struct Light(Vector2 Place, Color Color, bool IsRare, float LeavesAt, float OpensAt, GreatFind? Great);

    /// <param name="isFromHall">Whether the lantern first comes down from its place in the market.</param>
    public GachaReveal(GachaDataReward summon, bool isFromHall)
    {
        this.Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height);
        OnClick += () => _speed = Hurry;
        _lantern = SummonLantern.PictureOf(summon.Kind);
        var drawn = summon.Rewards;
        _cells = Add(new ModuleShowItemRewards(isSmall: drawn.Count > MostLarge)
        {
            Pivot = new(0.5f, 1), TakesTouches = false, MakeCell = () => new GachaRewardUI(),
        }.Across(ListTop, 0));
        _cells.InitData(drawn.ConvertAll(data => data.ResourceItem), isShowPreview: false);
        _fromLantern = Add(new EffectImage().Anchored(0.5f, 0.5f, 0, 0, s_below.X, s_below.Y));
        _fromSky = Add(new EffectImage().Anchored(0.5f, 0.5f, 0, 0, GreatFind.Sky.X, GreatFind.Sky.Y));
        for (int i = 0; i < drawn.Count; i++)
            if (drawn[i].IsNew) CellOf(i).MarkNew();
        LayoutNow();

        var best = drawn.Max(data => data.Rarity);
        _best = best > RarityEnum.rare ? RarityService.GetColor(best) : s_plain;
        _arrives = isFromHall ? Arriving : 0;
        _leaves = _arrives + (drawn.Exists(GreatFind.IsGreat) ? HoldingMuch : Holding);
        _lights = new Light[drawn.Count];
        float free = 0;
        for (int i = 0; i < drawn.Count; i++)
        {
            var (data, place) = (drawn[i], _cells.Object.Position + CellOf(i).Object.Position);
            float leaves = _leaves + i * Step, opens = Math.Max(free, leaves + Flight);
            var great = GreatFind.IsGreat(data) ? new GreatFind(data, opens, place, CellOf(i).Size.X) : null;
            if (great != null) opens = great.EndsAt;
            bool isRare = data.Rarity > RarityEnum.rare;
            _lights[i] = new Light(place, isRare ? RarityService.GetColor(data.Rarity) : s_plain, isRare, leaves, opens, great);
            free = opens + Step;
        }
        _end = free + Finish;
    }

    /// <summary>Rays in the sky, in the colour of each new rare item.</summary>
    public required Rays Rays { get; init; }

    /// <summary>Whether only new rare items have a sound, as during automatic summons.</summary>
    public bool IsQuiet { get; init; }

    public GachaRewardUI CellOf(int place) => (GachaRewardUI)_cells.Object.Children[place].Widget!;

    /// <summary>Converts a distance from the top of the stage to a position relative to its middle.</summary>
    static Vector2 At(float fromTop) => new(0, Canvas.Height / 2 - fromTop);

    /// <summary>Plays the animation to its end, once all pictures are ready.</summary>
    public async Task Play()
    {
        IsShown = false;
        await Painter.Ready(this);
        for (int i = 0; i < _lights.Length; i++) CellOf(i).Object.Scale = default;
        (IsShown, _time) = (true, 0);
        if (!IsQuiet) AudioUtil.PlaySfx("summon_trembles");
        await _over.Task;
        TakesTouches = false;
    }

    protected override void OnDestroyed() => _over.TrySetCanceled();

    protected override void OnUpdate(float seconds)
    {
        if (_time < 0 || _time >= _end) return;
        float before = _time;
        _time += Loop.RealStep * _speed;
        if (before < _leaves && _time >= _leaves)
        {
            _fromLantern.Effect.Start("lantern-opens");
            if (!IsQuiet) AudioUtil.PlaySfx(AudioClipName.gacha);
        }
        for (; _opened < _lights.Length && _lights[_opened].OpensAt <= _time; _opened++) CellOf(_opened).PopIn(0, Opening);
        if (_opened < _lights.Length && _lights[_opened].Great is { } great)
        {
            (Rays.Color, Rays.Alpha) = (great.Color, great.LightAt(_time));
            if (before < great.ClearsAt && _time >= great.ClearsAt)
            {
                _fromSky.Effect.Start("great-find", tint: great.Color);
                AudioUtil.PlaySfx("summon_great");
            }
        }
        else Rays.Alpha = 0;
        if (_time >= _end) _over.TrySetResult();
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        DrawLantern(painter, alpha);
        foreach (ref readonly var light in _lights.AsSpan()) DrawLight(painter, light, alpha);
    }

    protected override void OnDrawOver(Painter painter, float alpha)
    {
        foreach (ref readonly var light in _lights.AsSpan()) light.Great?.Draw(painter, Object.World, _time, alpha);
    }

    /// <summary>The lantern comes down, trembles in the colour of its best item, and flares up.</summary>
    void DrawLantern(Painter painter, float alpha)
    {
        const float Larger = 420f / LanternWidth, Flaring = 0.25f, Strength = 12, Halo = 900;
        alpha *= 1 - ProgressBetween(_end - Finish, _end);
        if (alpha <= 0) return;
        float down = Ease.QuadInOut.At(ProgressBetween(0, _arrives)), held = ProgressBetween(_arrives, _leaves), size = Larger + (1 - Larger) * down;
        var place = Vector2.Lerp(s_hall, s_below, down);
        if (_time < _leaves) place.X += Strength * held * MathF.Sin(_time * 90);
        var rect = Rect.Around(place, LanternWidth * size, LanternHeight * size);
        float halo = Halo * (0.8f + 0.4f * held);
        painter.Draw(s_glow, Object.World, Rect.Around(place, halo, halo), Color.Lerp(s_warm, _best, 0.5f * held).Fade(0.7f * alpha));
        painter.Draw(_lantern, Object.World, rect, Color.White.Fade(alpha));
        float white = _time < _leaves ? Math.Max(held * held, 1 - ProgressBetween(0, _arrives)) : 1 - ProgressBetween(_leaves, _leaves + Flaring);
        if (white > 0) painter.Draw(_lantern.White, Object.World, rect, Color.White.Fade(white * alpha));
    }

    void DrawLight(Painter painter, in Light light, float alpha)
    {
        const float Plain = 130, Rare = 250, Star = 46, Remains = 0.4f, Bow = 160;
        if (_time >= 0 && _time < light.LeavesAt) return;
        float way = Ease.QuadOut.At(ProgressBetween(light.LeavesAt, light.LeavesAt + Flight)),
            opened = ProgressBetween(light.OpensAt, light.OpensAt + Fading);
        var place = Vector2.Lerp(s_below, light.Place, way) + new Vector2(Math.Sign(light.Place.X) * Bow * 4 * way * (1 - way), 0);
        float size = light.IsRare ? Rare : Plain, glow = 0.7f * (1 - opened * (light.IsRare ? 1 - Remains : 1));
        painter.Draw(s_glow, Object.World, Rect.Around(place, size, size), light.Color.Fade(glow * alpha));
        if (opened > 0) return;
        float star = Star * (1 + 0.2f * MathF.Sin(_time * 9 + light.Place.X));
        painter.Draw(s_spark, Object.World, Rect.Around(place, star, star), Color.White.Fade(alpha));
    }

    /// <summary>Share of the time between two moments that has passed, from 0 to 1.</summary>
    float ProgressBetween(float from, float to) => to <= from ? 1 : Math.Clamp((_time - from) / (to - from), 0, 1);
}
