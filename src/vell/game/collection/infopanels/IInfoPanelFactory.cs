using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Creates the pages with all details of an element, for one kind of element.</summary>
public interface IInfoPanelFactory
{
    /// <summary>Creates the page, which the caller must then show with <see cref="IDepthPanel.SetActive"/>. Null if the element is of another kind.</summary>
    IDepthPanel? Create(Action onClose, ISelectableElement element);
}
