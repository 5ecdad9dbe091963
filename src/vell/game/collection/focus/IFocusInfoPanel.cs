namespace Vell.Game.Collection;

/// <summary>Tells a little about the element in focus. It is pooled.</summary>
public interface IFocusInfoPanel
{
    void ConfigurePanel(ISelectableElement element);

    /// <summary>Says why nothing can be done with the element now, if there is more to it than one sees.</summary>
    void Explain();
    void ReturnToPool();
}

/// <summary>Serves elements of one kind.</summary>
public interface IFocusPanelFactory
{
    /// <summary>Null: not my kind.</summary>
    IFocusInfoPanel? Create(FocusComp focusComp, ISelectableElement element);
}
