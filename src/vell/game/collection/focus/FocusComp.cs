using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>The strip of the selection panel that tells about the chosen element and what can be done with it.</summary>
public sealed class FocusComp : Component
{
    [Authored] public UIRect SecondaryFocusAreaLeft = null!;
    [Authored] public Animator animator = null!;

    public SelectionPanel SelectionPanel => GetInParents<SelectionPanel>()!;

    /// <summary>Tells about the element. The selection panel chooses it by the kind of elements in its list.</summary>
    public IFocusInfoPanel? FocusInfoPanel { get; set; }
    public ILens<ISelectableElement>? CachedFocus { get; private set; }

    /// <param name="toSlot">The place to be filled; null: there is none.</param>
    public void FocusOnElement(ILens<ISelectableElement> element, IUISlot? toSlot)
    {
        CachedFocus = element;
        FocusInfoPanel?.ConfigurePanel(element.Data);
    }

    public void SetActive(bool setTo) => animator.SetBool("Active", setTo);

    /// <summary>Points at the main button while the value is true; null: never.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight) { }

    /// <summary>Forgets the element.</summary>
    public void ClearCache() => CachedFocus = null;

    /// <summary>The selection panel has left.</summary>
    public void CleanPanel()
    {
        FocusInfoPanel?.ReturnToPool();
        FocusInfoPanel = null;
        ConfigureHighlight(null);
        ClearCache();
    }
}
