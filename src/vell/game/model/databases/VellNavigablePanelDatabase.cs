namespace Vell.Game.Model;

/// <summary>The tabs of the main menu.</summary>
public sealed class VellNavigablePanelDatabase(Resources resources)
{
    const string Folder = "ScriptableObjects/NavigablePanels";

    /// <summary>In the order of the tabs.</summary>
    public IReadOnlyList<NavigablePanelScriptable> AllPanels { get; } =
        [.. resources.LoadAll<NavigablePanelScriptable>(Folder).OrderBy(panel => panel.SortingIndex)];

    public NavigablePanelScriptable? Home { get; } = resources.TryLoad<NavigablePanelScriptable>(Folder + "/Home");
    public NavigablePanelScriptable? Play { get; } = resources.TryLoad<NavigablePanelScriptable>(Folder + "/Play");
    public NavigablePanelScriptable? Team { get; } = resources.TryLoad<NavigablePanelScriptable>(Folder + "/Team");
    public NavigablePanelScriptable? Shop { get; } = resources.TryLoad<NavigablePanelScriptable>(Folder + "/Shop");
    public NavigablePanelScriptable? Options { get; } = resources.TryLoad<NavigablePanelScriptable>(Folder + "/Options");
}
