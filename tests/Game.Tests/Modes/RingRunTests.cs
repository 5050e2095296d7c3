using Dungeons;
using Ring;
using Views;

namespace Modes;

/// <summary>Runs through the forge. However one ends, there is one ring, and the key was taken once.</summary>
public sealed class RingRunTests : DungeonTest
{
    const GameplayMode Forge = GameplayMode.ring_dungeon;

    static RingService Rings => PlayerService.RingService;
    static ScreenDungeonRing Screen => Scene.Find<ScreenDungeonRing>()!;
    static PlayerDungeonRing Run => Service.RingRun!;

    static RingDungeonCardData Card(string effect, float value, bool isForRing)
    {
        var card = new RingDungeonCardData
        {
            CardType = isForRing ? RingDungeonEnhanceType.enhance_reward : RingDungeonEnhanceType.enhance_fighter,
            CardEffectRarity = RingEffectRarity.B, CardModeId = 1,
        };
        card.CardEffect.InitData(Curves.Effect(effect, value));
        return card;
    }

    void Tap(string name)
    {
        _room.Tap(Room.Named(Screen, name));
        Room.Run(0.5);
    }

    [Fact]
    public void Floors_are_won_with_a_finger_and_their_gifts_go_into_the_ring()
    {
        Enter(Forge);
        for (var floor = 1; floor <= 3; floor++)
        {
            Assert.Equal((floor, false, 3), (Run.CurrentFloor, Run.IsFighting, Run.RingDungeonCards.Count));
            Run.RingDungeonCards[1] = Card("gold", 0.11f, isForRing: true);
            Screen.GoOn();
            Room.Run(0.5);
            Tap("battle");
            Assert.False(Run.IsFighting);
            Tap("card_1");
            Tap("battle");
            Win();
            Room.Run(3);
        }
        Touch.GoBack();
        Room.Run(0.5);
        ((Button)Room.Named(Room.Modals.Current!, "yes")).Click();
        Room.Run(0.5);
        var ring = Rings.GetRing(Assert.Single(Rings.GetAllRingsId()))!;
        Assert.Equal(3, ring.RingEffects.Count(effect => effect.EffectValue == 0.11f));
        Tap("claim");
        Room.Run(0.5);
        Assert.Equal((GameplayMode.campaign, 0, null), (Battle.gameplayMode, Service.GetKeys(Forge), Service.RingRun));
        Assert.Empty(_room.Errors);
    }
}
