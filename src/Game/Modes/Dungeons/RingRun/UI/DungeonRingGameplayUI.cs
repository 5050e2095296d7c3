namespace Dungeons;

/// <summary>The fight on a floor, and what it is fought for.</summary>
public sealed class DungeonRingGameplayUI : Widget
{
    const float RingSize = 240;

    readonly DungeonRoom _room = new(GetLocalizedString("ring_dungeon"));
    readonly DungeonRingProcessUI processUI = new(RingSize);
    readonly int _floor;

    public DungeonRingGameplayUI(PlayerDungeonRing run, EffectData gift)
    {
        _floor = run.CurrentFloor;
        Add(_room);
        _room.Sign = GetLocalizedString("floor_x", _floor);
        processUI.UpdateStage(_floor - 1, hasNext: true);
        _room.Cloth.Add(processUI.At(0, 20, RingSize, RingSize));
        _room.Cloth.Add(new StatRow(gift.GetIcon(), GetLocalizedString("you_win")) { Note = gift.GetShortName(), Value = gift.GetShortValue() }
            .At(RingSize + 24, 20 + (RingSize - StatRow.Height) / 2, 1032 - RingSize - 24, StatRow.Height));
        _room.Time.InitData(PlayerService.DungeonService.GetDungeonTime(GameplayMode.ring_dungeon),
            () => this.Pub(MessageId.dungeon_ring_run_out_of_time));
    }

    protected override void OnCreated() => this.Sub<DungeonMessage, bool>(DungeonMessage.decided, isWon =>
    {
        _room.ShowEnd(isWon, GetLocalizedString("floor_won"));
        if (!isWon) return;
        processUI.UpdateStage(_floor, hasNext: false);
        processUI.Kindle(_floor);
    });
}
