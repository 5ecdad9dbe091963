namespace Vell.Framework.Presentation;

/// <summary>Shows one tooltip at a time.</summary>
public sealed class TooltipService
{
    TooltipWindow? current;

    /// <summary>Which kind of window, what it points at, and what it says.</summary>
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
