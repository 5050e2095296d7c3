namespace VelBase.ViewNavigator;

/// <summary>What to open and how.</summary>
public readonly record struct WindowOptions(string ResourcePath, bool PlayAnimation = true, Action<View, object?[]>? OnLoaded = null);

/// <param name="BackdropAlpha">None: the usual darkness.</param>
/// <param name="CloseWhenClickOnBackdrop">None: a tap outside closes.</param>
public readonly record struct ModalOptions(WindowOptions Options, float? BackdropAlpha = null, bool? CloseWhenClickOnBackdrop = null)
{
    public static implicit operator ModalOptions(WindowOptions options) => new(options);
}

/// <param name="Stack">False: the screen is gone once another one covers it.</param>
public readonly record struct ScreenOptions(WindowOptions Options, bool Stack = true)
{
    public static implicit operator ScreenOptions(WindowOptions options) => new(options);
}
