namespace MiniGame;

/// <summary>Reports each finished floor to the analytics.</summary>
public sealed class FirebaseTowerTracker
{
    public void LogTower(MiniGameRoomType roomType, int floor) =>
        Analytics.Log("tower", () => [("room_type", (long)roomType), ("floor", (long)floor)]);
}
