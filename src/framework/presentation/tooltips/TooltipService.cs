namespace Vell.Framework.Presentation;

/// <summary>Shows one tooltip at a time.</summary>
public sealed class TooltipService
{
    TooltipWindow? current;

    /// <summary>The tooltip's position on the screen, the pool for its kind of window, and its content.</summary>
    public sealed record Config(IScreenSpaceLocator Locator, TooltipWindow.Pool Pool, IVantrelWrapper Payload);

    public void ActivateTooltip(Config config)
    {
        ClearTooltip();
        current = config.Pool.Spawn(new(config.Locator, config.Payload));
    }

    public void ClearTooltip()
    {
        current.IfAlive()?.Finish();
        current = null;
    }
}
