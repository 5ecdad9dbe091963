using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Beside the event system: a finger may stray the same way on every screen before its press becomes a drag.</summary>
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
