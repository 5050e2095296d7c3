namespace Sandbox;

/// <summary>Reports when an object that can be hit enters, stays in or leaves this object's collider.</summary>
public class DamageDetector : SceneComponent
{
    readonly List<IDamageable> _inside = [];
    /// <summary>Objects reported in this step: a fighter with several colliders is reported only once.</summary>
    readonly HashSet<IDamageable> _onEnterDirty = [], _onExitDirty = [];

    /// <summary>The character is null if the object belongs to none.</summary>
    public event Action<IDamageable, CharacterBridge?>? OnEnterActionWithCharacterBridgeEvent;

    protected override void OnCreated()
    {
        var collider = Get<Collider>()!;
        collider.Entered = other =>
        {
            if (!IsEnabled || other.Object.Get<IDamageable>() is not { } damageable || !_onEnterDirty.Add(damageable)) return;
            _inside.Add(damageable);
            ProcessEnterAction(damageable);
            OnEnterActionWithCharacterBridgeEvent?.Invoke(damageable, other.Object.GetInParents<CharacterBridge>());
        };
        collider.Exited = other =>
        {
            if (other.Object.Get<IDamageable>() is not { } damageable) return;
            _inside.Remove(damageable);
            if (IsEnabled && _onExitDirty.Add(damageable)) ProcessExitAction(damageable);
        };
    }

    protected override void OnFixedUpdate(float seconds)
    {
        _onEnterDirty.Clear();
        _onExitDirty.Clear();
        for (int i = _inside.Count - 1; i >= 0; i--) ProcessStayAction(_inside[i]);
    }

    protected override void OnDisabled() => _inside.Clear();

    protected virtual void ProcessEnterAction(IDamageable damageable) { }
    protected virtual void ProcessStayAction(IDamageable damageable) { }
    protected virtual void ProcessExitAction(IDamageable damageable) { }
}
