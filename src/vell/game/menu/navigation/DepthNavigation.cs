using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Base class of the navigation in all scenes: manages screens that lie in front of others.</summary>
public abstract class DepthNavigation : VantrelInitializableBehaviour, IPanelNavigationController
{
    readonly Stack<IDepthPanel> panelStack = [];
    readonly LensManager<AnimationSpeedLens> panelAnimationSpeedManager = new();

    protected IReadOnlyCollection<IDepthPanel> PanelStack => panelStack;
    protected IDepthPanel? TopPanel => panelStack.TryPeek(out var top) ? top : null;

    public float GetPanelAnimationRate() => panelAnimationSpeedManager.Winner(static lens => lens.Priority)?.SpeedMultiplier ?? 1;

    public void PushDepthPanel(IDepthPanel panel) => panelStack.Push(panel);

    public void PopPanel()
    {
        if (panelStack.TryPop(out var top)) top.Cancel();
    }

    public abstract IDiscernibleValue<bool>? GetHighlight();

    public AnimationSpeedLens RequestLens(int priority, float speedMultiplier)
    {
        var lens = panelAnimationSpeedManager.CreateLens();
        (lens.Priority, lens.SpeedMultiplier) = (priority, speedMultiplier);
        return lens;
    }

    // The previous scene may have been left while the game was paused.
    protected override void Initialized() => World.Time.Scale = 1;
}
