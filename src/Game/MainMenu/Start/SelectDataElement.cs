/*
 * Sums up one copy of the player's journey on a card, either the device's or the cloud's. The
 * constructor fixes the side, reads the snapshots of several collections through Copy, and stacks
 * the results with AddLine. StageOf and TimeOf read the same snapshots without needing a card. A
 * missing snapshot leads to a default value or an empty text.
 */
using Campaign;

namespace UI;

/// <summary>Summary of the journey on this device or in the cloud.</summary>
public sealed class SelectDataElement : Widget
{
    public const float Width = 504, Height = 468;

    readonly bool _isLocal;
    /// <summary>
    /// Upper edge of the next line. Five lines start at 102, 172, 242, 312 and 382, so the last
    /// ends at 442, within the height of 468.
    /// </summary>
    float _nextLine = 102;

    /// <param name="isInLight">Whether to highlight the journey.</param>
    public SelectDataElement(bool isLocal, bool isInLight)
    {
        _isLocal = isLocal;
        this.Sized(Width, Height);
        Add(Pieces.Row(isInLight).Fill());
        Add(new Image(isLocal ? "icons/house" : "icons/globe") { KeepShape = true }.At(26, 18, 76, 76));
        Add(Pieces.Text(Styles.Heading with { Size = 36 }, GetLocalizedString(isLocal ? "device" : "cloud")).At(118, 26, Width - 136, 60));

        AddLine("icons/person", Copy(Saves.AuthCollection)?.PlayerName ?? "");
        var money = Copy(Saves.MoneyCollection);
        AddLine("icons/lantern", CampaignHelper.GetLocalizeStage(StageOf(isLocal)));
        AddLine("icons/hood", (Copy(Saves.HeroCollection)?.GetTotalHeroLevel() ?? 1).ToString("N0", PlayerCulture));
        AddLine("icons/gem", (money?.GetMoney(MoneyType.gem).GetValueInDouble() ?? 0).ToString("N0", PlayerCulture));
        // Without a wallet the line stays empty, since TimeOf would give the default date in year
        // 1.
        AddLine("icons/hourglass", money == null ? "" : TextOf(TimeZoneInfo.ConvertTimeFromUtc(TimeOf(isLocal), TimeZoneInfo.Local)));
    }

    static PlayerSaveLoadService Saves => Singleton.Of<PlayerSaveLoadService>();

    public static int StageOf(bool isLocal) =>
        Copy(Saves.CampaignCollection, isLocal)?.MaxReachedStage ?? CampaignHelper.GetFirstDefaultCampaignLevel();

    static T? Copy<T>(SaveLoadService<T> collection, bool isLocal) where T : BasePlayerComponent =>
        isLocal ? collection.SnapshotFromDevice : collection.SnapshotFromFirestore;

    /// <summary>Time at which the journey's wallet was last saved.</summary>
    public static DateTime TimeOf(bool isLocal) => Copy(Saves.MoneyCollection, isLocal)?.LastSaveTime ?? default;

    /// <summary>
    /// Expects local time, because the date is compared with the local today.
    /// </summary>
    static string TextOf(DateTime time) => GetLocalizedString(time.Date == DateTime.Today ? "today_at" : "day_at", time);

    T? Copy<T>(SaveLoadService<T> collection) where T : BasePlayerComponent => Copy(collection, _isLocal);

    void AddLine(string icon, string text)
    {
        const float Pitch = 70;
        Add(new Image(icon) { KeepShape = true }.At(38, _nextLine + 2, 56, 56));
        Add(new Label(Styles.Name with { Size = 32 }, text) { Markup = false }.At(118, _nextLine, Width - 136, 60));
        _nextLine += Pitch;
    }
}
