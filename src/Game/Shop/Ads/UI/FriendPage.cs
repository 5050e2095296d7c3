namespace Ads;

/// <summary>Page of a hero who can join.</summary>
public abstract class FriendPage : Activity
{
    const float ClothTop = 1366, ButtonsBelow = 70;

    readonly Scenery _scenery;

    /// <param name="line">Text that says how the player gets the hero.</param>
    protected FriendPage(string title, int hero, string line)
    {
        _scenery = Add(new Scenery("street", ClothTop));
        Add(Pieces.Title(out _, title).Anchored(0.5f, 1, 640, 104, 0, -96));
        Add(Pieces.CloseButton(Close).Anchored(1, 1, 92, 92, -62, -60));
        Picture.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.5f) }.At(140, 740, 800, 760));
        Picture.Add(new Image("fx/shadow").At(360, 1270, 360, 78));
        Picture.Add(new FigureImage($"hero_{hero}") { Zoom = 1.7f }.StandAt(535, 1310));
        _scenery.Cloth.AddAll(
            new FriendLines(hero, line).At(36, 34, 1000, 100),
            Pieces.Paragraph(Styles.Body with { Size = 32 }, PlayerService.HeroService.GetHeroSkillDescription(hero)).At(36, 168, 1008, 0));
    }

    public override bool IsOpaque => true;

    protected Widget Picture => _scenery.Picture;

    /// <summary>All buttons take the same place, so only one may be visible.</summary>
    protected void AddButton(BaseButtonUI button) => _scenery.AddButtons(ButtonsBelow, (button.Sized(0, 128), 1));

    protected void Close() => UIService.CloseActivityAsync(this).Forget();
}
