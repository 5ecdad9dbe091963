/*
 * Loads the menu's panels once, when it is constructed, both as a sorted list and as individual
 * panels found by name. Panels with equal sorting indexes keep their loading order.
 */
namespace Vell.Game.Model;

/// <summary>The tabs of the main menu.</summary>
public sealed class VellNavigablePanelDatabase(World world)
{
    const string Folder = "ScriptableObjects/NavigablePanels";

    /// <summary>In the order of the tabs.</summary>
    public IReadOnlyList<NavigablePanelScriptable> AllPanels { get; } =
        [.. world.Resources.LoadAll<NavigablePanelScriptable>(Folder).OrderBy(panel => panel.SortingIndex)];

    /// <summary>
    /// These depend on the asset's name in the folder, so renaming an asset leaves its property
    /// null.
    /// </summary>
    public NavigablePanelScriptable? Home { get; } = world.Resources.TryLoad<NavigablePanelScriptable>(Folder + "/Home");
    public NavigablePanelScriptable? Play { get; } = world.Resources.TryLoad<NavigablePanelScriptable>(Folder + "/Play");
    public NavigablePanelScriptable? Team { get; } = world.Resources.TryLoad<NavigablePanelScriptable>(Folder + "/Team");
    public NavigablePanelScriptable? Shop { get; } = world.Resources.TryLoad<NavigablePanelScriptable>(Folder + "/Shop");
    public NavigablePanelScriptable? Options { get; } = world.Resources.TryLoad<NavigablePanelScriptable>(Folder + "/Options");
}
