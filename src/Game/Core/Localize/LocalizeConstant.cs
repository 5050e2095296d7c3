namespace Localize;

/// <summary>Keys of texts among which the code chooses. All others are asked for where they are shown.</summary>
public static class LocalizeConstant
{
    public const string INCREASE = "increase";
    public const string DECREASE = "decrease";
    public const string X_D = "x_d";
}
