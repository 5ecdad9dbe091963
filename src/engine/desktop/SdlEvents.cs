using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Vell.Engine.DesktopInput;
using static Vell.Engine.Sdl;

namespace Vell.Engine;

/// <summary>
/// Mouse, touch and window events as they arrive. The window library only reports the mouse's state once per frame, which loses quick taps,
/// and it doesn't support touch screens at all. So this listens to SDL, which is loaded anyway.
/// </summary>
sealed unsafe class SdlEvents : IDisposable
{
    const uint WindowEvent = 0x200, MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;
    const uint KeyDown = 0x300, TextInput = 0x303;
    const uint FingerDown = 0x700, FingerUp = 0x701, FingerMotion = 0x702;
    const byte WindowHidden = 2, WindowMinimized = 7, WindowMaximized = 8, WindowRestored = 9, WindowShown = 1, WindowLeave = 11, WindowFocusLost = 13;
    const int Control = 0xC0, Command = 0xC00, AltGr = 0x4200;
    const uint FullScreen = 0x1001, Maximized = 0x80;
    const uint MouseFromTouch = uint.MaxValue;
    const int DirectTouch = 0, TextOffset = 12;

    /// <summary>An event of SDL. Its type says which of the overlapping fields are valid.</summary>
    [StructLayout(LayoutKind.Explicit)]
    readonly struct Event
    {
        [FieldOffset(0)] public readonly uint Type;

        /// <summary>In milliseconds.</summary>
        [FieldOffset(4)] public readonly uint Time;
        [FieldOffset(12)] public readonly byte WindowChange;
        [FieldOffset(12)] public readonly uint Mouse;
        [FieldOffset(16)] public readonly byte Button;
        [FieldOffset(20)] public readonly int X;
        [FieldOffset(24)] public readonly int Y;
        [FieldOffset(28)] public readonly int MovedX;
        [FieldOffset(32)] public readonly int MovedY;
        [FieldOffset(28)] public readonly float WheelX;
        [FieldOffset(32)] public readonly float WheelY;
        [FieldOffset(16)] public readonly int ScanCode;
        [FieldOffset(20)] public readonly int KeySymbol;
        [FieldOffset(8)] public readonly long TouchDevice;
        [FieldOffset(16)] public readonly long Finger;
        [FieldOffset(24)] public readonly float FingerX;
        [FieldOffset(28)] public readonly float FingerY;
    }

    [StructLayout(LayoutKind.Sequential)]
    readonly struct DisplayMode
    {
        readonly uint format;
        readonly int width, height;
        public readonly int RefreshRate;
        readonly nint driverData;
    }

    /// <summary>
    /// The state of the left mouse button, if it was held when the window lost the focus. If it is released over another window, Linux still
    /// counts it as pressed: its next press isn't reported then, only its release.
    /// </summary>
    enum HeldButton
    {
        /// <summary>The normal state: every press and release is reported.</summary>
        None,
        Held,

        /// <summary>The button is up, but the event for its release may still arrive.</summary>
        UpForOneFrame,

        /// <summary>The button was released over another window, so its next press won't be reported.</summary>
        MissesNextPress,
    }

    readonly DesktopInput input;
    readonly MacScroll macScroll = new();
    readonly GCHandle self;
    readonly delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void> removeWatch;
    readonly delegate* unmanaged[Cdecl]<long, int> touchDeviceType;
    readonly delegate* unmanaged[Cdecl]<nint, int> displayOf;
    readonly delegate* unmanaged[Cdecl]<int, DisplayMode*, int> modeOf;
    readonly delegate* unmanaged[Cdecl]<int*, int*, uint> buttonsInWindow, buttonsAnywhere;

    bool wantsPaste, wasMaximized;
    HeldButton heldButton;

    /// <summary>Whether the window is hidden or minimised, so that no frame is visible.</summary>
    public bool IsHidden { get; private set; }

