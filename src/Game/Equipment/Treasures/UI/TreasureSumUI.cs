namespace Treasures;

/// <summary>Total attack and health from all owned treasures of a kind, even unused ones.</summary>
public sealed class TreasureSumUI(TreasureKind kind) : SumRow
{
    protected override void OnCreated()
    {
        foreach (var change in kind.Changes)
            this.Sub(change, () =>
            {
                if (IsEnabled) Reload();
            });
    }

    protected override void OnEnabled() => Reload();

    void Reload()
    {
        var stats = kind.GetAllOwnedStats();
        Show(Sum(StatType.attack, ""), Sum(StatType.health, GetLocalizedString("for_having_them")));

        (Sprite, string, string) Sum(StatType stat, string name) =>
            (LoadSpriteService.LoadStatIcon(stat), $"+{stats.GetStat(stat).GetValueTextInPercent()}", name);
    }
}

/// <summary>Opens the list of all treasures of a kind, and shows how many the player owns.</summary>
public sealed class TreasureGalleryButton : CostButton
{
    readonly TreasureKind _kind;

    public TreasureGalleryButton(TreasureKind kind) : base(ButtonLook.Secondary, GetLocalizedString("collection"))
    {
        _kind = kind;
        Stake = Stake.None;
        this.Named("collection");
        OnClick += () => UIService.OpenModalAsync(kind.Gallery).Forget();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(_kind.NewOwned, Reload);
    }

    protected override void OnEnabled() => Reload();

    void Reload() => SetPrice(Art.Sprite("icons/book"), GetLocalizedString("x_of_y", _kind.OwnedIds.Count, _kind.Table.Ids.Count));
}
