namespace Outside;

/// <summary>Creates services that need no server.</summary>
public static class LocalServices
{
    /// <param name="cloudFolder">Folder of the document store. Installations that share it share their accounts.</param>
    /// <param name="operatorFolder">Folder with the files that the operator publishes.</param>
    /// <param name="showAd">See <see cref="LocalAds"/>.</param>
    /// <param name="askPurchase">See <see cref="LocalStore"/>.</param>
    public static OutsideServices Open(LocalFolder folder, string cloudFolder, string operatorFolder, bool isOnline,
        Func<string, TimeSpan, Task<bool>> showAd, Func<Product, Task<bool>> askPurchase)
    {
        var device = new LocalDevice(folder) { IsOnline = isOnline };
        var cloud = new LocalCloud(cloudFolder, device, new Dictionary<string, string>
        {
            ["recommend_system"] = Path.Combine(operatorFolder, "recommend_system.json"),
        });
        return new OutsideServices(
            device,
            cloud,
            new LocalSignIn(folder, cloud, device, PickAccount),
            new LocalRemoteConfig(Path.Combine(operatorFolder, "remote-config.json"), device, folder.Report),
            new LocalOperator(operatorFolder, device),
            new LocalAds(device, showAd),
            new LocalStore(folder, device, askPurchase),
            new LocalGiftCodes(Path.Combine(operatorFolder, "gift_codes.json"), cloud, folder.Report),
            new NoAnalytics(),
            new NoAnalytics(),
            new DesktopNotifications(Environment.GetEnvironmentVariable("PATH")));
    }

    // The Google account is simulated, and named after the machine's user.
    static Credential? PickAccount(string provider) =>
        provider == Providers.Google ? new Credential(provider, Environment.UserName, $"{Environment.UserName}@localhost") : null;
}
