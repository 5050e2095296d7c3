namespace Outside;

/// <summary>Documents that the game's operator publishes for every player, such as the schedule of the events.</summary>
public interface IOperator
{
    Task<DocumentAnswer> Get(string document);
}
