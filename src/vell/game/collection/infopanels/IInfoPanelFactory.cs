using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Opens the page that tells everything about an element of one kind.</summary>
public interface IInfoPanelFactory
{
    /// <summary>The page is pushed; who opened it brings it in. Null: not my kind.</summary>
    IDepthPanel? Create(Action onClose, ISelectableElement element);
}
