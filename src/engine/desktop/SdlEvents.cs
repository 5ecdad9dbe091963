using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Vell.Engine.DesktopInput;
using static Vell.Engine.Sdl;

namespace Vell.Engine;

/// <summary>
/// Mouse, touch and window events as they arrive. The window library only tells the mouse's state once per frame, which loses quick taps,
/// and knows no touch screen at all; so this listens to the layer below it, which it has loaded anyway.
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

    [StructLayout(LayoutKind.Explicit)]
    readonly struct Event
    {
        [FieldOffset(0)] public readonly uint Type;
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
    /// On Linux a mouse button that was held while the player turned away, and let go of over another window, goes on counting as pressed.
    /// Nobody tells of its next press then, only of its end.
    /// </summary>
    enum HeldAway { No, Held, Up, Released }

    readonly DesktopInput input;
    readonly GCHandle self;
    readonly delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void> removeWatch;
    readonly delegate* unmanaged[Cdecl]<long, int> touchDeviceType;
    readonly delegate* unmanaged[Cdecl]<nint, int> displayOf;
    readonly delegate* unmanaged[Cdecl]<int, DisplayMode*, int> modeOf;
    readonly delegate* unmanaged[Cdecl]<int*, int*, uint> buttonsHere, buttonsAnywhere;

    bool wantsPaste, wasMaximized;
    HeldAway heldAway;

    /// <summary>The window is put away: nobody sees a picture.</summary>
    public bool IsHidden { get; private set; }

    public SdlEvents(DesktopInput input)
    {
        this.input = input;
        removeWatch = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void>)Find("SDL_DelEventWatch");
        touchDeviceType = (delegate* unmanaged[Cdecl]<long, int>)Find("SDL_GetTouchDeviceType");
        displayOf = (delegate* unmanaged[Cdecl]<nint, int>)Find("SDL_GetWindowDisplayIndex");
        modeOf = (delegate* unmanaged[Cdecl]<int, DisplayMode*, int>)Find("SDL_GetCurrentDisplayMode");
        buttonsHere = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetMouseState");
        buttonsAnywhere = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetGlobalMouseState");
        self = GCHandle.Alloc(this);
        var addWatch = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, Event*, int>, nint, void>)Find("SDL_AddEventWatch");
        addWatch(&Watch, GCHandle.ToIntPtr(self));
        // Who comes back by a click means what is there: mostly the button that goes on.
        fixed (byte* hint = "SDL_MOUSE_FOCUS_CLICKTHROUGH"u8, yes = "1"u8)
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)Find("SDL_SetHint"))(hint, yes);
    }

    /// <summary>To be called in each frame, before the input is handed on.</summary>
    public void WatchHeldButton()
    {
        if (heldAway is not (HeldAway.Held or HeldAway.Up)) return;
        // The first time that it is up, the event that says so may still be on its way.
        heldAway = IsLeftButtonDown ? HeldAway.Held : heldAway + 1;
    }

    /// <summary>The monitor that shows the window, and its pictures per second.</summary>
    public (int Number, int RefreshRate) MonitorOf(nint window)
    {
        int monitor = Math.Max(displayOf(window), 0);
        DisplayMode mode;
        return (monitor, modeOf(monitor, &mode) == 0 && mode.RefreshRate is >= 30 and <= 1000 ? mode.RefreshRate : 60);
    }

    /// <summary>Of a monitor; 0: unknown.</summary>
    public float DotsPerInch(int monitor)
    {
        var densityOf = (delegate* unmanaged[Cdecl]<int, float*, float*, float*, int>)Find("SDL_GetDisplayDPI");
        float horizontal;
        return densityOf(monitor, null, &horizontal, null) == 0 && horizontal is >= 50 and <= 1000 ? horizontal : 0;
    }

    /// <summary>Each frame stays for this many pictures of the monitor, where the driver can do it.</summary>
    public void SetSwapInterval(int pictures) => ((delegate* unmanaged[Cdecl]<int, int>)Find("SDL_GL_SetSwapInterval"))(pictures);

    /// <summary>And back to how the window was; the window library would take a maximised one for one of that size.</summary>
    public void ToggleFullScreen(nint window)
    {
        uint state = ((delegate* unmanaged[Cdecl]<nint, uint>)Find("SDL_GetWindowFlags"))(window);
        bool isFull = (state & FullScreen) != 0;
        if (!isFull) wasMaximized = (state & Maximized) != 0;
        ((delegate* unmanaged[Cdecl]<nint, uint, int>)Find("SDL_SetWindowFullscreen"))(window, isFull ? 0 : FullScreen);
        if (isFull && wasMaximized) ((delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_MaximizeWindow"))(window);
    }

    /// <summary>Keys are meant as shortcuts now, and what they type is no text.</summary>
    bool IsCommandHeld
    {
        get
        {
            int held = ((delegate* unmanaged[Cdecl]<int>)Find("SDL_GetModState"))();
            // Some systems report the key for further characters as Ctrl and Alt.
            return (held & (Control | Command)) != 0 && (held & AltGr) == 0;
        }
    }

    /// <summary>What the player has pasted since the last call.</summary>
    public string TakePasted()
    {
        if (!wantsPaste) return "";
        wantsPaste = false;
        var text = ((delegate* unmanaged[Cdecl]<nint>)Find("SDL_GetClipboardText"))();
        string copy = Marshal.PtrToStringUTF8(text) ?? "";
        ((delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_free"))(text);
        return copy;
    }

    /// <summary>What the player pastes from now on, here and elsewhere.</summary>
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
    static int Watch(nint self, Event* next)
    {
        ((SdlEvents)GCHandle.FromIntPtr(self).Target!).Handle(next);
        return 1;
    }

    void Handle(Event* at)
    {
        ref readonly var next = ref *at;
        switch (next.Type)
        {
            case WindowEvent: HandleWindow(next.WindowChange); break;
            case KeyDown when IsCommandHeld: HandleShortcut(KeyboardLayout.LetterOf(next.KeySymbol, next.ScanCode)); break;
            case KeyDown: input.AnnounceKey(); break;
            case TextInput when !IsCommandHeld: input.Type(Marshal.PtrToStringUTF8((nint)at + TextOffset) ?? ""); break;
            case MouseMotion or MouseDown or MouseUp when next.Mouse == MouseFromTouch: break;
            case MouseMotion:
                if (heldAway == HeldAway.Released && IsLeftButtonDown) PressAgain(next.X - next.MovedX, next.Y - next.MovedY);
                input.MouseMoved(next.X, next.Y);
                break;
            case MouseDown: input.MouseButton(next.Button, true, next.X, next.Y); break;
            case MouseUp:
                if (next.Button == LeftButton) PressAgain(next.X, next.Y);
                input.MouseButton(next.Button, false, next.X, next.Y);
                break;
            case MouseWheel: input.Wheel(next.WheelX, next.WheelY); break;
            // Track pads report fingers, too, but they move the mouse.
            case FingerDown or FingerUp or FingerMotion when touchDeviceType(next.TouchDevice) != DirectTouch: break;
            case FingerDown: input.FingerDown(next.Finger, next.FingerX, next.FingerY); break;
            case FingerUp: input.FingerUp(next.Finger, next.FingerX, next.FingerY); break;
            case FingerMotion: input.FingerMoved(next.Finger, next.FingerX, next.FingerY); break;
        }
    }

    bool IsLeftButtonDown => (buttonsAnywhere(null, null) & LeftButton) != 0;

    void PressAgain(int x, int y)
    {
        if (heldAway == HeldAway.Released) input.MouseButton(LeftButton, true, x, y);
        heldAway = HeldAway.No;
    }

    void HandleShortcut(char letter)
    {
        input.AnnounceKey();
        if (letter == 'a') input.SelectAll();
        // Asking for the text lets further events in, which has to wait until these are dealt with.
        if (letter == 'v') wantsPaste = true;
    }

    void HandleWindow(byte change)
    {
        if (change is WindowHidden or WindowMinimized) IsHidden = true;
        if (change is WindowShown or WindowRestored or WindowMaximized) IsHidden = false;
        if (change == WindowLeave) input.MouseExited();
        if (change != WindowFocusLost) return;
        // Nobody says any more when the button is let go of.
        input.Release();
        if (OperatingSystem.IsLinux() && (buttonsHere(null, null) & LeftButton) != 0) heldAway = HeldAway.Held;
    }
}
