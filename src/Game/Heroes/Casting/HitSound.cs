namespace Skills;

/// <summary>Plays the sound of a blow. Of several at once, only one is heard.</summary>
public sealed class HitSound : SceneComponent
{
    const double Rest = 0.15;

    static double s_last;

    protected override void OnEnabled()
    {
        if (Math.Abs(Loop.GameTime - s_last) < Rest) return;
        s_last = Loop.GameTime;
        AudioUtil.PlaySfx("hit_enemy", isRandomPitch: true);
    }
}
