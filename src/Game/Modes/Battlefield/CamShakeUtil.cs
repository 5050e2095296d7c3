namespace Modes;

public enum ShakeType
{
    HitLight = 0,
    HitStrong = 1,
}

/// <summary>Shakes the picture of the battle.</summary>
public static class CamShakeUtil
{
    /// <summary>World units by which a shake of strength 1 moves the picture.</summary>
    const float Swing = 0.06f;

    static readonly Vector2 s_shakeLight = new(0.5f), s_shakeStrong = new(1.5f);

    public static void ShakeCam(ShakeType shakeType)
    {
        if (shakeType == ShakeType.HitLight) ShakeCustom(0.12f, s_shakeLight, 2);
        else if (shakeType == ShakeType.HitStrong) ShakeCustom(0.15f, s_shakeStrong, 3);
    }

    /// <param name="units">Canvas units by which the picture moves at most.</param>
    public static void ShakeBy(float units, float seconds) =>
        ManagerModeBase.Camera2D.Shake(seconds, new Vector2(units * BattleScale.Unit), 2);

    public static void ShakeCustom(float duration, Vector2 strength, int vibrato) =>
        ManagerModeBase.Camera2D.Shake(duration, strength * Swing, vibrato);
}
