using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A page with all details of one element.</summary>
public interface IInfoPanel<in TElement> where TElement : ISelectableElement
{
    void Configure(TElement element);
}

/// <summary>Opens pages of one type. Closed pages are reused.</summary>
public abstract class InfoPanelFactory<TPanel, TElement>(DepthPanelServices services, string template)
    : DepthPanel.Factory<TPanel>(services, template), IInfoPanelFactory
    where TPanel : DepthPanel, IInfoPanel<TElement> where TElement : class, ISelectableElement
{
    public TPanel Create(Action onClose, TElement element) => Open(onClose, panel => panel.Configure(element));

    IDepthPanel? IInfoPanelFactory.Create(Action onClose, ISelectableElement element) => element is TElement typedElement ? Create(onClose, typedElement) : null;
}
