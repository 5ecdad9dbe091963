using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Sets the drag threshold of the event system on the same object to a physical distance, which is the same on every screen.</summary>
public sealed class PhysicalDragThreshold : VantrelInitializableBehaviour
{
    [Authored] public float ThresholdInInches = .2f;

    protected override void Initialized()
    {
        base.Initialized();
        if (Get<EventSystem>() is { } events && World.Screen.DotsPerInch > 0)
            events.DragThreshold = (int)MathF.Round(World.Screen.DotsPerInch * ThresholdInInches);
    }
}
