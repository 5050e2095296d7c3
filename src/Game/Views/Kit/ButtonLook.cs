namespace Kit;

/// <summary>A button's look says what the button means. Each part of the screen has at most one primary button.</summary>
public sealed record ButtonLook(string Sprite, TextStyle Text)
{
    const float Size = 40;

    public static readonly ButtonLook
        Primary = new("ui/btn-primary", new TextStyle(Size, Weight.Bold, Palette.OnGold)),
        Secondary = new("ui/btn-secondary", Outlined("#402D86")),
        Claim = new("ui/btn-claim", Outlined("#2C7A35")),
        // For a reward that an advertisement pays.
        Ad = new("ui/btn-ad", Outlined("#176A78")),
        Danger = new("ui/btn-danger", Outlined("#9A2440"));

    /// <summary>For a button that can't be used now. It may still take taps, to say why.</summary>
    public static readonly ButtonLook Disabled = new("ui/btn-disabled", new TextStyle(Size, Weight.Bold, Palette.Quiet));

    static TextStyle Outlined(string lip) => new(Size, Weight.Bold, Color.White, 3, Color.Parse(lip));
}
