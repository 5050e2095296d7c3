using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Workshop;

namespace Desktop;

/// <summary>Passes input and time to the game, and shows its canvas.</summary>
sealed class GameWindow : Microsoft.Xna.Framework.Game
{
    const int Settling = 12, TurnsAtStart = 100, StepsAsleep = 3;
    const double TargetFrame = 1 / 60.0, LongestFrame = 0.25, LongestStep = 0.1, FrameAsleep = 0.09;
    const double ResizeRest = 0.25, Unseen = 0.1;

    readonly Options _options;
    readonly Task _start;
    readonly WindowPlace? _place;
    readonly Bench? _bench;
    readonly GraphicsDeviceManager _graphics;
    readonly Stopwatch _clock = Stopwatch.StartNew();
    Painter _painter = null!;
    Canvas _canvas = null!;
    Engine.Touch _touch = null!;
    double _last, _painted, _resizedAt = double.MaxValue, _overslept;
    volatile bool _isToldToEnd;
    bool _isPaused;
    int _shots, _wheel;

    /// <param name="folder">Folder with the player's data.</param>
    /// <param name="start">Task that starts the game, and ends once it has a canvas.</param>
    public GameWindow(Options options, string folder, Task start)
    {
        (_options, _start) = (options, start);
        if (options is { IsScripted: false, Size: null }) _place = new WindowPlace(folder);
        _bench = options.IsBench ? new Bench(this, options.Open) : null;
        var (width, height) = _place?.Size ?? options.Size ?? (540, 960);
        Art.Rasterise(Canvas.ScaleOf(width, height));
        _graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            SynchronizeWithVerticalRetrace = false,
            HardwareModeSwitch = false
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        Window.Title = "Lanternway";
        Window.AllowUserResizing = true;
        Window.ClientSizeChanged += (_, _) => _resizedAt = _clock.Elapsed.TotalSeconds;
        // Enter is taken from KeyDown, since that of the number pad types no text.
        Window.TextInput += (_, typed) =>
        {
            if (typed.Key != Keys.Enter) Type(typed.Character.ToString());
        };
        Window.KeyDown += (_, key) =>
        {
            if (key.Key == Keys.Enter) Type("\r");
            if (key.Key == Keys.V && Sdl.IsCommandHeld) Type(Sdl.PasteText().Trim().ReplaceLineEndings(" "));
        };
        Window.KeyUp += (_, key) =>
        {
            if (key.Key == Keys.Escape && !IsScripted) Loop.Guard(Engine.Touch.GoBack, "Escape");
            if (key.Key == Keys.F5 && _options.IsDeveloper) Loop.Guard(Boot.Application.ReadContentAnew, "F5");
        };
        Exiting += (_, _) =>
        {
            _place?.Keep(Window);
            Boot.Application.Quit();
        };
        Signals.OnEnd(() => _isToldToEnd = true);
    }

    // A bench also measures the game's start, which must run as for a player.
    bool IsScripted => _options.Shot != null || _bench is { HasStarted: true };
    bool IsAsleep => Boot.Application.IsDrowsy && !IsScripted;

