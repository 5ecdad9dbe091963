namespace Vell.Game.Collection;

/// <summary>Describes the selected element in the focus area. It is pooled.</summary>
public interface IFocusInfoPanel
{
    void ConfigurePanel(ISelectableElement element);

    /// <summary>Explains why nothing can be done with the element now, unless that is obvious.</summary>
    void ExplainDisabledButton();
    void ReturnToPool();
}

/// <summary>Creates the focus panels for one kind of element.</summary>
public interface IFocusPanelFactory
{
    /// <summary>Null if the element is of another kind.</summary>
    IFocusInfoPanel? Create(FocusComp focusComp, ISelectableElement element);
}
