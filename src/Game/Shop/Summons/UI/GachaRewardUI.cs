namespace Gacha;

/// <summary>Cell of a summoned item, or of a find in the night sky.</summary>
sealed class GachaRewardUI : ModuleUiItemReward
{
    Widget? _new;

    public void MarkNew() => _new = Add(new Badge(GetLocalizedString("new")));

    /// <summary>Highlights the best item of the summon.</summary>
    public void Choose()
    {
        IsSelected = true;
        _new?.Object.SetAsLastSibling();
    }

    /// <summary>Leaves out the small icon that distinguishes weapons from armour.</summary>
    protected override void LoadIconType(ResourceType type) { }
}
