namespace Vell.Game.Menu;

/// <summary>The menu's tabs and the screens in front of them.</summary>
public abstract class PanelNavigationController : VantrelInitializableBehaviour
{
    /// <summary>The foremost screen, or else the current tab.</summary>
    public abstract IPanel CurrentPanel { get; }

    public abstract INavigablePanel GetPanel(NavigablePanelScriptable fromScriptable);

    /// <summary>Has panels come and go faster or slower while the lens lives.</summary>
    public abstract AnimationSpeedLens RequestLens(int priority, float speedMultiplier);
}
