/*
 * Collects the registered developer panels in one scrolling window, and provides the button that
 * opens it. The panels are made anew with each window, so their choices are filled again then.
 */
namespace UI;

/// <summary>Shows all panels for developers.</summary>
public sealed class ModalCheat : ModalFrame
{
    const float Height = 1300;

    public ModalCheat() : base("Developer")
    {
        var panels = Body.Add(new ScrollView().Sized(Width, Height)).SetContent(new Stack { Gap = 12 });
        // A key whose template yields no widget is skipped, and the other panels still appear.
        foreach (string key in Templates.KeysOf<CheatPanel>())
            if (Templates.Make(key)?.Widget is { } panel) panels.Add(panel);
    }
}

/// <summary>Opens the panels. Only developers see this button.</summary>
public sealed class CheatButton : Widget
{
    public CheatButton()
    {
        this.Sized(96, 96).Named("cheat");
        Add(new FeatureButton(Art.Sprite("icons/hammer"), "Dev").Fill()).OnClick += () => UIService.OpenModalAsync(ModalType.modal_cheat).Forget();
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.cheat_status_change, Refresh);
        // Sets the first state, since the message only reports later changes.
        Refresh();
    }

    void Refresh() => Visible = PlayerService.IsDeveloper;
}
