/*
 * Shows the floor, the time left and the effect at stake during a fight, then plays its ending.
 * The constructor reads the run and the card once. After that the page waits for the decided
 * message, which says whether the floor is won, and only a win changes the lights.
 */
namespace Dungeons;

/// <summary>The page of a fight, with the effect that the player fights for.</summary>
public sealed class DungeonRingGameplayUI : Widget
{
    const float RingSize = 200, Top = 22;

    readonly DungeonRoom _room = new(GetLocalizedString("ring_dungeon"));
    readonly DungeonRingProcessUI processUI = new(RingSize);
    readonly StatRow _gift;
    readonly bool _isForRing;
    /// <summary>
    /// Kept as a copy, because the run's CurrentFloor goes up when a win is saved, while the ending
    /// still needs the floor just fought.
    /// </summary>
    readonly int _floor;

    public DungeonRingGameplayUI(PlayerDungeonRing run, RingDungeonCardData card)
    {
        (_floor, _isForRing) = (run.CurrentFloor, card.CardType == RingDungeonEnhanceType.enhance_reward);
        Add(_room);
        _room.Sign = GetLocalizedString("floor_x", _floor);
        processUI.UpdateStage(_floor - 1, hasNext: true);
        _room.Cloth.Add(processUI.At(0, Top, RingSize, RingSize));
        _gift = _room.Cloth.Add(DungeonRingOptionElement.Of(card.CardEffect.ToEffectData()));
        _gift.At(RingSize + 24, Top + (RingSize - StatRow.Height) / 2, 1032 - RingSize - 24, StatRow.Height);
        _gift.Note = GetLocalizedString(_isForRing ? "ring_effects" : "dungeon_effects");
        _room.Time.InitData(PlayerService.DungeonService.GetDungeonTime(GameplayMode.ring_dungeon),
            () => this.Pub(MessageId.dungeon_ring_run_out_of_time));
    }

    protected override void OnCreated() => this.Sub<AwayMessage, bool>(AwayMessage.decided, isWon =>
    {
        _room.ShowEnd(isWon, GetLocalizedString("floor_won"));
        if (!isWon) return;
        // After a win on floor 4, lights 0 to 3 burn and Kindle animates light 3. No light
        // glimmers for floor 5 yet.
        processUI.UpdateStage(_floor, hasNext: false);
        processUI.Kindle(_floor);
        if (_isForRing) _gift.Picture.FlyTo(processUI);
    });
}
