namespace Sandbox;

/// <summary>Plays the animations of a character's figure.</summary>
public class CharacterSkeletonBridge(string attackAnim) : SceneComponent
{
    /// <summary>Animation event at which an attack strikes or shoots.</summary>
    const string attackEvent = "hit";
    const int ANIM_HURT_TRACK_INDEX = 2;

    IAgent _agent = null!;
    Puppet _puppet = null!;

    protected FighterLook Look => _agent.SkeletonAnim;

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

    /// <returns>Seconds that the attack takes.</returns>
    public float PlayAttack(float timeScale)
    {
        Play(attackAnim, isLoop: false, timeScale);
        return _puppet.DurationOf(attackAnim) / timeScale;
    }

    /// <summary>Plays on top of the current animation.</summary>
    public void PlayHurt() => Look.Play(AnimName.Hit, isLoop: false, ANIM_HURT_TRACK_INDEX);

    void Play(string name, bool isLoop, float timeScale = 1)
    {
        _agent.SetAnimSpeed(timeScale);
        Look.Play(name, isLoop, 0);
    }
}

/// <summary>The figure of hero 106, whose lantern glows all the time.</summary>
public sealed class Player106SkeletonBridge(string attackAnim) : CharacterSkeletonBridge(attackAnim)
{
    const int EffectTrack = 3;
    const string effectAnim = "lantern_glow";

    protected override void OnEnabled() => PlayEffect();

    void PlayEffect() => Look.Play(effectAnim, isLoop: true, EffectTrack);
}
