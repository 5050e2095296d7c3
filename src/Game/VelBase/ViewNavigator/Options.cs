namespace VelBase.ViewNavigator;

/// <param name="ResourcePath">Key of the view's template.</param>
public readonly record struct WindowOptions(string ResourcePath, bool PlayAnimation = true, Action<View, object?[]>? OnLoaded = null);

/// <param name="BackdropAlpha">Null for the usual darkness. <see cref="Modal.Darkness"/> takes precedence.</param>
/// <param name="CloseWhenClickOnBackdrop">Null means yes.</param>
public readonly record struct ModalOptions(WindowOptions Options, float? BackdropAlpha = null, bool? CloseWhenClickOnBackdrop = null)
{
    public static implicit operator ModalOptions(WindowOptions options) => new(options);
}

/// <param name="Stack">Whether the screen stays on the stack when another one covers it.</param>
public readonly record struct ScreenOptions(WindowOptions Options, bool Stack = true)
{
    public static implicit operator ScreenOptions(WindowOptions options) => new(options);
}
