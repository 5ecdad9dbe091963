using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>Functions of SDL, which the window library is built on and brings along.</summary>
static unsafe class Sdl
{
    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Area
    {
        public readonly int Left, Top, Width, Height;
    }

    /// <summary>Whether there is a display. On Linux, windows also open without one, or if this program has no access to it.</summary>
    public static bool HasDisplay => Marshal.PtrToStringUTF8(((delegate* unmanaged[Cdecl]<nint>)Find("SDL_GetCurrentVideoDriver"))()) != "offscreen";

    public static nint Find(string function) => NativeLibrary.GetExport(library, function);

    /// <summary>
    /// Returns the height of the monitor that a new window opens on, and the greatest height of a window in its middle that the system's
    /// bars don't cover. On laptops with a scaled desktop, the task bar takes up to 8 % of the monitor.
    /// </summary>
    public static (int Monitor, int Usable) GetMonitorHeights()
    {
        int number = 0;
        // On Linux the window opens where the mouse is, elsewhere always on the first monitor.
        if (OperatingSystem.IsLinux())
        {
            int* mouse = stackalloc int[2];
            ((delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetGlobalMouseState"))(mouse, mouse + 1);
            number = Math.Max(((delegate* unmanaged[Cdecl]<int*, int>)Find("SDL_GetPointDisplayIndex"))(mouse), 0);
        }
        Area monitor, usable;
        ((delegate* unmanaged[Cdecl]<int, Area*, int>)Find("SDL_GetDisplayBounds"))(number, &monitor);
        ((delegate* unmanaged[Cdecl]<int, Area*, int>)Find("SDL_GetDisplayUsableBounds"))(number, &usable);
        int above = usable.Top - monitor.Top, below = monitor.Height - above - usable.Height;
        return (monitor.Height, monitor.Height - 2 * Math.Max(above, below));
    }
}
