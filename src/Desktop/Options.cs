using System.Globalization;
using System.Text.RegularExpressions;
using Campaign;
using Config;
using Resource;
using TimeManager;
using Workshop;

namespace Desktop;

/// <summary>The options of the command line.</summary>
sealed class Options
{
    public const string Help = """
        Lanternway

          --save DIR            keep the player's data there; without it, --shot, --headless and --bench begin a new journey and keep
                                nothing of it
          --cloud DIR           keep there what accounts have online, by default beside the player's data; games that share it share
                                their accounts
          --size 540x960        size of the window; this one if the screen is high enough
          --offline             as if there were no network
          --developer           show the developer's panels; F5 reads drawings and texts anew
          --seed N              let chance run the same way each time; a journey of which nothing is kept also begins on the same day,
                                the first of the game
          --speed X             let time run X times as fast: more than 0, and 100 at most
          --give gem=5000,weapon_118=3
                                give the player so much of these once the main screen stands
          --rich                give the player all there is, at its highest level
          --stage 10405         put the player there, and open all that opens on the way
          --date 2027-01-03     let it be noon of that day, for what comes with the calendar
          --open KEY            open this view once the main screen stands; workshop:5 lists them all
          --shot FILE --at S    save the window as a PNG after S seconds of play, and quit; --at 5,6.5,8 makes a series:
                                FILE-1.png, FILE-2.png ...
          --headless --for S --report FILE
                                play S seconds without a window, as fast as possible, and write what came of it
          --rhythm visits       with --headless: come by twice a day for 20 minutes; or 'days', and play from 8 to midnight. The time
                                between is skipped, but counts in --for, and the report tells of each day
          --hurry               with --headless: take the film that makes time run twice as fast, again and again, as most players do
          --bench               measure start, frames and memory, print them and quit; with --open only the start and that view
        """;

    public string? Save { get; private set; }
    public string? Cloud { get; private set; }
    public (int Width, int Height)? Size { get; private set; }
    public bool IsOffline { get; private set; }
    public bool IsDeveloper { get; private set; }
    public int? Seed { get; private set; }
    public double Speed { get; private set; } = 1;
    public List<ResourceItem> Gifts { get; } = [];
    public bool IsRich { get; private set; }
    public int? Stage { get; private set; }
    public DateTime? Date { get; private set; }
    public string? Open { get; private set; }
    public string? Shot { get; private set; }
    public double[] At { get; private set; } = [2];
    public bool IsHeadless { get; private set; }
    public double For { get; private set; } = 3600;
    public string? Report { get; private set; }
    public Rhythm? Rhythm { get; private set; }
    public bool IsInHurry { get; private set; }
    public bool IsBench { get; private set; }
    public bool WantsHelp { get; private set; }

    /// <summary>Whether the game runs without a player.</summary>
    public bool IsScripted => IsHeadless || IsBench || Shot != null;

    /// <summary>Reads the command line. Returns what is wrong with it, or null.</summary>
    public string? Read(string[] words)
    {
        for (int i = 0; i < words.Length; i++)
        {
            string option = words[i];
            string? Value() => i + 1 < words.Length && words[i + 1] != "" && !words[i + 1].StartsWith("--") ? words[++i] : null;
            bool Number(out double number) => double.TryParse(Value(), CultureInfo.InvariantCulture, out number) && number >= 0;
            double value = 0;
            bool isGood = option switch
            {
                "--help" or "-h" => WantsHelp = true,
                "--offline" => IsOffline = true,
                "--developer" => IsDeveloper = true,
                "--headless" => IsHeadless = true,
                "--bench" => IsBench = true,
                "--hurry" => IsInHurry = true,
                "--save" => (Save = Value()) != null,
                "--cloud" => (Cloud = Value()) != null,
                "--give" => ReadGifts(Value()),
                "--rich" => IsRich = true,
                "--stage" => Number(out value) && CampaignHelper.IsStage((int)value),
                "--date" => ReadDate(Value()),
                "--open" => (Open = Value()) != null,
                "--shot" => (Shot = Value()) != null,
                "--report" => (Report = Value()) != null,
                "--rhythm" => (Rhythm = Rhythm.Find(Value())) != null,
                "--at" => ReadMoments(Value()),
                "--for" => Number(out value),
                "--speed" => Number(out value) && value is > 0 and <= 100,
                "--seed" => Number(out value),
                "--size" => ReadSize(Value()),
                _ => false
            };
            if (!isGood)
            {
                string lines = $@"^ .*{Regex.Escape(option)} \S.*(\n {{10}}.*)*";
                return Regex.Match(Help, lines, RegexOptions.Multiline) is { Success: true } entry
                    ? $"{option} needs a fitting value:\n{entry}"
                    : $"There is no option '{option}'. Try --help.";
            }
            switch (option)
            {
                case "--for": For = value; break;
                case "--speed": Speed = value; break;
                case "--seed": Seed = (int)value; break;
                case "--stage": Stage = (int)value; break;
            }
        }
        // With a fixed date a seed plays the same evening on every day.
        if (Seed != null && IsScripted && Save == null) Date ??= TimeConstant.FirstDay.AddHours(12);
        return null;
    }

    bool ReadMoments(string? text)
    {
        At = [.. (text ?? "").Split(',').Select(each => double.TryParse(each, CultureInfo.InvariantCulture, out double moment) ? moment : -1).Order()];
        return At[0] >= 0;
    }

    bool ReadGifts(string? text)
    {
        foreach (string gift in (text ?? "").Split(','))
        {
            if (gift.Split('=') is not [var key, var count] || !double.TryParse(count, CultureInfo.InvariantCulture, out double amount)
                || amount is not (>= 1 and < double.PositiveInfinity) || RewardKey.Read(key, amount) is not { } reward) return false;
            Gifts.Add(reward);
        }
        return true;
    }

    bool ReadDate(string? text)
    {
        Date = DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date.AddHours(12) : null;
        return Date != null;
    }

    bool ReadSize(string? text)
    {
        if (text?.Split('x') is not [var width, var height] || !int.TryParse(width, out int x) || !int.TryParse(height, out int y)
            || x is < 200 or > 8000 || y is < 200 or > 8000) return false;
        Size = (x, y);
        return true;
    }
}
