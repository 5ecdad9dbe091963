namespace Vell.App.Debug;

// These do nothing by themselves: who looks through a scene finds by them what is there for testers.

/// <summary>Something stands here instead of what players get.</summary>
public sealed class Override : VantrelInitializableBehaviour;

/// <summary>Of no use to testers.</summary>
public sealed class DebugHideOnTesterBuild : Component;

/// <summary>The scene should open another screen than the one that waits.</summary>
public sealed class OverridePendingNavigablePanel : VantrelInitializableBehaviour
{
    [Authored] public bool doOverride = true;
    [Authored] public NavigablePanelScriptable? overrideTo;
}
