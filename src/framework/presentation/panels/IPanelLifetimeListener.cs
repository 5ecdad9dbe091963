namespace Kestra.Vantrel;

/// <summary>Notified when a panel, tab or modal is shown and hidden.</summary>
public interface IPanelLifetimeListener
{
    void BeforeActivation(PanelActivationContext context);
    void AfterActivation(PanelActivationContext context);
    void BeforeInactivation(PanelDeactivationContext context);
    void AfterInactivation(PanelDeactivationContext context);
}

/// <summary>Currently without any data.</summary>
public readonly record struct PanelActivationContext;

/// <param name="ShouldCleanUp">Whether the panel is closed. If false, it is only hidden for a while and returns unchanged.</param>
public readonly record struct PanelDeactivationContext(bool ShouldCleanUp);
