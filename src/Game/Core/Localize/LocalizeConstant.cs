namespace Localize;

/// <summary>Keys of a few texts. All other keys are written where their text is looked up.</summary>
public static class LocalizeConstant
{
    public const string INCREASE = "increase";
    public const string DECREASE = "decrease";
    public const string X_D = "x_d";
}
