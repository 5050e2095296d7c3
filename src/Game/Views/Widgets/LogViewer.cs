namespace UI;

/// <summary>Shows the log over the game, the newest lines first. A button at the window's edge opens and closes it.</summary>
public sealed class LogViewer : Widget
{
    const int MostLines = 200;

    readonly LinkedList<string> _lines = [];
    readonly Widget _page;
    readonly Label _text;

    public LogViewer()
    {
        this.Fill();
        _page = Add(Pieces.Panel().Fill(16, 200, 16, 200));
        _page.Visible = false;
        _text = _page.Add(new ScrollView().Fill(28, 28, 28, 36)).SetContent(Pieces.Paragraph(Styles.Small));
        Add(new BaseButtonUI(ButtonLook.Secondary, "Log").Anchored(0, 1, 110, 72, 55, -160).Named("log")).OnClick += () =>
        {
            _page.Visible = !_page.Visible;
            Show();
        };
    }

    protected override void OnCreated() => LogHelper.Written += OnWritten;

    protected override void OnDestroyed() => LogHelper.Written -= OnWritten;

    void OnWritten(LogLevel level, string text)
    {
        // The colours of the console do not fit the dark page.
        string color = level switch { LogLevel.Error => "#FF8A8A", LogLevel.Warning => "#FFC64D", _ => "#FFF4DC" };
        _lines.AddFirst($"<color={color}>{text[(text.IndexOf('>') + 1)..]}");
        if (_lines.Count > MostLines) _lines.RemoveLast();
        Show();
    }

    void Show()
    {
        if (_page.Visible) _text.Text = string.Join("\n", _lines);
    }
}
