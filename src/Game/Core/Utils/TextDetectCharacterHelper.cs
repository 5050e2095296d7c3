using System.Text.RegularExpressions;

namespace Utils;

/// <summary>
/// Position of a word in a text. From <see cref="TextDetectCharacterHelper.ExtractLinkTagIndices"/>, it includes the word's mark-up, and EndIndex is
/// the last character. From <see cref="TextDetectCharacterHelper.GetLinkPosition"/>, EndIndex is the first character after the word.
/// </summary>
public readonly record struct LinkTagIndices(int StartIndex, int EndIndex, string Context);

/// <summary>A description, the id of what it describes, and a number for each word that can be tapped.</summary>
public readonly record struct ClickableTextDescriptionMessage(int Id, string Content, Dictionary<string, int> TextClickableMapping);

/// <summary>Finds the words in a text that can be tapped: those in a colour of their own.</summary>
public static partial class TextDetectCharacterHelper
{
    public static List<LinkTagIndices> ExtractLinkTagIndices(string text) =>
        [.. Link().Matches(text).Select(match => new LinkTagIndices(match.Index, match.Index + match.Length - 1, match.Groups[1].Value))];

    /// <summary>Finds where each word first appears; -1 if it is not in the text.</summary>
    public static List<LinkTagIndices> GetLinkPosition(string text, IEnumerable<string> words) => [.. words.Select(word =>
    {
        int start = text.IndexOf(word, StringComparison.Ordinal);
        return new LinkTagIndices(start, start + word.Length, word);
    })];

    /// <summary>Returns the marked word at a point of the canvas, or null.</summary>
    public static string? FindLinkInTouchText(Label label, Vector2 point)
    {
        var characters = label.Layout.Characters;
        var place = SceneObject.ToLocal(label.Object.World, point) - label.TextOrigin;
        float height = label.Style.Size * label.Layout.Scale;
        for (int i = 0; i < characters.Count; i++)
        {
            var box = characters[i];
            if (place.X < box.X || place.X >= box.X + box.Width || place.Y >= box.Y || place.Y < box.Y - height) continue;
            return ExtractLinkTagIndices(label.Text).Find(link => link.StartIndex <= i && i <= link.EndIndex).Context;
        }
        return null;
    }

    [GeneratedRegex("<color=.*?>(.*?)</color>")]
    private static partial Regex Link();
}
