namespace Kit;

/// <summary>The colours of the interface. Well to Edge are shades of wine red, from dark to light.</summary>
public static class Palette
{
    public static readonly Color
        Ink = Color.Parse("#1E1433"),
        Well = Color.Parse("#2E1729"), Dark = Color.Parse("#3B2036"), Panel = Color.Parse("#4A2943"), Edge = Color.Parse("#84527A"),
        Text = Color.Parse("#FFF4DC"), Quiet = Color.Parse("#DDC2CE"), OnGold = Color.Parse("#4A2415"),
        OnPaper = Color.Parse("#5A3328"), Accent = Color.Parse("#FFC64D"),
        // The glow around lamps, lit windows and other lights.
        Lamplight = Color.Parse("#FFD98A"),
        Gain = Color.Parse("#7BE05A"), Loss = Color.Parse("#FF8A8A"), TooDear = Color.Parse("#FFB0A8"), Maximum = Color.Parse("#FFEB04"),
        // Darkens pictures of things that are locked or not ready.
        Unlit = Color.Parse("#5A5E9C"),
        New = Color.Parse("#F5405A"), Experience = Color.Parse("#59C8F5"),
        HeroLife = Color.Parse("#6BE05A"), FoeLife = Color.Parse("#FF5A5F");
}

/// <summary>The styles of texts. Over the battle, use one with an outline.</summary>
public static class Styles
{
    public static readonly TextStyle
        Title = new(46, Weight.Bold, Palette.Text, 5, Color.Parse("#93283A")),
        Heading = new(42, Weight.Bold, Palette.Text),
        Value = new(34, Weight.Bold, Palette.Text),
        Name = new(32, Weight.SemiBold, Palette.Text),
        Body = new(28, Weight.Medium, Palette.Text),
        Small = new(25, Weight.Medium, Palette.Quiet),
        // For counts and levels on pictures.
        Count = new(25, Weight.Bold, Palette.Text, 4, null, 3),
        OnBattle = new(34, Weight.Bold, Palette.Text, 4, null, 3),
        OnBattleSmall = new(25, Weight.Bold, Palette.Text, 4, null, 3);

    /// <summary>For a name in the colour of its rarity, outlined so that it can be read on wine red.</summary>
    public static TextStyle Rarity(Color color, float size = 34) => new(size, Weight.Bold, color, 4);
}
