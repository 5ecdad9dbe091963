namespace Vell.Engine.Testing;

/// <summary>A world without a window, whose frames the test runs itself. Logged errors fail the test unless <see cref="ExpectsErrors"/> is set.</summary>
public sealed class TestWorld : IDisposable
{
    /// <param name="clock">Null for a clock that advances with the frames. Each frame then waits for all background work, such as requests.</param>
    public TestWorld(int seed = 1, TimeProvider? clock = null)
    {
        World = new World(clock ?? new ManualClock(), seed);
        World.Log.OnEntry += Entries.Add;
        Scene = World.Scenes.CreateEmpty("Test");
    }

    public World World { get; }
    public Scene Scene { get; }
    public List<LogEntry> Entries { get; } = [];

    /// <summary>Set by tests that expect errors and check <see cref="Entries"/> themselves.</summary>
    public bool ExpectsErrors { get; set; }

    public T Add<T>(string name = "Object", Action<T>? prepare = null) where T : Component, new() => Scene.Create(name).Add(prepare);

    /// <param name="seconds">The length of each frame.</param>
    public void Step(int frames = 1, double seconds = 1 / 60d)
    {
        for (int i = 0; i < frames; i++) World.Frame(seconds);
    }

    /// <summary>Runs frames for the given time.</summary>
    /// <param name="frame">The length of each frame.</param>
    public void RunSeconds(double seconds, double frame = 1 / 60d)
    {
        // A rounding error must not add another frame.
        const double Tolerance = 1e-9;
        Step((int)Math.Ceiling(seconds / frame - Tolerance), frame);
    }

    public void Dispose()
    {
        World.Dispose();
        if (ExpectsErrors) return;
        var error = Entries.Find(entry => entry.Type is LogType.Error or LogType.Exception or LogType.Assert);
        if (error.Text != null) throw new InvalidOperationException($"The world logged: {error.Text}\n{error.Error}", error.Error);
    }
}
