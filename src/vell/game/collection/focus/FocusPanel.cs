using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A pooled piece that shows its content inside the focus area.</summary>
public abstract class FocusPanel : VantrelInitializableBehaviour, IFocusInfoPanel
{
    /// <summary>What is seen; it moves into the focus area and back.</summary>
    [Authored] public UIRect leftSide = null!;

    [Inject] readonly PoolingService pool = null!;

    public FocusComp? CurrentFocusComp { get; private set; }

    public void ShowIn(FocusComp focusComp)
    {
        CurrentFocusComp = focusComp;
        Transform.SetParent(null, keepWorldPlace: false);
        leftSide.SetParent(focusComp.SecondaryFocusAreaLeft, keepWorldPlace: false);
        leftSide.SetAsFirstSibling();
        leftSide.LocalScale = Vector3.One;
    }

    public abstract void ConfigurePanel(ISelectableElement element);

    public virtual void ReturnToPool()
    {
        CurrentFocusComp = null;
        leftSide.SetParent(Transform, keepWorldPlace: false);
        leftSide.LocalScale = Vector3.One;
        pool.Release(this);
    }
}

/// <summary>Hands out pooled pieces that tell about elements of one kind.</summary>
public abstract class FocusPanelFactory<TPanel, TElement>(
    Instantiator instantiator, PoolingService pool, Transform poolRoot, string template, int madeInAdvance)
    : PooledFactory<TPanel>(instantiator, pool, poolRoot, template, madeInAdvance), IFocusPanelFactory
    where TPanel : FocusPanel where TElement : class, ISelectableElement
{
    public IFocusInfoPanel? Create(FocusComp focusComp, ISelectableElement element)
    {
        if (element is not TElement) return null;
        var panel = Claim();
        panel.ShowIn(focusComp);
        panel.ConfigurePanel(element);
        return panel;
    }
}
