namespace Vell.Framework.Presentation;

/// <summary>On or below a tooltip's window: fills it from the payload when it is shown.</summary>
public interface ITooltipLifetimeListener
{
    void TooltipActivated(TooltipWindow.Config config);
    void TooltipDeactivated();
}
