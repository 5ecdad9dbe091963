namespace Vell.Engine;

/// <summary>A game that a host runs frame by frame. The host is a desktop window, or code that steps the game itself.</summary>
public interface IGame
{
    /// <summary>The frame rate that the game asks for, in frames per second; -1 leaves it to the screen.</summary>
    int TargetFrameRate { get; }

    /// <summary>Runs one frame and draws it into <paramref name="frame"/>, which is passed in empty.</summary>
    void Frame(double elapsedSeconds, InputState input, RenderFrame frame, ScreenInfo screen);

    /// <summary>Called with true when the player hides the window, and with false when it is shown again. No frame runs in between.</summary>
    void Pause(bool paused);

    /// <summary>Called last, when the program ends. Save everything here that must not be lost.</summary>
    void Quit();
}
