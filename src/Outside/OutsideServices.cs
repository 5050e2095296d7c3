namespace Outside;

/// <summary>All that the game reaches outside its process.</summary>
/// <param name="Attribution">Hears of a player's first steps, to tell which advertisement has brought him.</param>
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
