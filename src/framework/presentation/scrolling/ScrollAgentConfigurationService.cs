/*
 * Holds settings that ScrollAgent reads anew at each use, so changes apply at once.
 */
namespace Vell.Framework.Presentation;

/// <summary>A configuration that is created in code.</summary>
public sealed class ScrollAgentConfigurationService : IScrollAgentConfigurationService
{
    public bool PermitHorizontalLock { get; set; }
    public bool PermitVerticalLock { get; set; }
    public bool HardClamp { get; set; }
    public bool PermitPanning { get; set; } = true;
    public bool PermitZooming { get; set; } = true;
    public bool UseDragThreshold { get; set; } = true;
    public ScrollAgentInputParadigm InputParadigm { get; set; } = ScrollAgentInputParadigm.TouchScreen;
    /// <summary>
    /// At 0, the default, a released frame keeps its speed within its page; the agent's own
    /// fallback applies only without a configuration.
    /// </summary>
    public float TranslationDeceleration { get; set; }
    public Vector2 FocusAnchorPoint { get; set; } = new(.5f);
}
