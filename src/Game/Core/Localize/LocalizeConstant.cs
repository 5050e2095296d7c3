namespace Localize;

/// <summary>Keys of texts that are looked up outside the views. All other keys are written where their text is shown.</summary>
public static class LocalizeConstant
{
    public const string INCREASE = "increase";
    public const string DECREASE = "decrease";
    public const string X_D = "x_d";
}
