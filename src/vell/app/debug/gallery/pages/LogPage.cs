using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>The log view for testers, with entries of every kind.</summary>
sealed class LogPage : GalleryPage
{
    public override string Name => "Log";

    public override void Build(TemplateNode page) => page.Add<LogViewer>();

    public override void Opened(SceneObject page)
    {
        var viewer = page.Get<LogViewer>()!;
        // Adds the entries directly to the view: a tour would count errors in the real log as its own.
        for (int i = 1; i <= 12; i++) viewer.AddEntry(new(LogType.Log, $"Loaded bundle {i} of 12", Error: null, Context: null));
        viewer.AddEntry(new(LogType.Log, "<color=lime>Finished request for sync panel!</color>", Error: null, Context: null));
        viewer.AddEntry(new(LogType.Warning, "The request \"GetProfile\" has had no response for 4 seconds and is sent again", Error: null, Context: null));
        viewer.AddEntry(new(LogType.Exception, "IOException: No space left on device", new IOException("No space left on device"), Context: null));
        viewer.Toggle();
    }

    public override void Interact(SceneObject page) => page.Get<LogViewer>()!.Window!.rows.Transform[0].Object.Get<Button>()!.Click();
}
