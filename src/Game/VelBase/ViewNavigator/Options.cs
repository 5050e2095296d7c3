namespace VelBase.ViewNavigator;

/// <summary>The key of the view to open, whether its opening is animated, and a callback for the loaded view.</summary>
public readonly record struct WindowOptions(string ResourcePath, bool PlayAnimation = true, Action<View, object?[]>? OnLoaded = null);

/// <param name="BackdropAlpha">Darkness of the backdrop; null for the usual one. The modal's <see cref="Modal.Darkness"/> can replace it.</param>
/// <param name="CloseWhenClickOnBackdrop">Whether a tap outside closes the modal; null means yes.</param>
public readonly record struct ModalOptions(WindowOptions Options, float? BackdropAlpha = null, bool? CloseWhenClickOnBackdrop = null)
{
    public static implicit operator ModalOptions(WindowOptions options) => new(options);
}

/// <param name="Stack">Whether the screen stays on the stack when another one covers it.</param>
public readonly record struct ScreenOptions(WindowOptions Options, bool Stack = true)
{
    public static implicit operator ScreenOptions(WindowOptions options) => new(options);
}
