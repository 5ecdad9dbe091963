namespace Vell.Game.Collection;

/// <summary>Tells a little about the element in focus. It is pooled.</summary>
public interface IFocusInfoPanel
{
    void ConfigurePanel(ISelectableElement element);
    void ReturnToPool();
}

/// <summary>Serves elements of one kind.</summary>
public interface IFocusPanelFactory
{
    /// <summary>Null: not my kind.</summary>
    IFocusInfoPanel? Create(FocusComp focusComp, ISelectableElement element);
}
