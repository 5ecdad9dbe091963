using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A page that tells everything about one element.</summary>
public interface IInfoPanel<in TElement> where TElement : ISelectableElement
{
    void Configure(TElement element);
}

/// <summary>Opens pages of one kind; those that have left are used again.</summary>
public abstract class InfoPanelFactory<TPanel, TElement>(DepthPanelServices services, string template)
    : DepthPanel.Factory<TPanel>(services, template), IInfoPanelFactory
    where TPanel : DepthPanel, IInfoPanel<TElement> where TElement : class, ISelectableElement
{
    public TPanel Create(Action onClose, TElement element) => Open(onClose, panel => panel.Configure(element));

    IDepthPanel? IInfoPanelFactory.Create(Action onClose, ISelectableElement element) => element is TElement mine ? Create(onClose, mine) : null;
}
