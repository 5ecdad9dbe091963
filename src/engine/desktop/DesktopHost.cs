using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;

namespace Vell.Engine;

/// <summary>A window that shows a game and passes the player's input to it. Alt+Enter and F11 toggle full screen.</summary>
public sealed class DesktopHost : IDisposable
{
    /// <summary>The size of a new window. It is scaled to fit the monitor.</summary>
    public const int DefaultWidth = 562, DefaultHeight = 1101;

    readonly Window window;

    /// <param name="size">Null for a size that fits the monitor.</param>
    public DesktopHost(string title, (int Width, int Height)? size = null) => window = new(title, size);

    /// <summary>Whether there is a display. Without one the game runs all the same, but unseen, and only a part of each frame is drawn.</summary>
    public bool HasDisplay => Sdl.HasDisplay;

    /// <summary>The times from the start of one frame to the start of the next, as the player experiences them.</summary>
    public FrameStatistics FrameTimes => window.FrameTimes;

    /// <summary>The working time of each frame, for game logic and drawing, without the wait for the monitor.</summary>
    public FrameStatistics WorkTimes => window.WorkTimes;

    /// <summary>The time from the start of the process to the first visible frame; null before it.</summary>
    public TimeSpan? StartupDuration => window.StartupDuration;

    /// <summary>Simulates a notch: pixels at the top and at the bottom of the screen that the game treats as covered by the device.</summary>
    public (int Above, int Below) Notch { init => window.Notch = value; }

    /// <summary>A fixed time step for each frame, in seconds. Frames are then drawn as fast as possible. Null for real time.</summary>
    public double? Step { init => window.Step = value; }

    /// <summary>Whether a player is there, who may switch to another program. False when the game plays by itself.</summary>
    public bool HasPlayer { init => window.HasPlayer = value; }

    /// <summary>Runs the game. Returns when the player has closed the window or the game has called <see cref="Exit"/>.</summary>
    public void Run(IGame game)
    {
        window.Game = game;
        window.Run();
    }

    /// <summary>Copies text to the system's clipboard.</summary>
    public void Copy(string text) => window.Copy(text);

    /// <summary>Ends the run after the current frame.</summary>
    public void Exit() => window.Exit();

    public void Dispose() => window.Dispose();

    sealed class Window : Game
    {
        /// <summary>No frame or load takes this long. A longer gap between two frames means that the computer was asleep.</summary>
        static readonly TimeSpan SleepThreshold = TimeSpan.FromSeconds(30);

        const int MaxTitleBarHeight = 40;

        readonly DesktopInput input = new();
        readonly SdlEvents events;
        readonly InputState inputState = new();
        readonly RenderFrame frame = new();
        readonly FramePacer pacer = new(1 / 60.0);
        readonly Stopwatch clock = Stopwatch.StartNew();
        FrameOutput output = null!;
        double frameStart = double.NaN;
        int frameRate;
        (int Number, int RefreshRate) monitor;
        float dotsPerInch;
        bool paused;

        /// <summary>The key that has toggled full screen, until it is released. A held key repeats, which must not toggle again.</summary>
        Keys? fullScreenKey;

        /// <summary>The time of the last frame or, while the game is paused, of the last check. The initial value doesn't count as a gap.</summary>
        DateTime lastCheck = DateTime.MaxValue;

        public IGame Game = null!;
        public (int Above, int Below) Notch;
        public double? Step;
        public bool HasPlayer;
        public readonly FrameStatistics FrameTimes = new(), WorkTimes = new();
        public TimeSpan? StartupDuration;

        public Window(string title, (int Width, int Height)? size)
        {
            var (width, height) = size ?? SizeFor(Sdl.GetMonitorHeights());
            FrameOutput.SetUp(this, width, height);
            events = new(input);
            IsMouseVisible = true;
            base.Window.Title = title;
            base.Window.AllowUserResizing = true;
            base.Window.KeyDown += (_, e) => KeyDown(e.Key);
            base.Window.KeyUp += (_, e) => KeyUp(e.Key);
        }

        static (int, int) SizeFor((int Monitor, int Usable) heights)
        {
            // The window takes at most 90 % of the monitor's height. It leaves room for the title bar above it, twice because some systems
            // also move the window down by the bar's height. Scales above 1 are rounded down to steps of a half, so that the art stays crisp.
            float scale = Math.Min(heights.Monitor * .9f, heights.Usable - 2 * MaxTitleBarHeight) / DefaultHeight;
            if (scale > 1) scale = MathF.Floor(scale * 2) / 2;
            return ((int)(DefaultWidth * scale), (int)(DefaultHeight * scale));
        }

