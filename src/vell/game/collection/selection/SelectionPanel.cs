using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Everything of one kind that the player owns, to choose from for a place.</summary>
public sealed class SelectionPanel : DepthPanel, IEmptySlotProvider
{
    internal const string Template = "Prefabs/UI/SelectionPanel";

    [Authored] public FillableSlot SelectionSlot = null!;
    [Authored] public FocusComp focusComp = null!;

    [Inject] readonly PoolingService pool = null!;

    public EmptySlotProfile? EmptySlotProfile { get; private set; }

    /// <summary>Sorts anew, without what the player no longer owns.</summary>
    public void ReconfigureSelection() { }

    public void FocusOnElement(ILens<ISelectableElement> element)
    {
        focusComp.FocusOnElement(element, SelectionSlot.LinkedSlot);
        focusComp.SetActive(true);
    }

    /// <summary>Marks what is in use now.</summary>
    public void UpdateEquippedStatus() { }

    /// <summary>The tutorial may have to begin again.</summary>
    public void UpdateTutorialState() { }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        focusComp.CleanPanel();
        SelectionSlot.Active = false;
        pool.Release(this);
    }

    void Configure(SelectionPanelInfo info)
    {
        EmptySlotProfile = info.emptyProfile;
        SelectionSlot.LinkedSlot = info.initialFocus;
        SelectionSlot.Active = true;
    }

    public sealed class Factory(
        Instantiator instantiator, PoolingService pool, Transform poolRoot, CameraDepthSorter depthManager, BackButton.Factory backButtonFactory,
        IPanelNavigationController navController)
        : Factory<SelectionPanel>(instantiator, pool, poolRoot, Template, depthManager, backButtonFactory, navController)
    {
        /// <summary>Who opened it brings it in.</summary>
        public SelectionPanel Create(SelectionPanelInfo info) => Open(info.onClose, panel => panel.Configure(info));
    }
}
