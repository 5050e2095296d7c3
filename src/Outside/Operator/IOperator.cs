namespace Outside;

/// <summary>Documents that the operator publishes for all players, such as the schedule of the events.</summary>
public interface IOperator
{
    Task<DocumentAnswer> Get(string document);
}
