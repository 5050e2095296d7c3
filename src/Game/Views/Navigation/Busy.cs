namespace UI;

/// <summary>Why nothing may open by itself.</summary>
[Flags]
public enum Busy
{
    None = 0,
    /// <summary>The battle shows something that nothing may cover.</summary>
    Showing = 1,
    /// <summary>Money flies to the purse, or its number still runs.</summary>
    Paying = 2,
    /// <summary>Something was bought, and the player has still to see what.</summary>
    Selling = 4,
    /// <summary>Another fight than that of the road is on, or on its way.</summary>
    Away = 8,
}
