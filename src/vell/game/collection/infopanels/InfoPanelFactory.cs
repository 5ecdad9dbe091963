using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A page that tells everything about one element.</summary>
public interface IInfoPanel<in TElement> where TElement : ISelectableElement
{
    void Configure(TElement element);
}

/// <summary>Opens pages of one kind; those that have left are used again.</summary>
public abstract class InfoPanelFactory<TPanel, TElement>(
    Instantiator instantiator, PoolingService pool, Transform poolRoot, string template, CameraDepthSorter depthManager,
    BackButton.Factory backButtonFactory, IPanelNavigationController navController)
    : DepthPanel.Factory<TPanel>(instantiator, pool, poolRoot, template, depthManager, backButtonFactory, navController), IInfoPanelFactory
    where TPanel : DepthPanel, IInfoPanel<TElement> where TElement : class, ISelectableElement
{
    public TPanel Create(Action onClose, TElement element) => Open(onClose, panel => panel.Configure(element));

    IDepthPanel? IInfoPanelFactory.Create(Action onClose, ISelectableElement element) => element is TElement mine ? Create(onClose, mine) : null;
}
