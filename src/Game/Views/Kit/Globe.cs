namespace Kit;

public enum GlobeState { Dark, Open, Lit }

/// <summary>A node on a board of things to learn: lit once its first level is learnt, dark while it is locked.</summary>
public sealed class Globe : BaseButtonUI
{
    readonly Image _icon;
    readonly Widget _tag;
    readonly Label _level;
    Image? _lock, _chosen, _hammer;

    public Globe(Sprite? icon = null) : base("growth/globe-dark")
    {
        this.Sized(160, 176);
        _icon = Add(new Image(icon) { KeepShape = true }.At(36, 46, 88, 88));
        _tag = Add(Pieces.Tag(out _level).Anchored(0.5f, 0, 96, 42, 0, 8));
    }

    /// <param name="level">Text on the tag below the globe; empty for no tag.</param>
    public Globe Show(GlobeState state, string level = "")
    {
        SetSprite(Art.Sprite($"growth/globe-{state switch { GlobeState.Lit => "lit", GlobeState.Open => "open", _ => "dark" }}"));
        (_level.Text, _tag.Visible, _icon.Alpha) = (level, level.Length > 0, state == GlobeState.Dark ? 0.5f : 1);
        this.Toggle(ref _lock, state == GlobeState.Dark, () => new Image("icons/lock").Anchored(0.5f, 0, 64, 64, 0, 12));
        return this;
    }

    public Sprite Icon { set => _icon.Sprite = value; }

    public bool IsChosen { set => this.Toggle(ref _chosen, value, () => new Image("ui/cell-select").Fill(-8, -14, -8, -26)); }

    /// <summary>Whether the player is learning the node now.</summary>
    public bool IsInTheMaking { set => this.Toggle(ref _hammer, value, () => new Image("icons/hammer").Anchored(1, 1, 72, 72, -14, -10)); }
}
