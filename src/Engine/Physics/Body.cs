using System.Numerics;

namespace Engine;

[Flags]
public enum Freeze { None = 0, X = 1, Y = 2, All = 3 }

/// <summary>Gives an object velocity and gravity. Nothing stops it but the game's own code.</summary>
public sealed class Body : SceneComponent
{
    public Vector2 Velocity { get; set; }
    public float GravityScale { get; set; } = 1;
    public Freeze Frozen { get; set; }
    /// <summary>Offset at which the body is drawn, so that it glides: bodies move only 50 times a second.</summary>
    public Vector2 Behind => _step * (Loop.FixedPart - 1);

    Vector2 _step;

    public void Push(Vector2 impulse) => Velocity += impulse;

    protected override void OnEnabled() => Physics.Add(this);
    protected override void OnDisabled() => Physics.Remove(this);

    internal void Move(float seconds)
    {
        _step = Vector2.Zero;
        if (Frozen == Freeze.All) return;
        // Gravity adds no speed while the height is frozen, or the body would fall too fast afterwards.
        if ((Frozen & Freeze.Y) == 0) Velocity += new Vector2(0, Physics.Gravity * GravityScale * seconds);
        var step = Velocity * seconds;
        if ((Frozen & Freeze.X) != 0) step.X = 0;
        if ((Frozen & Freeze.Y) != 0) step.Y = 0;
        if (step == Vector2.Zero) return;
        Object.Position += step;
        _step = step;
    }
}
