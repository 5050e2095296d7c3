namespace Gacha;

/// <summary>One of many things that came at once.</summary>
sealed class GachaRewardUI : ModuleUiItemReward
{
    Widget? _new;

    /// <summary>The player had none before.</summary>
    public void MarkNew() => _new = Add(new Badge(GetLocalizedString("new")));

    /// <summary>It is the best of all.</summary>
    public void Choose()
    {
        IsSelected = true;
        _new?.Object.SetAsLastSibling();
    }

    /// <summary>Nobody needs to be told the kind where all are of one.</summary>
    protected override void LoadIconType(ResourceType type) { }
}
