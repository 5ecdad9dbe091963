namespace Vell.Game.Menu;

/// <summary>A tab of the menu.</summary>
public interface INavigablePanel : IPanel
{
    /// <summary>Raised when the tab has fully appeared, but not when it has disappeared.</summary>
    event Action<INavigablePanel>? OnTransitionComplete;

    /// <summary>Sets on which side of the screen the tab waits, as the number of tabs from the current one. Positive to the right.</summary>
    void SetCurrentSide(int side);
    void MakeInactive(bool skipAnimation);
    void MakeActive(IVantrelWrapper? additionalConfiguration, bool skipAnimation);

    /// <summary>Sets the kinds of new things that the tab counts in a row of icons.</summary>
    void ConfigureBreadcrumbPanel(IReadOnlyList<BreadcrumbListener> breadcrumbListeners);
}
