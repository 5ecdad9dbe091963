using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>The buttons for what can be done with an element in its slot. They are pooled.</summary>
public interface IFillableSlotFunction
{
    void ReturnToPool();

    /// <summary>Also shows the buttons that are hidden at first.</summary>
    void ShowSecondary();
}

/// <summary>Creates the buttons for one kind of element.</summary>
public interface IFillableSlotFunctionFactory
{
    /// <summary>Null if the element is of another kind.</summary>
    IFillableSlotFunction? Create(FillableSlot slot, ISelectableElement element, IPanel? parentPanel, UIRect parent);
}
