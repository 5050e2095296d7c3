using Boot;

namespace UI;

/// <summary>A line at the top of the window that says what to do while the game can't be saved.</summary>
public sealed class SaveNotice : Widget
{
    /// <summary>Error codes for a full disk, a user's full quota, and a full disk on Windows.</summary>
    const int NoSpace = 28, NoShare = 122, DiskFull = unchecked((int)0x80070070);

    /// <summary>Size of the line, which fits above the signs and currencies of all views.</summary>
    const float Width = 820, Height = 28;

    readonly Label _text;
    Exception? _shown;

    public SaveNotice()
    {
        TakesTouches = false;
        _text = Add(Pieces.Text(new TextStyle(22, Weight.SemiBold, Palette.Quiet, 2), align: Align.Center).Anchored(0.5f, 1, Width, Height, 0, -Height / 2));
    }

    protected override void OnUpdate(float seconds)
    {
        if (Host.Saves.Failure == _shown) return;
        _shown = Host.Saves.Failure;
        switch (_shown)
        {
            case null: _text.Text = ""; break;
            case { HResult: NoSpace or NoShare or DiskFull }: _text.Text = GetLocalizedString("disk_is_full"); break;
            default: AskFor(Host.Saves.Path); break;
        }
    }

    /// <summary>Asks the player to let the game write into the folder of the saves. A path that is too long is shortened in the middle.</summary>
    void AskFor(string path)
    {
        _text.Text = GetLocalizedString("disk_refuses", path);
        for (int kept = path.Length - 3; kept > 0 && _text.FullWidth > Width; kept -= 3)
            _text.Text = GetLocalizedString("disk_refuses", $"{path[..(kept / 3)]}…{path[^(kept - kept / 3)..]}");
    }
}
