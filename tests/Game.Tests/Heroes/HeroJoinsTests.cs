using Views;

namespace Heroes;

/// <summary>Whoever joins the company gets a feast.</summary>
[Collection("Game")]
public sealed class HeroJoinsTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Each_new_hero_is_welcomed_in_turn_whatever_the_way_and_only_once()
    {
        UIService.OpenModalAsync(ModalType.modal_rename).Forget();
        Room.Run(0.5);
        foreach (var hero in new[] { 103, 104, 103 })
            ResourceService.Add(new ResourceItem(ResourceType.hero, hero, 1), EarnSource.mail, null, ResourceFromType.normal);
        Room.Run(0.5);
        Assert.Equal("modal_rename", Assert.Single(Room.Modals.Views).ResourcePath);
        Touch.GoBack();
        for (var left = 2; left > 0; left--)
        {
            Room.Run(3);
            _room.Tap(Assert.IsType<ModalHeroJoins>(Assert.Single(Room.Modals.Views)));
            Room.Run(0.3);
        }
        Room.Run(3);
        Assert.Empty(Room.Modals.Views);
        Assert.Empty(_room.Errors);
    }
}
