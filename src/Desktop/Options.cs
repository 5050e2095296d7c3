/*
 * Turns the command line into typed settings for the rest of the program. Read walks through the
 * words once, with one switch arm per option; the arms store a value directly or through
 * ReadGifts, ReadDate, ReadMoments and ReadSize, which return false for bad text. The first bad
 * word ends the walk with a message that quotes the matching entry of Help. Properties set before
 * that keep their values, so the caller must stop on a message, as the main program does.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Campaign;
using Config;
using Resource;
using TimeManager;
using Workshop;

namespace Desktop;

sealed class Options
{
    /// <summary>
    /// Read also searches this text, so its layout matters: an entry starts with two spaces, an
    /// option is followed by one space and its value, and continuation lines are indented by at
    /// least ten spaces.
    /// </summary>
    public const string Help = """
        Lanternway

          --save DIR            keep the player's data in this folder; without it, --shot, --headless and --bench start a new journey
                                and delete it afterwards
          --cloud DIR           folder of the online accounts, by default beside the player's data; games with the same folder share
                                their accounts
          --size 540x960        size of the window, from 200x200 to 8000x8000; by default that of the last session
          --offline             play as if there were no network
          --developer           show the developer's panels; F5 reloads drawings and texts
          --seed N              use the same random numbers in each run; with --shot, --headless or --bench but without --save, the
                                new journey also starts on the same date
          --speed X             run the game X times as fast; X must be above 0, and at most 100
          --give gem=5000,weapon_118=3
                                give the player these rewards; 'about' in content/tables/curves.json explains their names
          --rich                give the player everything at its highest level
          --stage 10405         put the player at this stage, and unlock everything up to there
          --date 2027-01-03     start at noon of this day, for example to see its events
          --open KEY            open this view as soon as the main screen is ready; workshop:5 lists all views
          --shot FILE --at S    save the window as a PNG after S seconds of play, and quit; --at 5,6.5,8 makes a series:
                                FILE-1.png, FILE-2.png ...
          --headless --for S --report FILE
                                play S seconds without a window, as fast as possible, and write a report; without FILE it is printed
          --rhythm visits       with --headless: play only from 8:00 to 8:20 and from 18:00 to 18:20 each day, or with 'days' from
                                8:00 to midnight; --for counts the hours between, too, and the report lists each day
          --hurry               with --headless: always play at double speed, as players do who watch the advertisement for it
          --bench               measure start, frames and memory, print the results and quit; with --open only the start and that view
        """;

    public string? Save { get; private set; }
    public string? Cloud { get; private set; }
    /// <summary>
    /// If null, a game with a player uses the place and size kept from the last session. If set,
    /// the window's place is neither restored nor kept.
    /// </summary>
    public (int Width, int Height)? Size { get; private set; }
    public bool IsOffline { get; private set; }
    public bool IsDeveloper { get; private set; }
    public int? Seed { get; private set; }
    public double Speed { get; private set; } = 1;
    public List<ResourceItem> Gifts { get; } = [];
    public bool IsRich { get; private set; }
    public int? Stage { get; private set; }
    /// <summary>
    /// Null means the system's clock. Read fills it in for a seeded run without a player, --save or
    /// --date.
    /// </summary>
    public DateTime? Date { get; private set; }
    public string? Open { get; private set; }
    public string? Shot { get; private set; }
    public double[] At { get; private set; } = [2];
    public bool IsHeadless { get; private set; }
    /// <summary>
    /// In seconds. With a rhythm it is rounded up to whole days, so the default of 3600 plays one
    /// day.
    /// </summary>
    public double For { get; private set; } = 3600;
    public string? Report { get; private set; }
    public Rhythm? Rhythm { get; private set; }
    public bool IsInHurry { get; private set; }
    public bool IsBench { get; private set; }
    public bool WantsHelp { get; private set; }

    /// <summary>Whether the game runs without a player.</summary>
    public bool IsScripted => IsHeadless || IsBench || Shot != null;

    /// <summary>Returns what is wrong with the command line, or null.</summary>
    public string? Read(string[] words)
    {
        for (int i = 0; i < words.Length; i++)
        {
            string option = words[i];
            // Moves i on to the value, so the loop does not take it for an option. A word with two
            // dashes is left for the next turn, but "-5" counts as a value and is refused by
            // Number.
            string? Value() => i + 1 < words.Length && words[i + 1] != "" && !words[i + 1].StartsWith("--") ? words[++i] : null;
            bool Number(out double number) => double.TryParse(Value(), NumberStyles.Float, CultureInfo.InvariantCulture, out number) && number >= 0;
            double value = 0;
            // Only the chosen arm runs, so a plain switch such as --offline takes no value. Its
            // assignment yields true, so it cannot fail.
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
                // Finds the line of Help where the option stands before a value, plus its
                // continuation lines. For "--speed 0" the message names '0' and quotes the entry
                // of --speed; if the value is missing, words[i] is still the option and the "not"
                // part is left out.
                string lines = $@"^ .*{Regex.Escape(option)} \S.*(\n {{10}}.*)*";
                return option.StartsWith("--") && Regex.Match(Help, lines, RegexOptions.Multiline) is { Success: true } entry
                    ? $"{option} needs a valid value{(words[i] == option ? "" : $", not '{words[i]}'")}:\n{entry}"
                    : $"There is no option '{option}'. Try --help.";
            }
            // These numbers wait in value until their checks have passed, so a refused one never
            // replaces a default.
            switch (option)
            {
                case "--for": For = value; break;
                case "--speed": Speed = value; break;
                case "--seed": Seed = (int)value; break;
                case "--stage": Stage = (int)value; break;
            }
        }
        // A seed repeats a game only on the same date.
        if (Seed != null && IsScripted && Save == null) Date ??= TimeConstant.FirstDay.AddHours(12);
        return null;
    }

    bool ReadMoments(string? text)
    {
        // Text that is no number becomes -1 and sorts to the front, so checking the first element
        // covers the whole list: "5,x,3" gives -1, 3, 5 and is refused. Missing text still gives
        // one element. GameWindow takes its pictures in this rising order.
        At = [.. (text ?? "").Split(',').Select(each => double.TryParse(each, CultureInfo.InvariantCulture, out double moment) ? moment : -1).Order()];
        return At[0] >= 0;
    }

    bool ReadGifts(string? text)
    {
        foreach (string gift in (text ?? "").Split(','))
        {
            // Refuses a gift without exactly one '=', an amount below 1 or not finite, and a key
            // that RewardKey does not accept. Missing text splits into one empty gift and fails
            // here too.
            if (gift.Split('=') is not [var key, var count] || !double.TryParse(count, CultureInfo.InvariantCulture, out double amount)
                || amount is not (>= 1 and < double.PositiveInfinity) || RewardKey.Read(key, amount) is not { } reward) return false;
            Gifts.Add(reward);
        }
        return true;
    }

    bool ReadDate(string? text)
    {
        // Both styles together keep the day in UTC; without the adjustment it would be converted
        // to local time, and adding 12 hours might not give noon.
        Date = DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date.AddHours(12) : null;
        return Date != null;
    }

    bool ReadSize(string? text)
    {
        // Missing text or a third part, as in "540x960x2", does not match the pattern. Size is set
        // only when both numbers are within the limits that Help states.
        if (text?.Split('x') is not [var width, var height] || !int.TryParse(width, out int x) || !int.TryParse(height, out int y)
            || x is < 200 or > 8000 || y is < 200 or > 8000) return false;
        Size = (x, y);
        return true;
    }
}
