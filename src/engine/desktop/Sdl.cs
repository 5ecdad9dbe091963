using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>The layer below the window library, which brings it along.</summary>
static unsafe class Sdl
{
    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Area
    {
        public readonly int Left, Top, Width, Height;
    }

    public static nint Find(string function) => NativeLibrary.GetExport(library, function);

    /// <summary>
    /// How high a window in the middle of the first monitor may be before the system's bars cover some of it. On laptops that enlarge
    /// everything, a task bar takes up to 8 %.
    /// </summary>
    public static int FreeHeight()
    {
        Area monitor, free;
        ((delegate* unmanaged[Cdecl]<int, Area*, int>)Find("SDL_GetDisplayBounds"))(0, &monitor);
        ((delegate* unmanaged[Cdecl]<int, Area*, int>)Find("SDL_GetDisplayUsableBounds"))(0, &free);
        int above = free.Top - monitor.Top, below = monitor.Height - above - free.Height;
        return monitor.Height - 2 * Math.Max(above, below);
    }
}
