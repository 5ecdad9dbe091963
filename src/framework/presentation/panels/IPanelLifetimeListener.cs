namespace Kestra.Vantrel;

/// <summary>Follows a panel, tab or modal as it comes and goes.</summary>
public interface IPanelLifetimeListener
{
    void BeforeActivation(PanelActivationContext context);
    void AfterActivation(PanelActivationContext context);
    void BeforeInactivation(PanelDeactivationContext context);
    void AfterInactivation(PanelDeactivationContext context);
}

public readonly record struct PanelActivationContext;

/// <param name="ShouldCleanUp">False: the panel only makes room and comes back as it was.</param>
public readonly record struct PanelDeactivationContext(bool ShouldCleanUp);
