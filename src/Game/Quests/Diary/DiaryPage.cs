/*
 * Builds one day's page in its constructor: heading, text, photograph, ruled lines and task list.
 * The day is fixed, so another day needs a new page. Claims go from a row through Claim to
 * DiaryService, and the list is then filled again from the service.
 */
namespace Quests;

/// <summary>One day of the diary: what Wick wrote, a photograph, and the tasks.</summary>
public sealed class DiaryPage : Widget
{
    public const float Height = 1214;
    const float ListTop = 298, Pitch = 174, Lines = 5;

    /// <summary>Figures beside Wick in the photographs, by day; the first day is 0.</summary>
    static readonly Dictionary<int, string> s_guests = new() { [1] = "Enemy401", [5] = "hero_103", [10] = "hero_104" };
    const int RainyDay = 4;

    static readonly Color s_line = Color.Parse("#E8BE94"), s_rain = Color.White.Fade(0.75f);

    readonly QuestListUI _list = new(Diary.Quests, Pitch, isOnPaper: true);

    public DiaryPage(int day)
    {
        Day = day;
        // The pivot on the left edge lets ModalDiary turn the page by shrinking its width towards
        // that side.
        Pivot = new(0, 0.5f);
        Add(new Image("diary/page") { IsTouchTarget = true }.Fill());
        Add(Pieces.Text(Styles.Heading with { Color = Palette.OnPaper }, GetLocalizedString("day_x", day + 1)).At(46, 46, 440, 60));
        var writing = Styles.Name with { Color = Palette.OnPaper, Weight = Weight.Medium };
        Add(new Label(writing, GetLocalizedString(ModalDiary.LineKey(day))) { Wraps = true, Across = Across.Top, LineSpacing = 1.05f }.At(46, 122, 440, ListTop - 130));
        Add(Photograph(day).At(536, 10, 352, 268));
        // Lines stand at 298, 472, 646, 820 and 994. The list starts 14 below the first and has
        // the same pitch, so rows stay between lines.
        for (int i = 0; i < Lines; i++) Add(new Image { Tint = s_line }.Across(ListTop + i * Pitch, 4, 34, 62));
        Add(_list.Across(ListTop + 14, 0, 14, 36));
        _list.Claimed += Claim;
        _list.Show(Diary.GetQuestInDay(day));
    }

    public int Day { get; }

    static DiaryService Diary => PlayerService.DiaryService;

    static Widget Photograph(int day)
    {
        var photo = new Widget();
        var picture = photo.Add(new Widget { Clips = true }.At(26, 36, 300, 206));
        // Counts backgrounds down and repeats after ten days: day 0 shows bg11, day 9 bg2 and day
        // 10 bg11 again.
        picture.Add(new Panorama(Art.Sprite($"lands/bg{11 - day % 10}")) { Zoom = 0.36f }.Fill(0, -110));
        var wick = new FigureImage("hero_101") { Zoom = 0.5f };
        wick.Puppet.Play(s_guests.ContainsKey(day) ? "idle" : "run", loop: true);
        // With a guest, Wick stands left of the middle to leave room; alone, he runs in the
        // centre.
        picture.Add(wick.StandOnEdge(s_guests.ContainsKey(day) ? 0.32f : 0.5f, up: 15));
        if (s_guests.TryGetValue(day, out string? guest))
            picture.Add(new FigureImage(guest) { Zoom = 0.5f, FacesLeft = true }.StandOnEdge(0.72f, up: 15));
        // The twelve strips start 25 apart, from 14 to 289 across the 300 wide picture. The
        // remainder scatters their heights: 16, 83, 150, 67 for the first four.
        if (day == RainyDay)
            for (int i = 0; i < 12; i++)
                picture.Add(new Image { Tint = s_rain }.At(14 + i * 25, 16 + i * 67 % 150, 4, 36)).Object.Rotation = -18;
        photo.Add(new Image("diary/photo").Fill());
        return photo;
    }

    void Claim(int questId, TaskRow row)
    {
        QuestListUI.ShowClaim(Diary.ClaimOneQuest(questId), row);
        _list.Show(Diary.GetQuestInDay(Day));
    }
}
