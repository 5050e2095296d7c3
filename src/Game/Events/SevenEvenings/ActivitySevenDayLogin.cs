using Calendars;

namespace SevenEvenings;

/// <summary>View of the first seven evenings. Closing the view grants today's gift if it is still due.</summary>
public sealed class ActivitySevenDayLogin : Activity
{
    public ActivitySevenDayLogin() => Add(new SevenEveningsPage(() => UIService.CloseActivityAsync(this).Forget()));

    public override bool IsOpaque => true;

    public static Task<bool> Open() => UIService.OpenActivityAsync(nameof(ActivityType.activity_seven_day_login), playAnimation: false);

    public static async Task<bool> OpenIfDue() => PlayerService.SevenDayLoginService.CanCheckIn && await Open();

    protected override void OnDestroyed() => PlayerService.SevenDayLoginService.CheckIn();
}

/// <summary>A street with six lamps, and at its end a hero who joins on the seventh evening.</summary>
sealed class SevenEveningsPage : StreetPage
{
    const float ClothTop = 1560, Lower = 130;

    readonly Passer _friend;
    readonly Widget _day;
    readonly FriendLines _lines;

    public SevenEveningsPage(Action close) : base(GetLocalizedString("event_7days_login"), ClothTop, close, Lower)
    {
        int friend = Evenings.Table.Friend;
        Street.Add(new Image("home/moon").At(800, 170, 230, 230));
        for (int i = 0; i < Last; i++) AddLamp("lamp");
        _friend = Street.Add(new Passer(new FigureImage($"hero_{friend}") { Zoom = 1.5f, FacesLeft = true }, shadowWidth: 300, light: 800).At(800, 1500, 0, 0));
        _day = Street.Add(Pieces.Tag(out var day, GetLocalizedString("day_x", Last + 1)).At(740, 1502, 120, 44));
        day.Style = day.Style with { Size = 28 };
        _lines = Cloth.Add(new FriendLines(friend, GetLocalizedString("comes_on_the_seventh")).At(36, 34, 1000, 100));
    }

    static SevenDayLoginService Evenings => PlayerService.SevenDayLoginService;
    static int Last => Evenings.Table.Days.Length - 1;

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, Reload);
        Reload();
    }

    protected override void LightLamps()
    {
        int evening = Evenings.Lit;
        var paid = Evenings.CheckIn();
        if (paid.Count == 0) return;
        Light(evening < Last ? [evening] : [], paid);
        _friend.Cheer();
        if (evening < Last) return;
        _day.Visible = false;
        _lines.Line = GetLocalizedString("comes_along_now");
        _friend.WalkOff();
        Wick.WalkOff();
    }

    void Reload()
    {
        bool isDue = Evenings.CanCheckIn;
        ShowButton(isDue);
        // On the last evening there is no lamp to light.
        if (Evenings.Lit == Last) TakeButton.SetButtonName(GetLocalizedString("league_come_along"));
        for (int i = 0; i < Last; i++)
            ShowLamp(i, Evenings.Table.Days[i][0], i < Evenings.Lit ? Evening.Done : isDue && i == Evenings.Lit ? Evening.Today : Evening.ToCome);
        int here = isDue ? Evenings.Lit : Evenings.Lit - 1;
        PutWick(Math.Max(0, here), aside: here == Last ? -270 : 0);
        // After the seventh evening the hero has joined, and the street is empty.
        _friend.Visible = _day.Visible = Wick.Visible = Evenings.Lit <= Last;
    }
}
