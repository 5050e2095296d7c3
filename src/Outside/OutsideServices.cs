namespace Outside;

/// <summary>All services that the game uses outside its process.</summary>
/// <param name="Attribution">Receives the player's first steps, to find out which advertisement for the game has brought the player.</param>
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
