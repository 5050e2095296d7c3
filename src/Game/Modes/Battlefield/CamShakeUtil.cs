using System.Numerics;
using Battle;

namespace Modes;

public enum ShakeType
{
    HitLight = 0,
    HitStrong = 1,
}

public static class CamShakeUtil
{
    /// <summary>The one camera through which battles are seen.</summary>
    public static Camera Camera { get; } = new() { Zoom = BattleScale.Zoom };

    public static void ShakeCam(ShakeType type)
    {
        if (type == ShakeType.HitLight) ShakeCustom(0.12f, new Vector2(0.5f), 2);
        else ShakeCustom(0.15f, new Vector2(1.5f), 3);
    }

    /// <param name="strength">1 moves the picture by a tenth of a unit.</param>
    /// <param name="vibrato">Swings during the whole time.</param>
    public static void ShakeCustom(float duration, Vector2 strength, int vibrato) => Camera.Shake(duration, strength * 0.1f, vibrato);
}
