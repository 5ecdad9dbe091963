using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Opens the page with all details of an element, for one kind of element.</summary>
public interface IInfoPanelFactory
{
    /// <summary>Opens the page, which the caller must then activate. Null if the element is of another kind.</summary>
    IDepthPanel? Create(Action onClose, ISelectableElement element);
}
