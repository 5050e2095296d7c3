using System.Diagnostics;

/// <summary>The program as players start it, in a real window.</summary>
public sealed class WindowTests : IDisposable
{
    const int Width = 540, Height = 960;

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
        var waiting = Stopwatch.StartNew();
        while (!File.Exists(stats) && waiting.Elapsed.TotalSeconds < 30)
        {
            Assert.False(game.HasExited, "The game has ended by itself.");
            // The price of "critical chance", the lowest of all, with a tap as short as a touchpad makes it.
            _screen.Click(447, 734, milliseconds: 0);
        }
        Assert.True(File.Exists(stats), "Nothing was bought.");

        // Whoever has just greeted the player leaves first.
        bool hasEnded = false;
        for (int tries = 0; tries < 8 && !hasEnded; tries++)
        {
            _screen.Escape();
            Thread.Sleep(500);
            // "Yes" in the middle of the question.
            _screen.Click(370, 520);
            hasEnded = game.WaitForExit(2_000);
        }
        Assert.True(hasEnded, "The game did not end.");
        Assert.Equal(0, game.ExitCode);
    }

    [Fact]
    public void What_is_dragged_follows_the_mouse_while_its_button_is_held()
    {
        const uint Dark = 0x453C82;
        using var game = Start("--open", "modal_mini_game");
        AwaitLight(false, seconds: 60);
        // It is seen a moment before it can be touched.
        Thread.Sleep(1500);
        _screen.Point(76, 850);
        _screen.Press(isDown: true);
        // The torch shines on the square below it, there and back.
        foreach (bool isThere in new[] { true, false, true })
        {
            _screen.Point(230, isThere ? 478 : 750);
            AwaitLight(isThere, seconds: 30);
        }
        game.Kill();
        game.WaitForExit();

        void AwaitLight(bool isThere, int seconds)
        {
            var waiting = Stopwatch.StartNew();
            while (IsLit() != isThere && waiting.Elapsed.TotalSeconds < seconds) Thread.Sleep(20);
            Assert.Equal(isThere, IsLit());
        }

        bool IsLit() => _screen.ColourAt(240, 500) != Dark;
    }

    [Fact]
    public void A_picture_of_the_main_screen_is_taken()
    {
        string file = Path.Combine(_home, "shot.png");
        using var game = Start("--shot", file, "--at", "4");
        Assert.True(game.WaitForExit(30_000), "The game did not end.");
        Assert.Equal(0, game.ExitCode);
        using var picture = SkiaSharp.SKBitmap.Decode(file);
        Assert.Equal((Width, Height), (picture.Width, picture.Height));
        // The cloth of the lower half.
        Assert.Equal(new SkiaSharp.SKColor(0x4A, 0x29, 0x43), picture.GetPixel(270, 470));
    }

    [Fact]
    public void A_figure_is_filmed_with_nothing_behind_it()
    {
        string film = Path.Combine(_home, "ScreenshotFolder");
        using var game = Start("--open", "workshop:6");
        var waiting = Stopwatch.StartNew();
        // "Film it".
        while (!Directory.Exists(film) && waiting.Elapsed.TotalSeconds < 30) _screen.Click(444, 124);
        while (!File.Exists(Path.Combine(film, "0002 shot.png")) && waiting.Elapsed.TotalSeconds < 30) Thread.Sleep(100);
        game.Kill();
        game.WaitForExit();
        using var picture = SkiaSharp.SKBitmap.Decode(Path.Combine(film, "0000 shot.png"));
        // The corner, and the hood.
        Assert.Equal((0, 255), (picture.GetPixel(2, 2).Alpha, picture.GetPixel(picture.Width / 2, picture.Height / 2).Alpha));
    }

    [Fact]
    public void A_game_that_nobody_plays_leaves_the_journey_alone_that_is_open_in_a_window()
    {
        using var game = Start();
        var waiting = Stopwatch.StartNew();
        while (!File.Exists(Path.Combine(Saves, "running")) && waiting.Elapsed.TotalSeconds < 30) Thread.Sleep(20);
        Assert.Equal(0, ExitCode("--headless", "--for", "10"));
        Assert.Equal([Saves], Directory.GetDirectories(_home, "*anternway*"));
        // Neither two players nor a script may write over the other's progress.
        Assert.Equal(1, ExitCode());
        Assert.Equal(1, ExitCode("--headless", "--for", "10", "--save", Saves));
        game.Kill();
        game.WaitForExit();

        int ExitCode(params string[] options)
        {
            using var other = Start(options);
            // Nobody reads a terminal, so a small window tells why there is no second game.
            if (options.Length == 0) CloseMessage();
            Assert.True(other.WaitForExit(30_000), "The game did not end.");
            return other.ExitCode;
        }
    }

    void CloseMessage()
    {
        const uint Grey = 0x383635;
        var waiting = Stopwatch.StartNew();
        while (_screen.ColourAt(Width / 2, 345) != Grey && waiting.Elapsed.TotalSeconds < 30) Thread.Sleep(50);
        // "OK" below the two lines.
        _screen.Click(Width / 2, 370);
    }

    [Fact]
    public void Killing_the_game_loses_three_seconds_of_play()
    {
        var random = new Random(5);
        long played = 0;
        for (int round = 0; round < 3; round++)
        {
            using var game = Start();
            // The second of play that a run before has saved last is over as soon as another one is saved.
            var waiting = Stopwatch.StartNew();
            while (Account().Played <= played && waiting.Elapsed.TotalSeconds < 30) Thread.Sleep(20);
            Thread.Sleep(random.Next(6000));
            game.Kill();
            var killed = DateTime.UtcNow;
            game.WaitForExit();
            var account = Account();
            Assert.InRange(account.Played, played + 1, long.MaxValue);
            // One more second for a busy machine.
            Assert.InRange((killed - account.Saved).TotalSeconds, -1, 3 + 1);
            played = account.Played;
        }

        (long Played, DateTime Saved) Account()
        {
            string file = Path.Combine(Saves, "player_auth.json");
            if (!File.Exists(file)) return (0, default);
            using var json = System.Text.Json.JsonDocument.Parse(File.ReadAllBytes(file));
            var account = json.RootElement.GetProperty("player_auth");
            return (account.GetProperty("PlayerOnlineTime").GetInt64(), account.GetProperty("LastSaveTime").GetDateTime());
        }
    }

    Process Start(params string[] options)
    {
        string game = Path.Combine(AppContext.BaseDirectory, "Lanternway.dll");
        var start = new ProcessStartInfo("dotnet", [game, "--size", $"{Width}x{Height}", .. options]) { WorkingDirectory = _home };
        start.Environment["DISPLAY"] = _screen.Name;
        start.Environment["XDG_DATA_HOME"] = start.Environment["TMPDIR"] = _home;
        return Process.Start(start)!;
    }
}
