using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Sets the drag threshold of the event system on the same object to a physical distance, which is the same on every screen.</summary>
public sealed class PhysicalDragThreshold : VantrelInitializableBehaviour
{
    [Authored] public float ThresholdInInches = .2f;

    /// <summary>The pixel density for which the threshold is set. It changes when the player moves the window to another monitor.</summary>
    float dotsPerInch;

    protected override void Frame()
    {
        float currentDensity = World.Screen.DotsPerInch;
        if (currentDensity == dotsPerInch || currentDensity <= 0 || Get<EventSystem>() is not { } events) return;
        dotsPerInch = currentDensity;
        events.DragThreshold = (int)MathF.Round(dotsPerInch * ThresholdInInches);
    }
}
