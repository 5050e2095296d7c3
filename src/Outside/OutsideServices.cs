namespace Outside;

/// <summary>All that the game reaches outside its process.</summary>
public sealed record OutsideServices(
    IDevice Device,
    ICloud Cloud,
    ISignIn SignIn,
    IRemoteConfig RemoteConfig,
    IOperator Operator,
    IAds Ads,
    IStore Store,
    IAnalytics Analytics,
    INotifications Notifications);
