using Treasures;

namespace Relics;

/// <summary>A frame on the wagon's wall: brass with a relic, or wood with a silhouette.</summary>
public sealed class RelicEquippedUI : TreasurePlaceUI
{
    public const float Width = 296, Height = 333;
    const float Swinging = 0.8f, Farthest = 14;

    readonly float _askew;

    /// <param name="askew">Degrees by which the frame hangs askew.</param>
    public RelicEquippedUI(TreasureKind kind, int type, float askew)
        : base(kind, type, "relics/frame", "relics/frame-empty", new Rect(52, 99, 192, 192), new Vector2(Width / 2, 319))
    {
        // The frame turns about its nail.
        Pivot = new(0.5f, 0.935f);
        Object.Rotation = _askew = askew;
    }

    protected override void Reload()
    {
        base.Reload();
        Interactable = Kind.Table.GetIds(Type).Any(Kind.IsOwned);
    }

    protected override void Welcome()
    {
        base.Welcome();
        Tween.Run(this, "swing", Swinging, t => Object.Rotation = _askew + Farthest * (1 - t) * MathF.Sin(t * 3 * MathF.Tau), Ease.Linear, realTime: true);
    }
}
