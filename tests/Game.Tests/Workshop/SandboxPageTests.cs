/*
 * Opens the sandbox page through its workshop key and watches the hero of the fight behind it,
 * once steered by a finger and once caught in a hit stop.
 */
using Views;

namespace Sandbox;

[Collection("Game")]
public sealed class SandboxPageTests
{
    /// <summary>
    /// Null unless the current mode is a GameplayManager, so it has to be read after the page has
    /// opened.
    /// </summary>
    static CharacterBridge? Hero => (ManagerModeBase.Instance as GameplayManager)?.Hero;

    [Fact]
    public void The_hero_follows_a_finger_and_closing_the_page_brings_back_the_road()
    {
        using var room = new Room();
        ViewOpener.Open($"{WorkshopScreen.Key}:8:109").Forget();
        Room.Run(2);
        Assert.Equal(109, Hero!.HeroId);

        var road = Scene.FindAll<BattleWindow>().Single(window => window.Object.ActiveInHierarchy).CanvasRect;
        foreach (int side in (int[])[-1, 1])
        {
            // Presses a third of the road's width to either side of its centre. After 0.7 seconds
            // to get going, the sign of the movement over 0.1 seconds must match that side.
            room.Finger.Press(road.Center + new Vector2(side * road.Width / 3, 0));
            Room.Run(0.7);
            float before = Hero.Position.X;
            Room.Run(0.1);
            Assert.Equal(side, Math.Sign(Hero.Position.X - before));
            room.Finger.Lift(road.Center);
        }

        UIService.CloseScreenAsync(playAnimation: false).Forget();
        Room.Run(2);
        Assert.Equal(GameplayMode.campaign, ManagerModeBase.Instance!.gameplayMode);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void A_hit_stop_for_all_freezes_the_hero_too()
    {
        using var room = new Room();
        ViewOpener.Open($"{WorkshopScreen.Key}:8").Forget();
        Room.Run(2);
        ManagerModeBase.Instance!.InvokeHitStopEffect(1, HitStop.All);
        // This falls within the stop of one second; the next look, at 1.3 seconds, comes after it.
        Room.Run(0.3);
        Assert.Equal(CharacterStateType.Freeze, Hero!.CharacterStateController.CurrentState!.CharacterStateType);
        Room.Run(1);
        Assert.NotEqual(CharacterStateType.Freeze, Hero.CharacterStateController.CurrentState!.CharacterStateType);
    }
}
