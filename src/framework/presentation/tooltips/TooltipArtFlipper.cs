/*
 * Negates the X scale of the listed transforms while a tooltip that asks for it is shown, and puts
 * the remembered scales back on deactivation, so that a reused window starts unmirrored.
 */
namespace Vell.Framework.Presentation;

/// <summary>Mirrors parts of the window if the payload requests it.</summary>
public sealed class TooltipArtFlipper : Component, ITooltipLifetimeListener
{
    [Authored] public List<Transform> artToFlip = [];

    readonly List<Vector3> oldScaleList = [];

    public void TooltipActivated(TooltipWindow.Config config)
    {
        if (!config.Payload.TryResolve<TooltipArtFlip>(out var art, optional: true) || !art.Flip) return;
        foreach (var transform in artToFlip)
        {
            oldScaleList.Add(transform.LocalScale);
            transform.LocalScale *= new Vector3(-1, 1, 1);
        }
    }

    public void TooltipDeactivated()
    {
        // Entry i belongs to artToFlip[i], so that list must keep its order while the window is
        // shown. Without a flip, nothing is restored.
        for (int i = 0; i < oldScaleList.Count; i++) artToFlip[i].LocalScale = oldScaleList[i];
        oldScaleList.Clear();
    }
}
