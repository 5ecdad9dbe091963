using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Sets the drag threshold of the event system on the same object in proportion to the screen's diagonal.</summary>
public sealed class ScreenSizeDragThreshold : VantrelInitializableBehaviour
{
    /// <summary>In inches, for each inch of the diagonal.</summary>
    [Authored] public float ThresholdInInches = .2f;

    protected override void Initialized()
    {
        base.Initialized();
        var screen = World.Screen;
        if (Get<EventSystem>() is not { } events || screen.DotsPerInch <= 0) return;
        // In pixels, like the diagonal. The density cancels out; it only has to be known, as otherwise the usual threshold stays.
        int threshold = (int)MathF.Round(new Vector2(screen.Width, screen.Height).Length() * ThresholdInInches);
        Snitch.Log($"Setting Drag Threshold to {threshold}");
        events.DragThreshold = threshold;
    }
}