        protected override void LoadContent()
        {
            output = new(GraphicsDevice);
            // Presents an empty frame first, because until then some drivers draw into a buffer of the window's initial size.
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
            GraphicsDevice.Present();
        }

        protected override bool BeginDraw()
        {
            // After a long gap the computer was asleep. The game is then paused and resumed, as if the window had been hidden.
            var now = DateTime.UtcNow;
            if (now - lastCheck > SleepThreshold) SetPaused(true);
            lastCheck = now;
            SetPaused(events.IsHidden || FatalErrorDialog.HasFatalError);
            if (!paused) return base.BeginDraw();
            Thread.Sleep(20);
            return false;
        }

        public void Copy(string text) => events.Copy(text);

        void SetPaused(bool value)
        {
            if (paused == value) return;
            paused = value;
            if (paused) input.Release();
            // Set before the game's pause handlers run, because they ask whether the player was in another program.
            inputState.IsUnfocused = HasPlayer;
            pacer.Restart();
            frameStart = double.NaN;
            Game.Pause(paused);
        }

        protected override void Draw(GameTime _)
        {
            double now = clock.Elapsed.TotalSeconds;
            if (!double.IsNaN(frameStart)) FrameTimes.Add(now - frameStart);
            frameStart = now;

            // The player may have moved the window to another monitor.
            if (frameRate != Game.TargetFrameRate || monitor != events.MonitorOf(base.Window.Handle)) ApplyMonitorSettings();
            var buffer = GraphicsDevice.PresentationParameters;
            var screen = ScreenInfo.Fit(buffer.BackBufferWidth, buffer.BackBufferHeight, out int left, out int top) with
            {
                CoveredAbove = Notch.Above,
                CoveredBelow = Notch.Below,
                DotsPerInch = dotsPerInch,
            };
            input.SetWindow(buffer.BackBufferWidth, buffer.BackBufferHeight, screen, left, top);
            input.Type(events.TakePasted());
            events.CheckButtonReleasedOutside();
            input.Fill(inputState);
            inputState.IsUnfocused = HasPlayer && !IsActive;
            frame.Reset();
            // Sprites use smaller copies of their textures in a small window.
            SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
            Game.Frame(Step ?? pacer.Begin(now), inputState, frame, screen);

            var area = new Rectangle(left, top, screen.Width, screen.Height);
            output.Draw(frame, area);
            if (frame.Capture is { } capture)
            {
                frame.Capture = null;
                capture(output.Read(area));
                // Reading the pixels back takes long, but no player waits for it, so it doesn't count in the statistics.
                frameStart = double.NaN;
                return;
            }
            WorkTimes.Add(clock.Elapsed.TotalSeconds - now);
        }

        protected override void EndDraw()
        {
            base.EndDraw();
            StartupDuration ??= DateTime.Now - Process.GetCurrentProcess().StartTime;
            WaitForNextFrame();
        }

        /// <summary>Adapts to the monitor's refresh rate and pixel density, and to the frame rate that the game asks for.</summary>
        void ApplyMonitorSettings()
        {
            frameRate = Game.TargetFrameRate;
            monitor = events.MonitorOf(base.Window.Handle);
            dotsPerInch = events.DotsPerInch(monitor.Number);
            int swapInterval = FramePacer.GetSwapInterval(monitor.RefreshRate, frameRate);
            // 0 doesn't wait for the monitor, so that fixed steps are drawn as fast as possible.
            events.SetSwapInterval(Step == null ? swapInterval : 0);
            pacer.Interval = (double)swapInterval / monitor.RefreshRate;
        }

        void WaitForNextFrame()
        {
            // Sleeping may take up to 2 ms, so the rest of the time is spent in a busy loop.
            while (Step == null && pacer.NextStart - clock.Elapsed.TotalSeconds is var remaining and > 0)
                if (remaining > .002) Thread.Sleep(1);
                else Thread.SpinWait(50);
        }

        void KeyDown(Keys key)
        {
            if (key == fullScreenKey) return;
            var keyboard = Keyboard.GetState();
            bool alt = keyboard.IsKeyDown(Keys.LeftAlt) || keyboard.IsKeyDown(Keys.RightAlt);
            if (key == Keys.F11 || key == Keys.Enter && alt)
            {
                fullScreenKey = key;
                events.ToggleFullScreen(base.Window.Handle);
            }
            else input.KeyDown(key);
        }

        void KeyUp(Keys key)
        {
            if (key == fullScreenKey) fullScreenKey = null;
            input.KeyUp(key);
        }

        protected override void OnExiting(object sender, ExitingEventArgs args)
        {
            Game.Quit();
            base.OnExiting(sender, args);
        }

        protected override void Dispose(bool disposing)
        {
            if (disposing) events.Dispose();
            base.Dispose(disposing);
        }
    }
}
