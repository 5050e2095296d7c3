namespace UI;

/// <summary>Tells the player what a thing is before it is theirs. Each wing enters how it shows its kinds, in its Wiring.cs.</summary>
public static class PreviewService
{
    static readonly Dictionary<ResourceType, Action<int>> s_previews = [];

    /// <param name="show">Opens what there is to tell about the one with the given id.</param>
    public static void Add(ResourceType type, Action<int> show) => s_previews.Enter(type, show, "preview of");

    /// <summary>For a kind that a few words explain.</summary>
    /// <param name="key">Of the text about the one with the given id.</param>
    public static void Add(ResourceType type, Func<int, string> key) => Add(type, id => ShowPreview(GetLocalizedString(key(id))));

    /// <summary>Does nothing for a kind of which there is nothing to tell.</summary>
    /// <param name="previewHeroBp">Heroes are shown too.</param>
    public static void ShowPreview(ResourceType resourceType, int resourceId, bool previewHeroBp = false)
    {
        if (resourceType != ResourceType.hero || previewHeroBp) s_previews.GetValueOrDefault(resourceType)?.Invoke(resourceId);
    }

    public static void ShowPreview(string content) =>
        UIService.OpenActivityAsync(nameof(ActivityType.activity_preview_item), args: content).Forget();
}
