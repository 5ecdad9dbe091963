namespace Vell.Framework.Presentation;

public enum ScrollAgentInputParadigm
{
    /// <summary>Only the first button moves anything.</summary>
    Mouse = 0,
    TouchScreen = 1,
}

public interface IScrollAgentConfigurationService
{
    /// <summary>The content stays in the middle from left to right.</summary>
    bool PermitHorizontalLock { get; }
    bool PermitVerticalLock { get; }

    /// <summary>Nothing stretches beyond the content's edges.</summary>
    bool HardClamp { get; }
    bool PermitPanning { get; }
    bool PermitZooming { get; }

    /// <summary>Off: the smallest movement of a finger is a drag.</summary>
    bool UseDragThreshold { get; }
    ScrollAgentInputParadigm InputParadigm { get; }

    /// <summary>Units per second that a glide loses in each second.</summary>
    float TranslationDeceleration { get; }

    /// <summary>The point of the view that stands for the frame's position: from (0, 0), its lower left corner, to (1, 1).</summary>
    Vector2 FocusAnchorPoint { get; }
}
