using System.Runtime.InteropServices;
using System.Text;

namespace Vell.Engine;

/// <summary>Says why the program ends in a window of the system's own, for players without a console. It needs no game and no graphics driver.</summary>
public static unsafe partial class FatalErrorDialog
{
    const uint Error = 0x10, InFront = 0x10000;

    /// <summary>What is still played behind them would be lost.</summary>
    internal static bool HasBegun { get; private set; }

    /// <summary>From now on, whatever ends the program.</summary>
    public static void ShowOnUnhandledException(string title) => AppDomain.CurrentDomain.UnhandledException += (_, end) =>
    {
        HasBegun = true;
        // The runtime says it only once the player has closed the window.
        ErrorOutput.Write(end.ExceptionObject.ToString()!);
        Show(title, Explain((Exception)end.ExceptionObject, title));
    };

    /// <summary>Comes back when the player has read it.</summary>
    public static void Show(string title, string text)
    {
        // Half a copy of the game may lack the other library.
        if (OperatingSystem.IsWindows()) ShowOnWindows(0, text, title, Error | InFront);
        else
            fixed (byte* titleText = Encoding.UTF8.GetBytes(title + '\0'), wholeText = Encoding.UTF8.GetBytes(text + '\0'))
                ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)Sdl.Find("SDL_ShowSimpleMessageBox"))(Error, titleText, wholeText, 0);
    }

    // By its name, because the library that throws it may be what is missing.
    static string Explain(Exception error, string title) => error.GetType().Name == "NoSuitableGraphicsDeviceException"
        ? "The graphics driver of this computer is missing or too old. Please install the newest one."
        : $"{title} can't go on: {error.GetBaseException().Message}\n\nIf something is missing, copy or unpack the whole game again.";

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint kind);
}
