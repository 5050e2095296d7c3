/*
 * Opens the registered views one by one in German and searches their labels for numbers in English
 * notation. German swaps the two signs, so 1.5 should read 1,5 and 1,000 should read 1.000. The
 * findings of all views are collected and reported in a single failure.
 */
using System.Text.RegularExpressions;

namespace Views;

[Collection("Game")]
public sealed partial class NumberTests
{
    // Finds 8.8%, x1.5, 61.0000% and 1,000, but not 1.000, 24.12.2026 or version 1.1.1.
    [GeneratedRegex(@"(?<![\d.])\d+\.(\d{1,2}|\d{4,})(?![\d.])|\d,\d{3}(?!\d)")]
    static partial Regex English { get; }

    /// <summary>Reads all views that are registered as templates. New views are included automatically.</summary>
    [Fact]
    public void No_view_shows_an_English_number_in_German()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        SelectLocalize(Locale.All.Single(locale => locale.Code == "de"));
        // Builds the views again, since existing labels may still hold text from the previous
        // language.
        room.Reopen();
        Loop.AttachThread();
        RichPlayer.GetAll();
        // A set, so that a text repeated within a view is reported once.
        var faults = new HashSet<string>();
        foreach (string view in Templates.KeysOf<View>().Where(key => !key.StartsWith(WorkshopScreen.Key)).Order())
        {
            Loop.AttachThread();
            ViewOpener.Open(view).Forget();
            Room.Run(1.2);
            foreach (var label in Boot.Application.Canvas.Object.GetAllInChildren<Label>())
                if (English.IsMatch(label.Text)) faults.Add($"{view} says '{label.Text}'");
            Room.CloseAll();
        }
        Assert.True(faults.Count == 0, $"Pass it to GetLocalizedString, or use string.Create(PlayerCulture, ...):\n{string.Join('\n', faults)}");
        Assert.Empty(room.Errors);
    }
}
