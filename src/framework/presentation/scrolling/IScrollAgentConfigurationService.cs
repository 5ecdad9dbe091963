namespace Vell.Framework.Presentation;

public enum ScrollAgentInputParadigm
{
    /// <summary>Only the left mouse button has an effect.</summary>
    Mouse = 0,
    TouchScreen = 1,
}

public interface IScrollAgentConfigurationService
{
    /// <summary>Whether the content is fixed at its horizontal centre.</summary>
    bool PermitHorizontalLock { get; }
    bool PermitVerticalLock { get; }

    /// <summary>Whether the content stops exactly at its edges. If false, it can be stretched beyond them.</summary>
    bool HardClamp { get; }
    bool PermitPanning { get; }
    bool PermitZooming { get; }

    /// <summary>Whether a finger has to move a certain distance before a drag begins. If false, the smallest movement starts a drag.</summary>
    bool UseDragThreshold { get; }
    ScrollAgentInputParadigm InputParadigm { get; }

    /// <summary>The deceleration of a glide, in units per second squared.</summary>
    float TranslationDeceleration { get; }

    /// <summary>
    /// The point of the view that corresponds to the frame's position, from (0, 0) at the lower left corner to (1, 1) at the upper right one.
    /// </summary>
    Vector2 FocusAnchorPoint { get; }
}
