namespace Outside;

/// <summary>All services that the game uses outside its process.</summary>
/// <param name="Attribution">Finds out which advertisement has brought the player to the game.</param>
public sealed record OutsideServices(
    IDevice Device,
    ICloud Cloud,
    ISignIn SignIn,
    IRemoteConfig RemoteConfig,
    IOperator Operator,
    IAds Ads,
    IStore Store,
    IGiftCodes GiftCodes,
    IAnalytics Analytics,
    IAnalytics Attribution,
    INotifications Notifications);
