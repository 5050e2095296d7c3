using Treasures;

namespace Artifacts;

/// <summary>A trade's place in the cabinet: lit if it holds an artifact, and locked until the trade's land has the needed level.</summary>
public sealed class ArtifactEquippedUI : TreasurePlaceUI
{
    public const float Width = 230;
    static readonly Color s_light = Palette.Accent;

    readonly ArtifactService _service = PlayerService.ArtifactService;
    readonly Image _lock;

    public ArtifactEquippedUI(TreasureKind kind, int type) : base(kind, type, "fx/glow", null, new Rect(29, 14, 172, 172), new Vector2(210, 160)) =>
        _lock = Add(new Image("icons/lock") { KeepShape = true }.At(150, 122, 64, 64));

    public bool IsOpen => _service.IsArtifactTypeUnlocked((ArtifactType)Type);

    protected override void Reload()
    {
        base.Reload();
        Tint = IsFilled ? s_light : default;
        _lock.Visible = !IsOpen;
        // Any trade may be unlocked first, so the lesson looks for this name.
        if (IsOpen) this.Named("open");
        SetNoti(IsOpen && !IsFilled && Kind.Table.GetIds(Type).Any(Kind.IsOwned));
    }

    protected override void Open()
    {
        if (IsOpen) base.Open();
        else UIService.ShowToastNotification(_service.GetArtifactUnlockDescription((ArtifactType)Type));
    }
}
