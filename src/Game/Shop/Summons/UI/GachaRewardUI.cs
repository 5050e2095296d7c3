namespace Gacha;

/// <summary>Cell of a summoned thing.</summary>
sealed class GachaRewardUI : ModuleUiItemReward
{
    Widget? _new;

    /// <summary>Marks a thing of which the player had none before.</summary>
    public void MarkNew() => _new = Add(new Badge(GetLocalizedString("new")));

    /// <summary>Highlights the best thing of the summon.</summary>
    public void Choose()
    {
        IsSelected = true;
        _new?.Object.SetAsLastSibling();
    }

    /// <summary>Shows no icon of the type, since all things come from the same lantern.</summary>
    protected override void LoadIconType(ResourceType type) { }
}
