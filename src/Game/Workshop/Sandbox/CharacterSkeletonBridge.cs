namespace Sandbox;

/// <summary>Moves the figure of a character.</summary>
public class CharacterSkeletonBridge(string attackAnim) : SceneComponent
{
    /// <summary>The moment of an attack at which it strikes or shoots.</summary>
    const string attackEvent = "hit";
    const int ANIM_HURT_TRACK_INDEX = 2;

    IAgent _agent = null!;
    Puppet _puppet = null!;

    protected FighterLook Look => _agent.SkeletonAnim;

    /// <summary>The blow lands, or the shot leaves.</summary>
    public event Action? AttackEvent;

    protected override void OnCreated()
    {
        _agent = Get<IAgent>()!;
        _puppet = Get<FighterLook>()!.Figure.Get<FigureView>()!.Puppet;
        _puppet.Event += moment =>
        {
            if (moment == attackEvent) AttackEvent?.Invoke();
        };
        Get<IAgentDamages>()?.OnTakenDamageAction += _ =>
        {
            if (IsEnabled) PlayHurt();
        };
    }

    public void PlayIdle() => Play(AnimName.Idle, isLoop: true);

    public void PlayRun() => Play(AnimName.Run, isLoop: true);

    /// <returns>Seconds that it takes.</returns>
    public float PlayAttack(float timeScale)
    {
        Play(attackAnim, isLoop: false, timeScale);
        return _puppet.DurationOf(attackAnim) / timeScale;
    }

    /// <summary>Over whatever else it does.</summary>
    public void PlayHurt() => Look.Play(AnimName.Hit, isLoop: false, ANIM_HURT_TRACK_INDEX);

    void Play(string name, bool isLoop, float timeScale = 1)
    {
        _agent.SetAnimSpeed(timeScale);
        Look.Play(name, isLoop, 0);
    }
}

/// <summary>The lantern of this one never rests.</summary>
public sealed class Player106SkeletonBridge(string attackAnim) : CharacterSkeletonBridge(attackAnim)
{
    const int EffectTrack = 3;
    const string effectAnim = "lantern_glow";

    protected override void OnEnabled() => PlayEffect();

    void PlayEffect() => Look.Play(effectAnim, isLoop: true, EffectTrack);
}
