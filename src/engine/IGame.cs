namespace Vell.Engine;

/// <summary>What a host runs: a window on the desktop, or code that steps it.</summary>
public interface IGame
{
    /// <summary>How many frames a second it wants; -1 leaves it to the screen.</summary>
    int TargetFrameRate { get; }

    /// <summary>One step and its picture. <paramref name="frame"/> comes empty.</summary>
    void Frame(double elapsedSeconds, InputState input, RenderFrame frame, ScreenInfo screen);

    /// <summary>The player put the window away, or came back to it; no frames come in between.</summary>
    void Pause(bool paused);

    /// <summary>The last call: store what must not be lost.</summary>
    void Quit();
}
