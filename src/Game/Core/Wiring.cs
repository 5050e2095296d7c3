using Tracking;

namespace PlayerData;

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerTrackingCollection> TrackingCollection => Of<PlayerTrackingCollection>();
}

public static partial class Wiring
{
    static partial void Core()
    {
        PlayerSaveLoadService.AddCollection<PlayerTrackingCollection>(PlayerCollectionName.PLAYER_TRACKING);
    }
}
