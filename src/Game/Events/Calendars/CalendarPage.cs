namespace Calendars;

/// <summary>Shows one week of a calendar at a time, and below it the additional gifts.</summary>
sealed class CalendarPage : StreetPage
{
    const float ClothTop = 1366;

    readonly ICalendar _calendar;
    readonly Stepper _weeks = new(72);
    readonly Label _evenings = Pieces.Text(Styles.Name);
    readonly GiftBar _sums;
    int _week;

    public CalendarPage(ICalendar calendar, Action close) : base(GetLocalizedString($"{calendar.Type}"), ClothTop, close)
    {
        _calendar = calendar;
        foreach (int _ in calendar.Evenings.Steps) AddLamp(calendar.Lamp);
        _sums = new GiftBar(calendar.Sums, "gift_for_x_evenings") { Claim = LightLamps };
        Cloth.AddAll(_weeks.At(24, 20, 1032, 72), _evenings.At(24, 112, 700, 44), _sums.At(40, 176, 1000, 160));
        Cloth.Add(new TimePill().At(826, 106, 230, 56)).Start(PlayerService.EventService.GetTimeLeft(calendar.Type), close);
        _weeks.Stepped += step => ShowWeek(_week + step, isWalking: true);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, Reload);
        Reload();
        ShowWeek(Here / Week, isWalking: false);
    }

    /// <summary>Index of the lamp at which Wick stands: the first that can be lit, or else the last lit one.</summary>
    int Here
    {
        get
        {
            var evenings = _calendar.Evenings;
            int due = evenings.Steps.FirstOrDefault(evenings.CanTake);
            return Math.Max(0, (due > 0 ? due : evenings.Steps.LastOrDefault(evenings.IsTaken)) - 1);
        }
    }

    protected override void LightLamps()
    {
        if (UIService.Refuses(_calendar.OnCalculateEvent()))
        {
            // Lets the player leave instead of waiting for the network.
            ShowButton(isDue: false);
            return;
        }
        var due = _calendar.Evenings.Steps.Where(_calendar.Evenings.CanTake).Select(day => day - 1).ToList();
        var paid = _calendar.Claim();
        if (paid.Count == 0) return;
        if (due.Count > 0 && due[0] / Week != _week) ShowWeek(due[0] / Week, isWalking: true);
        Light(due, paid);
        ShowSums();
    }

    void Reload()
    {
        ShowButton(_calendar.IsDue);
        var evenings = _calendar.Evenings;
        foreach (int day in evenings.Steps) ShowLamp(day - 1, evenings.GetGift(day), EveningLamp.StateOf(evenings, day));
        // The last lamp of a week is so large that Wick would cover the number of its day.
        PutWick(Here, aside: Here % Week == Week - 1 ? -150 : 0);
        ShowSums();
    }

    void ShowSums()
    {
        int lit = _calendar.Evenings.Steps.Count(_calendar.Evenings.IsTaken);
        _evenings.Text = GetLocalizedString(lit == 1 ? "one_evening_so_far" : "x_evenings_so_far", lit);
        _sums.Reload(lit);
    }

    void ShowWeek(int week, bool isWalking)
    {
        _week = week;
        int weeks = Lamps.Count / Week;
        _weeks.Show(GetLocalizedString("week_x_of_y", week + 1, weeks), hasLess: week > 0, hasMore: week < weeks - 1);
        if (isWalking) WalkTo(week);
        else PlaceStreet(week);
    }
}
