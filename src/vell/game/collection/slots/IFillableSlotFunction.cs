using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>What can be done with an element right at its place. It is pooled.</summary>
public interface IFillableSlotFunction
{
    void ReturnToPool();

    /// <summary>Shows also what is hidden at first.</summary>
    void ShowSecondary();
}

/// <summary>Serves elements of one kind.</summary>
public interface IFillableSlotFunctionFactory
{
    /// <summary>Null: not my kind.</summary>
    IFillableSlotFunction? Create(FillableSlot slot, ISelectableElement element, IPanel? parentPanel, UIRect parent);
}
