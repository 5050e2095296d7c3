using System.Diagnostics;
using System.Text.Json.Nodes;

/// <summary>The program as players start it, in a real window.</summary>
public sealed class WindowTests : IDisposable
{
    const int Width = 540, Height = 960;
    /// <summary>Even a busy machine needs less.</summary>
    static readonly TimeSpan s_longestWait = TimeSpan.FromMinutes(5);

    readonly string _home = Directory.CreateTempSubdirectory("lanternway").FullName;
    readonly VirtualScreen _screen = new(Width, Height);

    string Saves => Path.Combine(_home, "Lanternway");

    public void Dispose()
    {
        _screen.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void A_level_is_bought_with_the_mouse_and_stays_bought_when_the_player_leaves_with_the_keyboard()
    {
        using var game = Start("--speed", "4");
        string stats = Path.Combine(Saves, "player_stats.json");
        // Buys "critical chance", the cheapest stat, with a tap as short as that of a touchpad.
        Await(game, () => File.Exists(stats), "Nothing was bought.", () =>
        {
            _screen.Click(447, 734, milliseconds: 0, rest: 0);
            _screen.Point(270, 400);
        });

        Assert.Equal(0, ExitCodeOf(game, () =>
        {
            // The first Escape closes a greeting, and the next one asks whether to leave.
            const uint Gold = 0xFFB22F;
            if (_screen.ColourAt(370, 520) == Gold) _screen.Click(370, 520);
            else _screen.Escape();
            Thread.Sleep(1000);
        }));
        var level = JsonNode.Parse(File.ReadAllText(stats))!["player_stats"]!["StatLevels"]!["critical_chance"]!["Level"]!;
        Assert.InRange((int)level, 2, int.MaxValue);
    }

    [Fact]
    public void A_dragged_torch_follows_the_mouse_while_its_button_is_held()
    {
        const uint Dark = 0x453C82;
        using var game = Start("--open", "modal_mini_game");
        Await(game, () => !IsLit(), "The tower is not there.");
        // The torch is seen a moment before it can be touched.
        Await(game, IsLit, "The torch cannot be taken.", () =>
        {
            _screen.Point(76, 850);
            _screen.Press(isDown: false);
            _screen.Press(isDown: true);
            _screen.Point(230, 478);
            Thread.Sleep(1000);
        });
        // The torch lights only the square below it.
        foreach (bool isThere in new[] { false, true })
        {
            _screen.Point(230, isThere ? 478 : 750);
            Await(game, () => IsLit() == isThere, "The torch does not follow the mouse.");
        }
        game.Kill();
        game.WaitForExit();

        bool IsLit() => _screen.ColourAt(240, 500) != Dark;
    }

    [Fact]
    public void A_picture_of_the_main_screen_is_taken()
    {
        string file = Path.Combine(_home, "shot.png");
        using var game = Start("--shot", file, "--at", "4");
        Assert.Equal(0, ExitCodeOf(game));
        using var picture = SkiaSharp.SKBitmap.Decode(file);
        Assert.Equal((Width, Height), (picture.Width, picture.Height));
        // Colour of the cloth in the lower half of the main screen.
        Assert.Equal(new SkiaSharp.SKColor(0x4A, 0x29, 0x43), picture.GetPixel(270, 470));
    }

    [Theory]
    [InlineData("--open", "nonsense")]
    [InlineData("--open", "workshop:abc")]
    [InlineData("--open", "workshop:99999")]
    [InlineData("--open", "lesson:2:99")]
    [InlineData("--stage", "5")]
    [InlineData("--speed", "1,5")]
    [InlineData("--give", "pet_9999=1")]
    [InlineData("--give", "gem=-5")]
    [InlineData("--open", "sheet_skill")]   // a new journey has no skill yet
    [InlineData("--open", "modal_setting", "--at", "0.1")]
    public void No_picture_is_taken_if_an_option_asks_for_something_that_is_not_there(params string[] options)
    {
        string file = Path.Combine(_home, "shot.png");
        using var game = Start([.. options, "--shot", file]);
        Assert.Equal((2, false), (ExitCodeOf(game), File.Exists(file)));
    }

    [Fact]
    public void A_figure_is_recorded_with_nothing_behind_it()
    {
        string recording = Path.Combine(_home, "ScreenshotFolder");
        using var game = Start("--open", "workshop:6");
        // Clicks on "Record figure".
        Await(game, () => Directory.Exists(recording), "No recording was begun.", () => _screen.Click(444, 124));
        Await(game, () => File.Exists(Path.Combine(recording, "0002 shot.png")), "The recording has no third picture.");
        game.Kill();
        game.WaitForExit();
        using var picture = SkiaSharp.SKBitmap.Decode(Path.Combine(recording, "0000 shot.png"));
        // The corner of the picture is transparent, the figure's hood is not.
        Assert.Equal((0, 255), (picture.GetPixel(2, 2).Alpha, picture.GetPixel(picture.Width / 2, picture.Height / 2).Alpha));
    }

    [Fact]
    public void A_headless_game_leaves_the_journey_alone_that_is_open_in_a_window()
    {
        using var game = Start();
        Await(game, () => File.Exists(Path.Combine(Saves, "running")), "No journey was opened.");
        Assert.Equal(0, ExitCode("--headless", "--for", "10"));
        Assert.Equal(2, ExitCode("--headless", "--save", ""));
        Assert.Equal([Saves], Directory.GetDirectories(_home, "*anternway*"));
        // A second game must not overwrite the progress of the first.
        Assert.Equal(1, ExitCode());
        Assert.Equal(1, ExitCode("--headless", "--for", "10", "--save", Saves));
        using (var other = Start())
        {
            Await(other, () => IsMessageThere, "No message is shown.");
            EndSession(other);
            Await(game, () => !IsMessageThere, "The message stays when the session ends.");
        }
        game.Kill();
        game.WaitForExit();

        int ExitCode(params string[] options)
        {
            using var other = Start(options);
            // Players see no terminal, so a small window says why there is no second game.
            return ExitCodeOf(other, options.Length == 0 ? CloseMessage : null);
        }
    }

    bool IsMessageThere => _screen.ColourAt(Width / 2, 345) == 0x383635;

    void CloseMessage()
    {
        // Clicks on "OK".
        if (IsMessageThere) _screen.Click(Width / 2, 370);
        Thread.Sleep(100);
    }

    [Theory]
    [InlineData("100 200 400 700", "100 200 400 700")]
    [InlineData("300 600 400 700", "140 260 400 700")]   // the window stuck out of the screen
    [InlineData("4000 100 400 700", "70 130 400 700")]   // it was on a screen that is gone
    [InlineData("4000 100 810 1440", "27 48 486 864")]   // it was on a larger screen that is gone
    [InlineData("10 10 8000 101", "0 430 540 100")]      // it was stretched to a strip
    public void The_window_opens_where_it_was_left_but_always_within_the_screen(string left, string opens)
    {
        string place = Path.Combine(Saves, "window");
        Directory.CreateDirectory(Saves);
        File.WriteAllText(place, left);
        using var game = Open([]);
        Await(game, () => _screen.ColourAt(Width / 2, Height / 2) != 0, "No window is seen.");
        EndSession(game);
        Assert.Equal(0, ExitCodeOf(game));
        Assert.Equal(opens, File.ReadAllText(place));
    }

    [Fact]
    public void Killing_the_game_loses_at_most_three_seconds_of_play()
    {
        var random = new Random(5);
        long played = 0;
        for (int round = 0; round < 3; round++)
        {
            using var game = Start();
            long end = played + random.Next(1, 7);
            Await(game, () => Played() >= end, "The time of play is not saved.");
            Thread.Sleep(random.Next(3000));
            game.Kill();
            game.WaitForExit();
            Played();
        }

        // Returns the saved seconds of play.
        long Played()
        {
            string file = Path.Combine(Saves, "player_auth.json");
            if (!File.Exists(file)) return 0;
            using var json = System.Text.Json.JsonDocument.Parse(File.ReadAllBytes(file));
            long saved = json.RootElement.GetProperty("player_auth").GetProperty("PlayerOnlineTime").GetInt64();
            // A killed game loses up to three seconds, and three more if the disk is busy.
            Assert.InRange(saved - played, 0, 3 + 3);
            return played = saved;
        }
    }

    /// <summary>Waits for an effect in the game, and meanwhile repeats the action that causes it.</summary>
    static void Await(Process game, Func<bool> hasCome, string fault, Action? meanwhile = null)
    {
        var waiting = Stopwatch.StartNew();
        while (!hasCome())
        {
            Assert.True(waiting.Elapsed < s_longestWait && (!game.HasExited || hasCome()), fault);
            if (meanwhile == null) Thread.Sleep(20);
            else meanwhile();
        }
    }

    /// <summary>Asks the game to end, as the desktop does. Some systems have `kill` only as a command of the shell.</summary>
    static void EndSession(Process game) => Process.Start("sh", ["-c", $"kill {game.Id}"]).WaitForExit();

    static int ExitCodeOf(Process game, Action? meanwhile = null)
    {
        Await(game, () => game.HasExited, "The game did not end.", meanwhile);
        return game.ExitCode;
    }

    Process Start(params string[] options) => Open(["--size", $"{Width}x{Height}", .. options]);

    Process Open(string[] options)
    {
        string game = Path.Combine(AppContext.BaseDirectory, "Lanternway.dll");
        var start = new ProcessStartInfo("dotnet", [game, .. options]) { WorkingDirectory = _home };
        start.Environment["DISPLAY"] = _screen.Name;
        start.Environment["XDG_DATA_HOME"] = start.Environment["TMPDIR"] = _home;
        return Process.Start(start)!;
    }
}
