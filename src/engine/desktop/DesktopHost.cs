using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;

namespace Vell.Engine;

/// <summary>A window that shows a game and brings it the player's input. Alt+Enter and F11 switch to the full screen and back.</summary>
public sealed class DesktopHost : IDisposable
{
    /// <summary>The size of a new window, for a monitor that has room for it; larger ones show it larger.</summary>
    public const int DefaultWidth = 562, DefaultHeight = 1101;

    readonly Window window;

    /// <param name="title">Stands in the window's frame.</param>
    /// <param name="size">Null: as fits the monitor.</param>
    public DesktopHost(string title, (int Width, int Height)? size = null) => window = new(title, size);

    /// <summary>Without one the game runs all the same, but nobody sees it, and only a part of each picture is drawn.</summary>
    public bool HasDisplay => Sdl.HasDisplay;

    /// <summary>From the start of one frame to the start of the next: what the player feels.</summary>
    public FrameStatistics FrameTimes => window.FrameTimes;

    /// <summary>The part of it that the program worked: game and drawing, without the wait for the monitor.</summary>
    public FrameStatistics WorkTimes => window.WorkTimes;

    /// <summary>From the start of the process to the first picture; null before it.</summary>
    public TimeSpan? StartTime => window.StartTime;

    /// <summary>Pixels that the game takes for covered by the device, at the top and at the bottom of the screen.</summary>
    public (int Above, int Below) Notch { init => window.Notch = value; }

    /// <summary>The game's seconds in each frame, which then come as fast as they can be drawn. Null: as a player needs them.</summary>
    public double? Step { init => window.Step = value; }

    /// <summary>Somebody plays and may turn to another program; what plays by itself doesn't.</summary>
    public bool HasPlayer { init => window.HasPlayer = value; }

    /// <summary>Comes back when the player closed the window or the game called <see cref="Exit"/>.</summary>
    public void Run(IGame game)
    {
        window.Game = game;
        window.Run();
    }

    /// <summary>Gives the text to the system's clipboard.</summary>
    public void Copy(string text) => window.Copy(text);

    /// <summary>Ends the run after the current frame.</summary>
    public void Exit() => window.Exit();

    public void Dispose() => window.Dispose();

    sealed class Window : Game
    {
        /// <summary>No frame takes that long, and no load.</summary>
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
        DateTime lastCheck = DateTime.MaxValue;

        public IGame Game = null!;
        public (int Above, int Below) Notch;
        public double? Step;
        public bool HasPlayer;
        public readonly FrameStatistics FrameTimes = new(), WorkTimes = new();
        public TimeSpan? StartTime;

        public Window(string title, (int Width, int Height)? size)
        {
            var (width, height) = size ?? SizeFor(Sdl.GetMonitorHeights());
            FrameOutput.SetUp(this, width, height);
            events = new(input);
            IsMouseVisible = true;
            base.Window.Title = title;
            base.Window.AllowUserResizing = true;
            base.Window.KeyDown += (_, e) => KeyDown(e.Key);
            base.Window.KeyUp += (_, e) => input.KeyUp(e.Key);
        }

        static (int, int) SizeFor((int Monitor, int Free) heights)
        {
            // Above the window there is its title, and some systems move it down by as much. Larger windows come in steps of a half, so that the art
            // stays crisp.
            float scale = Math.Min(heights.Monitor * .9f, heights.Free - 2 * MaxTitleBarHeight) / DefaultHeight;
            if (scale > 1) scale = MathF.Floor(scale * 2) / 2;
            return ((int)(DefaultWidth * scale), (int)(DefaultHeight * scale));
        }

        protected override void LoadContent()
        {
            output = new(GraphicsDevice);
            // Some drivers draw into a picture of the window's first size until one has been shown.
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
            GraphicsDevice.Present();
        }

        protected override bool BeginDraw()
        {
            // While the computer sleeps nobody looks here. For the game it is as if the window had been hidden.
            var look = DateTime.UtcNow;
            if (look - lastCheck > SleepThreshold) SetPaused(true);
            lastCheck = look;
            SetPaused(events.IsHidden || FatalErrorDialog.HasBegun);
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

            // Players drag the window to another monitor.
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
            events.WatchHeldButton();
            input.Fill(inputState);
            inputState.IsUnfocused = HasPlayer && !IsActive;
            frame.Reset();
            SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
            Game.Frame(Step ?? pacer.Begin(now), inputState, frame, screen);

            var area = new Rectangle(left, top, screen.Width, screen.Height);
            output.Draw(frame, area);
            if (frame.Capture is { } capture)
            {
                frame.Capture = null;
                capture(output.Read(area));
                // No player waits for photos.
                frameStart = double.NaN;
                return;
            }
            WorkTimes.Add(clock.Elapsed.TotalSeconds - now);
        }

        protected override void EndDraw()
        {
            base.EndDraw();
            StartTime ??= DateTime.Now - Process.GetCurrentProcess().StartTime;
            WaitForNextFrame();
        }

        /// <summary>Takes over what the monitor can do and the game wants of it.</summary>
        void ApplyMonitorSettings()
        {
            frameRate = Game.TargetFrameRate;
            monitor = events.MonitorOf(base.Window.Handle);
            dotsPerInch = events.DotsPerInch(monitor.Number);
            int pictures = FramePacer.GetSwapInterval(monitor.RefreshRate, frameRate);
            events.SetSwapInterval(Step == null ? pictures : 0);
            pacer.Interval = (double)pictures / monitor.RefreshRate;
        }

        void WaitForNextFrame()
        {
            while (Step == null && pacer.NextStart - clock.Elapsed.TotalSeconds is var left and > 0)
                if (left > .002) Thread.Sleep(1);
                else Thread.SpinWait(50);
        }

        void KeyDown(Keys key)
        {
            var keyboard = Keyboard.GetState();
            bool alt = keyboard.IsKeyDown(Keys.LeftAlt) || keyboard.IsKeyDown(Keys.RightAlt);
            if (key == Keys.F11 || key == Keys.Enter && alt) events.ToggleFullScreen(base.Window.Handle);
            else input.KeyDown(key);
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
