namespace Kit;

/// <summary>What a push button means, told by its colour. One primary in each part of the screen.</summary>
public sealed record ButtonLook(string Sprite, TextStyle Text)
{
    const float Size = 34;

    public static readonly ButtonLook
        Primary = new("ui/btn-primary", new TextStyle(Size, Weight.Bold, Palette.OnGold)),
        Secondary = new("ui/btn-secondary", Outlined("#402D86")),
        Claim = new("ui/btn-claim", Outlined("#2C7A35")),
        Ad = new("ui/btn-ad", Outlined("#176A78")),
        Danger = new("ui/btn-danger", Outlined("#9A2440"));

    public static readonly string Disabled = "ui/btn-disabled";

    static TextStyle Outlined(string lip) => new(Size, Weight.Bold, Color.Parse("#FFFFFF"), 3, Color.Parse(lip));
}