    public SdlEvents(DesktopInput input)
    {
        this.input = input;
        removeWatch = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void>)Find("SDL_DelEventWatch");
        touchDeviceType = (delegate* unmanaged[Cdecl]<long, int>)Find("SDL_GetTouchDeviceType");
        displayOf = (delegate* unmanaged[Cdecl]<nint, int>)Find("SDL_GetWindowDisplayIndex");
        modeOf = (delegate* unmanaged[Cdecl]<int, DisplayMode*, int>)Find("SDL_GetCurrentDisplayMode");
        buttonsInWindow = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetMouseState");
        buttonsAnywhere = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetGlobalMouseState");
        self = GCHandle.Alloc(this);
        var addWatch = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void>)Find("SDL_AddEventWatch");
        addWatch(&Watch, GCHandle.ToIntPtr(self));
        // A click that activates the window also counts in the game, because players usually aim at the button that resumes it.
        fixed (byte* hint = "SDL_MOUSE_FOCUS_CLICKTHROUGH"u8, yes = "1"u8)
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)Find("SDL_SetHint"))(hint, yes);
        // Lets the system turn the screen off as usual. By default, the window library prevents that even while the window is minimised. While
        // somebody plays, their input keeps the screen on.
        ((delegate* unmanaged[Cdecl]<void>)Find("SDL_EnableScreenSaver"))();
    }

    /// <summary>
    /// Checks whether a mouse button that was held when the window lost the focus has been released elsewhere. Call this in each frame,
    /// before the input is passed on.
    /// </summary>
    public void CheckButtonReleasedOutside()
    {
        if (heldButton is not (HeldButton.Held or HeldButton.UpForOneFrame)) return;
        // Once the button is up, each frame leads to the next state in the order of the enumeration.
        heldButton = IsLeftButtonDown ? HeldButton.Held : heldButton + 1;
    }

    /// <summary>Returns the monitor that shows the window, and its refresh rate; 60 if that is unknown.</summary>
    public (int Number, int RefreshRate) MonitorOf(nint window)
    {
        int monitor = Math.Max(displayOf(window), 0);
        DisplayMode mode;
        return (monitor, modeOf(monitor, &mode) == 0 && mode.RefreshRate is >= 30 and <= 1000 ? mode.RefreshRate : 60);
    }

    /// <summary>Returns the pixel density of a monitor; 0 if unknown.</summary>
    public float DotsPerInch(int monitor)
    {
        var densityOf = (delegate* unmanaged[Cdecl]<int, float*, float*, float*, int>)Find("SDL_GetDisplayDPI");
        float horizontal;
        return densityOf(monitor, null, &horizontal, null) == 0 && horizontal is >= 50 and <= 1000 ? horizontal : 0;
    }

    /// <summary>Sets for how many refreshes of the monitor each frame is shown, if the driver supports it.</summary>
    public void SetSwapInterval(int refreshes) => ((delegate* unmanaged[Cdecl]<int, int>)Find("SDL_GL_SetSwapInterval"))(refreshes);

    /// <summary>Toggles full screen. Remembers a maximised window as such, because the window library would only restore its size.</summary>
    public void ToggleFullScreen(nint window)
    {
        uint state = ((delegate* unmanaged[Cdecl]<nint, uint>)Find("SDL_GetWindowFlags"))(window);
        bool isFull = (state & FullScreen) != 0;
        if (!isFull) wasMaximized = (state & Maximized) != 0;
        ((delegate* unmanaged[Cdecl]<nint, uint, int>)Find("SDL_SetWindowFullscreen"))(window, isFull ? 0 : FullScreen);
        if (isFull && wasMaximized) ((delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_MaximizeWindow"))(window);
    }

    /// <summary>Whether keys are used for shortcuts at the moment, so that they don't type text.</summary>
    bool IsCommandHeld
    {
        get
        {
            int modifiers = ((delegate* unmanaged[Cdecl]<int>)Find("SDL_GetModState"))();
            // Some systems report AltGr as Ctrl and Alt.
            return (modifiers & (Control | Command)) != 0 && (modifiers & AltGr) == 0;
        }
    }

    /// <summary>Returns the text that the player has pasted since the last call.</summary>
    public string TakePasted()
    {
        if (!wantsPaste) return "";
        wantsPaste = false;
        var text = ((delegate* unmanaged[Cdecl]<nint>)Find("SDL_GetClipboardText"))();
        string copy = Marshal.PtrToStringUTF8(text) ?? "";
        ((delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_free"))(text);
        return copy;
    }

    /// <summary>Copies text to the system's clipboard.</summary>
    public void Copy(string text)
    {
        nint bytes = Marshal.StringToCoTaskMemUTF8(text);
        ((delegate* unmanaged[Cdecl]<nint, int>)Find("SDL_SetClipboardText"))(bytes);
        Marshal.FreeCoTaskMem(bytes);
    }

    public void Dispose()
    {
        removeWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Watch(nint self, Event* sdlEvent)
    {
        ((SdlEvents)GCHandle.FromIntPtr(self).Target!).Handle(sdlEvent);
        // SDL ignores the result.
        return 1;
    }

    void Handle(Event* pointer)
    {
        ref readonly var sdlEvent = ref *pointer;
        switch (sdlEvent.Type)
        {
            case WindowEvent: HandleWindow(sdlEvent.WindowChange); break;
            case KeyDown when IsCommandHeld: HandleShortcut(KeyboardLayout.LetterOf(sdlEvent.KeySymbol, sdlEvent.ScanCode)); break;
            case KeyDown: input.MarkKeyPress(); break;
            case TextInput when !IsCommandHeld: input.Type(Marshal.PtrToStringUTF8((nint)pointer + TextOffset) ?? ""); break;
            case MouseMotion or MouseDown or MouseUp when sdlEvent.Mouse == MouseFromTouch: break;
            case MouseMotion:
                // The unreported press happened where the mouse was before it moved.
                if (heldButton == HeldButton.MissesNextPress && IsLeftButtonDown)
                    ResetHeldButton(sdlEvent.X - sdlEvent.MovedX, sdlEvent.Y - sdlEvent.MovedY);
                input.MouseMoved(sdlEvent.X, sdlEvent.Y);
                break;
            case MouseDown: input.MouseButton(sdlEvent.Button, isDown: true, sdlEvent.X, sdlEvent.Y); break;
            case MouseUp:
                if (sdlEvent.Button == LeftButton) ResetHeldButton(sdlEvent.X, sdlEvent.Y);
                input.MouseButton(sdlEvent.Button, isDown: false, sdlEvent.X, sdlEvent.Y);
                break;
            case MouseWheel:
                var notches = new Vector2(sdlEvent.WheelX, sdlEvent.WheelY);
                input.Wheel(OperatingSystem.IsMacOS() ? macScroll.ToNotches(notches, sdlEvent.Time) : notches);
                break;
            // Trackpads report fingers, too, but they already move the mouse.
            case FingerDown or FingerUp or FingerMotion when touchDeviceType(sdlEvent.TouchDevice) != DirectTouch: break;
            case FingerDown: input.FingerDown(sdlEvent.Finger, sdlEvent.FingerX, sdlEvent.FingerY); break;
            case FingerUp: input.FingerUp(sdlEvent.Finger, sdlEvent.FingerX, sdlEvent.FingerY); break;
            case FingerMotion: input.FingerMoved(sdlEvent.Finger, sdlEvent.FingerX, sdlEvent.FingerY); break;
        }
    }

    // Each button has a bit in the mask. For the left one, the mask's value happens to be the button's number.
    bool IsLeftButtonDown => (buttonsAnywhere(null, null) & LeftButton) != 0;

    /// <summary>Returns to the normal state. If a press of the button wasn't reported, passes it on first.</summary>
    void ResetHeldButton(int x, int y)
    {
        if (heldButton == HeldButton.MissesNextPress) input.MouseButton(LeftButton, isDown: true, x, y);
        heldButton = HeldButton.None;
    }

    void HandleShortcut(char letter)
    {
        input.MarkKeyPress();
        if (letter == 'a') input.SelectAll();
        // Reading the clipboard lets further events in, so it has to wait until the current ones have been handled.
        if (letter == 'v') wantsPaste = true;
    }

    void HandleWindow(byte change)
    {
        if (change is WindowHidden or WindowMinimized) IsHidden = true;
        if (change is WindowShown or WindowRestored or WindowMaximized) IsHidden = false;
        if (change == WindowLeave) input.MouseExited();
        if (change != WindowFocusLost) return;
        // The window isn't notified any more when buttons and keys are released.
        input.Release();
        if (OperatingSystem.IsLinux() && (buttonsInWindow(null, null) & LeftButton) != 0) heldButton = HeldButton.Held;
    }
}
