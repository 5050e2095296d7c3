namespace Pet;

/// <summary>A pet in the fight: it flies after the hero and shoots lights, and cannot be hit.</summary>
public sealed class PetAgent(int petId) : Agent
{
    /// <summary>Units and degrees a second.</summary>
    const float MoveSpeed = 2.5f, RotateSpeed = 500;
    /// <summary>Distance from the hero's shoulder within which the pet slows down, and its speeds there.</summary>
    const float Near = 0.7f, MoveSpeedNear = 0.5f, RotateSpeedNear = RotateSpeed / 3;

    SceneObject _anchor = null!;
    float _heading;

    public override int PetId => petId;
    public override CharacterType CharacterType => CharacterType.Pet;

    public void SetAnchor(SceneObject anchor) => (_anchor, Position) = (anchor, anchor.WorldPosition);

    public override void OnUpdate(Vector2 opponentPos)
    {
        AgentStates.OnUpdate();
        var way = _anchor.WorldPosition - Position;
        var (speed, turning) = way.Length() > Near ? (MoveSpeed, RotateSpeed) : (MoveSpeedNear, RotateSpeedNear);
        _heading = Heading.Turn(_heading, way, turning * Loop.GameStep);
        var step = Heading.Way(_heading) * speed * Loop.GameStep;
        SetDirection(step.X > 0 ? 1 : -1);
        Position = new Vector2(Math.Clamp(Position.X + step.X, -MapEnd, MapEnd), Position.Y + step.Y);
    }

    /// <summary>Ends the attack first, so that a light not yet shot goes out.</summary>
    public override void DeSpawnCharacter()
    {
        AgentStates.ToState(StateDefine.Fly);
        base.DeSpawnCharacter();
    }
}
