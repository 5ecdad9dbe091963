namespace Vell.Framework.Presentation;

/// <summary>A configuration that is created in code.</summary>
public sealed class ScrollAgentConfigurationService : IScrollAgentConfigurationService
{
    /// <summary>Whether the content can't move horizontally: it is always fixed at its centre.</summary>
    public bool PermitHorizontalLock { get; set; }

    /// <summary>Whether the content can't move vertically: it is always fixed at its centre.</summary>
    public bool PermitVerticalLock { get; set; }

    /// <summary>Whether the content stops exactly at its edges. If false, it can be stretched beyond them.</summary>
    public bool HardClamp { get; set; }
    public bool PermitPanning { get; set; } = true;
    public bool PermitZooming { get; set; } = true;
    public bool UseDragThreshold { get; set; } = true;
    public ScrollAgentInputParadigm InputParadigm { get; set; } = ScrollAgentInputParadigm.TouchScreen;

    /// <summary>The deceleration of the content after its release, in units per second squared.</summary>
    public float TranslationDeceleration { get; set; }

    /// <summary>The point of the visible area that counts as its position, as fractions of its size. By default its centre.</summary>
    public Vector2 FocusAnchorPoint { get; set; } = new(.5f);
}
