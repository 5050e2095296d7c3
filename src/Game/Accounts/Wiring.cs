namespace PlayerData;

public static partial class PlayerService
{
    public static PlayerAuthService PlayerAuthService => Singleton.Of<PlayerAuthService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerAuthCollection> AuthCollection => Of<PlayerAuthCollection>();
}

public static partial class Wiring
{
    static partial void Accounts()
    {
        PlayerSaveLoadService.AddCollection<PlayerAuthCollection>(PlayerCollectionName.PLAYER_AUTH);
    }
}
