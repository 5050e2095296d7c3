namespace Kit;

/// <summary>What a push button means, told by its colour. One primary in each part of the screen.</summary>
public sealed record ButtonLook(string Sprite, TextStyle Text)
{
    const float Size = 40;

    public static readonly ButtonLook
        Primary = new("ui/btn-primary", new TextStyle(Size, Weight.Bold, Palette.OnGold)),
        Secondary = new("ui/btn-secondary", Outlined("#402D86")),
        Claim = new("ui/btn-claim", Outlined("#2C7A35")),
        /// <summary>Something for watching an advertisement, which its icon says.</summary>
        Ad = new("ui/btn-ad", Outlined("#176A78")),
        Danger = new("ui/btn-danger", Outlined("#9A2440"));

    /// <summary>How each of them looks while it cannot be pressed.</summary>
    public static readonly ButtonLook Disabled = new("ui/btn-disabled", new TextStyle(Size, Weight.Bold, Palette.Quiet));

    static TextStyle Outlined(string lip) => new(Size, Weight.Bold, Color.White, 3, Color.Parse(lip));
}