    public Painter Painter => _painter;
    public (int Width, int Height) Size => (GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
    public bool IsSharp => _resizedAt == double.MaxValue;

    /// <summary>Resizes the window as if the player dragged its edge.</summary>
    public void Resize(int width, int height) => Sdl.Resize(Window.Handle, width, height);

    static void Type(string text) => Loop.Guard(() =>
    {
        foreach (char character in text) Engine.Touch.Type(character);
    }, "typing");

    protected override void LoadContent()
    {
        // The driver learns the window's real size only with the first picture.
        GraphicsDevice.Present();
        _painter = new Painter(GraphicsDevice) { WaitsForPictures = _options.Shot != null };
        _start.GetAwaiter().GetResult();
        Loop.AttachThread();
        Painter.OfWindow = _painter;
        ShowIcon().Forget();
        Boot.Application.QuitAsked += Exit;
        _canvas = Boot.Application.Canvas;
        _touch = new Engine.Touch(_canvas);
        Sdl.WatchTouches();
        Fit();
        if (_painter.WaitsForPictures) _painter.Await(_canvas);
        else _painter.IsReady(_canvas);
        if (_bench != null) RunBench(_bench).Forget();
        _last = _clock.Elapsed.TotalSeconds;
    }

    async Task ShowIcon()
    {
        using var icon = await Task.Run(() => Art.Bitmap("icons/app", 64));
        Sdl.SetIcon(Window.Handle, icon);
    }

    async Task RunBench(Bench bench)
    {
        try { await bench.Run(); }
        finally { Exit(); }
    }

    void Fit() => _canvas.Fit(Size.Width, Size.Height);

    // Redraws all pictures for the window's new size, which is too slow while the player drags its edge.
    void Sharpen()
    {
        Art.Rasterise(_canvas.PixelsPerUnit);
        _painter.Await(_canvas);
        TidyUp().Forget();
        _resizedAt = double.MaxValue;
    }

    // The graphics device releases the old pictures only after some frames.
    static async Task TidyUp()
    {
        await Wait.Frames(3);
        Memory.Tidy();
    }

    protected override void Update(GameTime _)
    {
        if (_isToldToEnd) Exit();
        // The game does not catch up after the process was suspended.
        double now = _clock.Elapsed.TotalSeconds, passed = Math.Min(now - _last, LongestFrame);
        _last = now;
        if (_resizedAt < double.MaxValue) Fit();
        if (now - _resizedAt > ResizeRest) Sharpen();
        if (!IsScripted)
        {
            Loop.Guard(ReadInput, "mouse");
            PauseWhenMinimised();
            Sdl.LetScreensRest(Window.Handle, !IsActive || IsAsleep);
            if (IsActive != Boot.Application.HasFocus) Loop.Guard(ChangeFocus, "focus");
        }
        // Places the window twice: before it is visible, and again when it has opened.
        if (_painted == 0) _place?.Restore(Window);
        // The game's time starts only after the first picture.
        if (!_isPaused && _painted > 0) Play(passed);
        if (!_isPaused && (!IsAsleep || now - _painted > FrameAsleep)) return;
        SuppressDraw();
        Rest();
    }

    void Play(double passed)
    {
        _bench?.BeginFrame();
        // Frames before the next requested picture need not be drawn.
        while (_options.Shot != null && !_isToldToEnd && Loop.RealTime < _options.At[_shots] - Unseen * _options.Speed)
            Loop.Tick((Boot.Application.IsStarting ? TargetFrame / 10 : TargetFrame) * _options.Speed);
        // Frames of a fixed length make a scripted run the same on every machine.
        double seconds = (IsScripted ? TargetFrame : passed) * _options.Speed;
        // In sleep mode the window updates less often, but the fight's steps keep their length.
        int steps = Math.Max(IsAsleep ? StepsAsleep : 1, (int)Math.Ceiling(seconds / LongestStep));
        for (int step = 0; step < steps; step++) Loop.Tick(seconds / steps);
        // Much of the game's start waits for the loop's next turn, so the loop runs many times a frame.
        for (int turn = 0; Boot.Application.IsStarting && !IsScripted && turn < TurnsAtStart && _clock.Elapsed.TotalSeconds - _last < TargetFrame; turn++)
            Loop.Tick(0);
    }

    protected override void Draw(GameTime _)
    {
        _painted = _last;
        Paint();
        _bench?.EndFrame();
        if (_options.Shot != null && Loop.RealTime >= _options.At[_shots]) TakeShot(_options.Shot);
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        // Resting earlier would delay the picture.
        if (!IsScripted) Rest();
    }

    // Sixty frames a second are enough.
    void Rest()
    {
        double turn = _isPaused || IsAsleep ? StepsAsleep * TargetFrame : TargetFrame;
        double left = turn - (_clock.Elapsed.TotalSeconds - _last) - _overslept;
        if (left > 0.001) Thread.Sleep(TimeSpan.FromSeconds(left));
        _overslept = Math.Clamp(_clock.Elapsed.TotalSeconds - _last - turn, 0, 0.004);
    }

    void PauseWhenMinimised()
    {
        bool isMinimised = Sdl.IsMinimised(Window.Handle);
        if (isMinimised == _isPaused) return;
        _isPaused = isMinimised;
        _touch.LetGo();
        Boot.Application.Pause(isMinimised);
    }

    void ChangeFocus()
    {
        // The release of the mouse button may go to the program that is now in front.
        if (!IsActive) _touch.LetGo();
        Boot.Application.Focus(IsActive);
    }

    void ReadInput()
    {
        while (Sdl.TakeTouch(out var touch))
        {
            var place = _canvas.FromPixels(touch.Place);
            _touch.Move(place);
            if (touch.IsDown) _touch.Press(place);
            else _touch.Lift(place);
        }
        int wheel = Mouse.GetState().ScrollWheelValue, turned = wheel - _wheel;
        _wheel = wheel;
        // On most desktops, the wheel scrolls the window under the pointer, even if another one has the focus.
        if (!IsActive && !Engine.Touch.IsHeld && turned == 0) return;
        var point = _canvas.FromPixels(Sdl.MousePlace);
        _touch.Move(point);
        if (turned != 0) _touch.Wheel(point, turned / 120f);
        if (Engine.Touch.IsHeld || Keyboard.GetState().GetPressedKeyCount() > 0) Engine.Touch.KeyUsed();
    }

    void Paint()
    {
        _painter.Begin();
        _canvas.Draw(_painter);
        _painter.End();
    }

    void TakeShot(string file)
    {
        int count = _options.At.Length;
        // Earlier pictures of a series may show the view while it opens.
        bool isThere = _shots < count - 1 || Boot.Application.HasOpened;
        // A resized sprite becomes sharp only after some frames.
        for (int i = 0; i < Settling && isThere; i++)
        {
            isThere = _painter.Await(_canvas);
            Paint();
        }
        if (!isThere)
        {
            string view = _options.Open ?? ViewOpener.MainScreen;
            Boot.Application.GiveUp($"No picture was taken: '{view}' had not opened after {_options.At[_shots]} seconds of play. Choose a later --at.");
            return;
        }
        _painter.SaveWindow(count == 1 ? file : Path.ChangeExtension(file, null) + $"-{_shots + 1}.png");
        if (_shots < count - 1) _shots++;
        else Exit();
    }
}
