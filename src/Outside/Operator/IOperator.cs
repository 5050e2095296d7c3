namespace Outside;

/// <summary>Documents that the operator, who runs the game for its players, publishes for all of them, such as the schedule of the events.</summary>
public interface IOperator
{
    Task<DocumentAnswer> Get(string document);
}
