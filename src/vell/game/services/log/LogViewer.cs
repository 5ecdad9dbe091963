namespace Vell.Game.Services;

/// <summary>
/// Keeps the last entries of the log in builds for testers. F12 shows them, over whatever the game is doing.
/// </summary>
public sealed class LogViewer : Component
{
    public const string Template = "Prefabs/Reporter";
    const int Limit = 500;

    readonly Lock entriesLock = new();
    readonly Queue<LogEntry> entries = new();

    internal LogWindow? Window { get; private set; }

    /// <summary>Grows with every entry.</summary>
    public int Version { get; private set; }

    /// <summary>The newest first.</summary>
    public LogEntry[] GetEntries(bool onlyProblems)
    {
        lock (entriesLock) return [.. entries.Where(entry => !onlyProblems || entry.Type != LogType.Log).Reverse()];
    }

    public void Clear()
    {
        lock (entriesLock)
        {
            entries.Clear();
            Version++;
        }
    }

    public void Toggle()
    {
        // Most runs never look at it, so it is only made for those who do.
        if (!Window.IsAlive()) Window = World.Container.Instantiator.Copy(World.Resources.Load<SceneObject>(LogWindow.Template)).Get<LogWindow>()!;
        else Window.Object.SetActive(!Window.Object.IsActive);
        Window.Viewer = this;
    }

    protected override void Created() => World.Log.OnEntry += AddEntry;

    protected override void Frame()
    {
        if (World.Input.KeysPressed.Contains(Key.F12)) Toggle();
    }

    protected override void Destroyed()
    {
        World.Log.OnEntry -= AddEntry;
        if (Window.IsAlive()) Window.Object.Destroy();
    }

    // Comes from any thread.
    internal void AddEntry(LogEntry entry)
    {
        lock (entriesLock)
        {
            if (entries.Count == Limit) entries.Dequeue();
            // What it speaks of may be gone from the game by now, and is not kept alive for this.
            entries.Enqueue(entry with { Context = null });
            Version++;
        }
    }

    [Template(Template)]
    static void Build(TemplateNode node) => node.Add<LogViewer>();
}
