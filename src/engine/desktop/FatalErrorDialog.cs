using System.Runtime.InteropServices;
using System.Text;

namespace Vell.Engine;

/// <summary>
/// A system message box that shows why the program ends, for players without a console. It needs neither the game nor a graphics driver.
/// </summary>
public static unsafe partial class FatalErrorDialog
{
    const uint Error = 0x10, InFront = 0x10000;

    /// <summary>Whether an exception is ending the program. The game pauses then, because progress made behind the message box would be lost.</summary>
    internal static bool HasFatalError { get; private set; }

    /// <summary>Shows the message box from now on if an unhandled exception ends the program.</summary>
    public static void ShowOnUnhandledException(string title) => AppDomain.CurrentDomain.UnhandledException += (_, e) =>
    {
        HasFatalError = true;
        // The runtime itself only writes the exception after the player has closed the message box.
        ErrorOutput.Write(e.ExceptionObject.ToString()!);
        Show(title, Explain((Exception)e.ExceptionObject, title));
    };

    /// <summary>Shows the message box and returns when the player has closed it.</summary>
    public static void Show(string title, string text)
    {
        // An incomplete copy of the game may lack SDL, so Windows uses its own function.
        if (OperatingSystem.IsWindows()) ShowOnWindows(0, text, title, Error | InFront);
        else
            fixed (byte* titleText = Encoding.UTF8.GetBytes(title + '\0'), messageText = Encoding.UTF8.GetBytes(text + '\0'))
                ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)Sdl.Find("SDL_ShowSimpleMessageBox"))(Error, titleText, messageText, 0);
    }

    // Compares the name, because the library that defines the exception may be what is missing.
    static string Explain(Exception error, string title) => error.GetType().Name == "NoSuitableGraphicsDeviceException"
        ? "The graphics driver of this computer is missing or too old. Please install the newest one."
        : $"{title} can't go on: {error.GetBaseException().Message}\n\nIf something is missing, copy or unpack the whole game again.";

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint kind);
}
