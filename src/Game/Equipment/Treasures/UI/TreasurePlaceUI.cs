namespace Treasures;

/// <summary>The place for one type of treasures. A tap opens all treasures of that type.</summary>
public abstract class TreasurePlaceUI : BaseButtonUI
{
    const float TagWidth = 100, TagHeight = 44;

    readonly Image _thing;
    readonly Label _levelTxt;
    readonly Widget _tag;
    bool _hasNews;

    /// <param name="filled">The drawing behind a treasure.</param>
    /// <param name="empty">The drawing of the empty place, or null for the same one.</param>
    /// <param name="thing">Place of the treasure, from the upper left corner.</param>
    /// <param name="tag">The middle of the tag with the level.</param>
    protected TreasurePlaceUI(TreasureKind kind, int type, string filled, string? empty, Rect thing, Vector2 tag) : base(filled, empty)
    {
        (Kind, Type) = (kind, type);
        this.Named($"place_{type}");
        _thing = Add(new Image { KeepShape = true }.At(thing.X, thing.Y, thing.Width, thing.Height));
        _tag = Add(Pieces.Tag(out _levelTxt).At(tag.X - TagWidth / 2, tag.Y - TagHeight / 2, TagWidth, TagHeight));
        OnClick += Open;
    }

    protected TreasureKind Kind { get; }
    protected int Type { get; }
    protected int Id { get; private set; } = TreasureKind.None;
    protected bool IsFilled => Id != TreasureKind.None;

    public static Label Caption(TreasureKind kind, int type) =>
        Pieces.Text(Styles.OnBattle with { Size = 30 }, GetLocalizedString(kind.Table.TypeKey(type)), Align.Center);

    protected override void OnCreated()
    {
        foreach (var change in Kind.Changes) this.Sub(change, () => Follow().Forget());
    }

    protected override void OnEnabled() => Reload();

    /// <summary>Waits until no other view covers the place, so that the player sees the change.</summary>
    async Task Follow()
    {
        if (_hasNews || !IsEnabled) return;
        _hasNews = true;
        // A view that reports the change opens one frame later.
        await Wait.Frames(1, Lifetime);
        await Wait.Until(() => UIService.IsInSight(this) || !IsEnabled, Lifetime);
        _hasNews = false;
        int before = Id;
        Reload();
        if (IsEnabled && Id != before) Welcome();
    }

    protected virtual void Reload()
    {
        Id = Kind.GetEquipped(Type);
        SetSprite(IsFilled);
        _thing.Sprite = IsFilled ? Kind.Table.GetIcon(Id) : Kind.Table.GetEmptyIcon(Type);
        _tag.Visible = IsFilled;
        _levelTxt.Text = GetLocalizedString("lv_x", Kind.GetLevel(Id));
    }

    /// <summary>Animates the arrival of another treasure.</summary>
    protected virtual void Welcome() => _thing.Punch();

    protected virtual void Open() => UIService.OpenModalAsync(Kind.Detail, args: Type).Forget();
}
