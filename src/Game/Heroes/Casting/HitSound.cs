namespace Skills;

/// <summary>Lets an effect be heard as a blow. Of many at once one is heard.</summary>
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
