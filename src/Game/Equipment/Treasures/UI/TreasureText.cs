namespace Treasures;

/// <summary>Shows what a treasure does while it hangs in its place. A tap on a marked word explains the word.</summary>
public static class TreasureText
{
    public static void Show(this ClickableText text, TreasureKind kind, int id) => text.InitData(kind.GetSkillDescription(id), (thing, link) =>
    {
        if (kind.GetWord(thing, link) is { Ids.Count: > 0 } word) UIService.OpenModalAsync(kind.Glossary, args: word).Forget();
    });
}
