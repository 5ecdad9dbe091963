using Vell.App.Debug;

namespace Vell.App;

/// <summary>The whole game, for a window or for code that steps it.</summary>
public sealed class VellGame : IGame
{
    readonly Stack<IDisposable> outputs = new();

    public VellGame(int? seed = null)
    {
        World = new(seed: seed);
        World.Log.OnEntry += static entry =>
        {
            if (entry.Type != LogType.Log) Console.Error.WriteLine(entry.Error == null ? entry.Text : $"{entry.Text}\n{entry.Error}");
        };
        foreach (var scene in Scenes) World.Scenes.Register(scene);
    }

    /// <summary>Every scene that can be loaded.</summary>
    public static SceneDefinition[] Scenes { get; } = [Gallery.Scene, BoardScene.Definition, DuelScene.Definition];

    public World World { get; }

    /// <summary>Something that reads the world from outside, such as the sound's output; it ends just before the world does.</summary>
    public void Connect(IDisposable output) => outputs.Push(output);

    public void Frame(double elapsedSeconds, InputState input, RenderFrame frame, ScreenInfo screen)
    {
        World.Screen = screen;
        World.Frame(elapsedSeconds, input, frame);
    }

    public void Pause(bool paused) => World.Pause(paused);

    public void Quit()
    {
        while (outputs.Count > 0) outputs.Pop().Dispose();
        World.Dispose();
    }
}
