/*
 * Checks which view previews an item, and how it is closed. A preview may be an activity or a
 * modal in either of two containers, so Shown looks through all three. The expected name is null
 * for items without a preview.
 */
namespace Views;

/// <summary>Previews of items that the player doesn't have yet.</summary>
[Collection("Game")]
public sealed class PreviewTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(ResourceType.money, 1, false, "activity_preview_item")]
    [InlineData(ResourceType.gacha_chest, 2, false, "activity_preview_item")]
    [InlineData(ResourceType.all_dungeon_key, 0, false, "activity_preview_item")]
    [InlineData(ResourceType.skill, 104, false, "modal_preview_skill")]
    [InlineData(ResourceType.hero, 111, false, null)]
    [InlineData(ResourceType.hero, 111, true, "modal_preview_hero_battle_pass")]
    [InlineData(ResourceType.item_random, 1, false, null)]
    public void Each_kind_of_item_has_its_own_preview_and_a_tap_closes_it(ResourceType type, int id, bool previewHeroBp, string? view)
    {
        Loop.AttachThread();
        PreviewService.ShowPreview(type, id, previewHeroBp);
        // Waits long enough for the preview to open and to accept a tap.
        Room.Run(6);
        Assert.Equal(view, Shown()?.ResourcePath);
        if (view == null) return;
        _room.Finger.Tap(new Vector2(540, 200));
        Room.Run(0.5);
        Assert.Null(Shown());
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData(ResourceType.money, 1)]
    [InlineData(ResourceType.skill, 104)]
    public void Escape_right_after_a_tap_on_an_item_leaves_the_window_behind_the_preview_open(ResourceType type, int id)
    {
        UIService.OpenModalAsync(ModalType.modal_setting).Forget();
        Room.Run(1);
        Loop.AttachThread();
        PreviewService.ShowPreview(type, id);
        // No time passes between the tap and the key, so the preview is still opening. The key
        // must apply to it and not to the settings below.
        Touch.GoBack();
        Room.Run(1);
        Assert.Equal("modal_setting", Room.Modals.Current?.ResourcePath);
    }

    /// <summary>
    /// The containers are asked in a fixed order, so a preview modal hides an ordinary one, and an
    /// activity is returned only if no modal is open.
    /// </summary>
    static View? Shown() => ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current ?? (View?)Room.Modals.Current
        ?? ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front;
}
