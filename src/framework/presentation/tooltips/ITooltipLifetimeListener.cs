namespace Vell.Framework.Presentation;

/// <summary>A component on or below a tooltip's window, which it fills from the payload when the tooltip is shown.</summary>
public interface ITooltipLifetimeListener
{
    void TooltipActivated(TooltipWindow.Config config);
    void TooltipDeactivated();
}
