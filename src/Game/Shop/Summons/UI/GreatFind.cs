namespace Gacha;

/// <summary>Animation of a new rare item (epic or rarer): a white shape trembles in the sky, turns into the picture and drops to its place.</summary>
/// <param name="starts">Seconds from the start of the whole animation until the item appears.</param>
/// <param name="place">Final position of the item, relative to the middle of the stage.</param>
/// <param name="side">Side length of the item's cell.</param>
sealed class GreatFind(GachaResourceData find, float starts, Vector2 place, float side)
{
    public const float Side = 380, Picture = 0.8f;
    const float Growing = 0.15f, Trembling = 0.5f, Clearing = 0.25f, Dropping = 0.25f, Strength = 20, Smallest = 0.1f;
    /// <summary>Offsets of the copies that give the white shape an outline.</summary>
    static readonly (int X, int Y)[] s_edge = [(7, 0), (5, 5), (0, 7), (-5, 5), (-7, 0), (-5, -5), (0, -7), (5, -5)];
    /// <summary>Position in the sky where the item appears.</summary>
    public static readonly Vector2 Sky = new(0, Canvas.Height / 2 - BestReward.Y);

    readonly Sprite _icon = LoadSpriteService.LoadIcon(find.ResourceItem.ResourceType, find.ResourceItem.ResourceId)!;

    public Color Color { get; } = RarityService.GetColor(find.Rarity);
    /// <summary>Time at which the picture begins to replace the white shape.</summary>
    public float ClearsAt => starts + Growing + Trembling;
    float DropsAt => ClearsAt + Clearing;
    public float EndsAt => DropsAt + Dropping;

    public static bool IsGreat(GachaResourceData data) => data.IsNew && data.Rarity > RarityEnum.rare;

    /// <summary>Brightness of the sky behind the item, from 0 to 1.</summary>
    public float LightAt(float time) => Share(time - starts, Growing) * (1 - Share(time - DropsAt, Dropping));

    /// <param name="time">Seconds since the start of the whole animation. Below 0, the picture is prepared at full size.</param>
    public void Draw(Painter painter, in Matrix3x2 stage, float time, float alpha)
    {
        if (time >= 0 && time < starts || time >= EndsAt) return;
        float grown = time < 0 ? 1 : MathF.Pow(Share(time - starts, Growing), 3), dropped = MathF.Pow(Share(time - DropsAt, Dropping), 2);
        float left = Share(ClearsAt - time, Trembling), strength = time < 0 || grown < 1 ? 0 : Strength * left;
        var shaken = strength * new Vector2(MathF.Sin(time * 97), MathF.Sin(time * 71 + 1));
        float size = Side * (Smallest + (1 - Smallest) * grown);
        size += (side * Picture - size) * dropped;
        var rect = Rect.Around(Vector2.Lerp(Sky, place, dropped) + shaken, size, size);
        float white = 1 - Share(time - ClearsAt, Clearing);
        if (white > 0)
        {
            var color = Color.Fade(white * alpha);
            foreach (var (x, y) in s_edge) painter.Draw(_icon.White, stage, rect with { X = rect.X + x, Y = rect.Y + y }, color);
        }
        painter.Draw(_icon.Fine, stage, rect, Color.White.Fade(alpha));
        if (white > 0) painter.Draw(_icon.White, stage, rect, Color.White.Fade(white * alpha));
    }

    static float Share(float time, float seconds) => Math.Clamp(time / seconds, 0, 1);
}
