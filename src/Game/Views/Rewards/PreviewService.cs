namespace UI;

/// <summary>Shows what an item is before the player has it. Each wing registers the previews of its own items.</summary>
public static class PreviewService
{
    static readonly Dictionary<ResourceType, Action<int>> s_previews = [];

    /// <param name="show">Opens the preview of the item with the given id.</param>
    public static void Add(ResourceType type, Action<int> show) => s_previews.Register(type, show, "preview of");

    /// <summary>Registers previews that are only a short text.</summary>
    /// <param name="key">Returns the text's key for an item's id.</param>
    public static void Add(ResourceType type, Func<int, string> key) => Add(type, id => ShowPreview(GetLocalizedString(key(id))));

    /// <summary>Opens the preview of an item, if its kind has any.</summary>
    /// <param name="previewHeroBp">Whether the preview of a hero is opened, too.</param>
    public static void ShowPreview(ResourceType resourceType, int resourceId, bool previewHeroBp = false)
    {
        if (resourceType != ResourceType.hero || previewHeroBp) s_previews.GetValueOrDefault(resourceType)?.Invoke(resourceId);
    }

    public static void ShowPreview(string content) =>
        UIService.OpenActivityAsync(nameof(ActivityType.activity_preview_item), args: content).Forget();
}
