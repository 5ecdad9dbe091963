namespace Vell.App.Debug;

// Not used by the game: these components only mark the objects in a scene that concern testers.

/// <summary>Marks an object that replaces what players get.</summary>
public sealed class Override : VantrelInitializableBehaviour;

/// <summary>Marks an object that is of no use to testers.</summary>
public sealed class DebugHideOnTesterBuild : Component;

/// <summary>Marks a scene that should open another screen than the pending one.</summary>
public sealed class OverridePendingNavigablePanel : VantrelInitializableBehaviour
{
    [Authored] public bool doOverride = true;
    [Authored] public NavigablePanelScriptable? overrideTo;
}
