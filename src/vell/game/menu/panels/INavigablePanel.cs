namespace Vell.Game.Menu;

/// <summary>A tab of the menu.</summary>
public interface INavigablePanel : IPanel
{
    event Action<INavigablePanel>? OnTransitionComplete;

    /// <summary>On which side the tab waits: how many tabs it is away from the current one, to the right if positive.</summary>
    void SetCurrentSide(int setTo);
    void MakeInactive(bool skipAnimation);
    void MakeActive(IVantrelWrapper? additionalConfiguration, bool skipAnimation);

    /// <summary>The new things that the tab shows in a row of signs.</summary>
    void ConfigureBreadcrumbPanel(IReadOnlyList<BreadcrumbListener> breadcrumbListeners);
}
