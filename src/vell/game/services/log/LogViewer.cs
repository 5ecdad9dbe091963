namespace Vell.Game.Services;

/// <summary>Keeps the latest log entries, in builds for testers. F12 shows them in front of everything else.</summary>
public sealed class LogViewer : Component
{
    public const string Template = "Prefabs/Reporter";
    const int MaxEntries = 500;

    readonly Lock entriesLock = new();
    readonly Queue<LogEntry> entries = new();

    internal LogWindow? Window { get; private set; }

    /// <summary>Increases with every change of the list.</summary>
    public int Version { get; private set; }

    /// <summary>Returns the newest entries first.</summary>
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
        // The window is created on first use, because most runs never show it.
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

    // May be called from any thread.
    internal void AddEntry(LogEntry entry)
    {
        lock (entriesLock)
        {
            if (entries.Count == MaxEntries) entries.Dequeue();
            // The object that the entry refers to may be destroyed by now. The log must not keep it in memory.
            entries.Enqueue(entry with { Context = null });
            Version++;
        }
    }

    [Template(Template)]
    static void Build(TemplateNode node) => node.Add<LogViewer>();
}
