namespace Vell.Framework.Presentation;

public enum ScrollAgentInputParadigm
{
    /// <summary>Only the left mouse button has an effect.</summary>
    Mouse = 0,
    TouchScreen = 1,
}

public interface IScrollAgentConfigurationService
{
    /// <summary>Whether the content can't move horizontally: it is always fixed at its centre.</summary>
    bool PermitHorizontalLock { get; }

    /// <summary>Whether the content can't move vertically: it is always fixed at its centre.</summary>
    bool PermitVerticalLock { get; }

    /// <summary>Whether the content stops exactly at its edges. If false, it can be stretched beyond them.</summary>
    bool HardClamp { get; }
    bool PermitPanning { get; }
    bool PermitZooming { get; }

    /// <summary>Whether a finger has to move a certain distance before a drag begins. If false, the smallest movement starts a drag.</summary>
    bool UseDragThreshold { get; }
    ScrollAgentInputParadigm InputParadigm { get; }

    /// <summary>The deceleration of the content after its release, in units per second squared.</summary>
    float TranslationDeceleration { get; }

    /// <summary>
    /// The point of the visible area that counts as its position, from (0, 0) at the lower left corner to (1, 1) at the upper right one.
    /// </summary>
    Vector2 FocusAnchorPoint { get; }
}
