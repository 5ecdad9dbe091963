using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A pooled panel that describes an element in the focus area: its card, its name and a few words or numbers.</summary>
public abstract class FocusPanel<TElement> : VantrelInitializableBehaviour, IFocusInfoPanel where TElement : class, ISelectableElement
{
    /// <summary>The visible part, which is moved into the focus area and back.</summary>
    [Authored] public UIRect leftSide = null!;
    [Authored] public Label nameText = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public TierFrame frame = null!;
    [Authored] public UIRect artArea = null!, labelsArea = null!;

    /// <summary>In the order smart, speed, strength, health. Empty for crystals.</summary>
    [Authored] public List<Label> statTexts = [];

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;

    TElement? element;
    IFillableSlotAvatar? art;
    ISelectionButtonInfo? labels;

    public void ConfigurePanel(ISelectableElement element)
    {
        Clean();
        this.element = (TElement)element;
        art = assetService.CreateAvatar(element, artArea);
        labels = assetService.CreateSelectionButtonInfo(element, labelsArea, highRes: false);
        descriptionText.Text = element.LocalizedDescription;
        element.onChange += Rebuild;
        Rebuild();
    }

    public virtual void ExplainDisabledButton() { }

    public void ReturnToPool()
    {
        Clean();
        leftSide.SetParent(Transform, keepWorldPlace: false);
        pool.Release(this);
    }

    protected virtual string NameOf(TElement element) => element.LocalizedName;
    protected virtual List<string> StatsOf(TElement element) => [];

    /// <summary>Shows what only this kind of element has. Called again whenever the element changes.</summary>
    protected virtual void ShowDetails(TElement element) { }

    void ShowIn(FocusComp focusComp)
    {
        Transform.SetParent(null, keepWorldPlace: false);
        leftSide.SetParent(focusComp.SecondaryFocusAreaLeft, keepWorldPlace: false);
        leftSide.SetAsFirstSibling();
        leftSide.LocalScale = Vector3.One;
    }

    void Rebuild()
    {
        nameText.Text = NameOf(element!);
        frame.ShowTier(element!.CurrentTier);
        var stats = StatsOf(element);
        for (int i = 0; i < stats.Count; i++) statTexts[i].Text = stats[i];
        ShowDetails(element);
    }

    void Clean()
    {
        if (element != null) element.onChange -= Rebuild;
        art?.ReturnToPool();
        labels?.ReturnToPool();
        (element, art, labels) = (null, null, null);
    }

    /// <summary>Hands out pooled panels that describe elements of one kind.</summary>
    public abstract class Factory<TPanel>(Instantiator instantiator, PoolingService pool, Transform poolRoot, string template)
        : PooledFactory<TPanel>(instantiator, pool, poolRoot, template, madeInAdvance: 0), IFocusPanelFactory where TPanel : FocusPanel<TElement>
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
}
