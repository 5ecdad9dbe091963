/*
 * Keeps at most one info page open: depthPanel is set from OpenInfo until the page's close
 * callback runs CloseInfo, which reverses the subscription, the dive and the activation.
 */
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Opens the page with all details of the selected element in front of the selection panel.</summary>
public sealed class InfoButton : Component
{
    [Authored] public Button Button = null!;

    [Inject] readonly SelectionPanel selectionPanel = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;

    ISelectableElement? currentElement;
    IDepthPanel? depthPanel;

    public void ConfigureInfoSelection(ISelectableElement element) => currentElement = element;

    public void OpenInfo()
    {
        // A second page would overwrite depthPanel, and CloseInfo could no longer unsubscribe from
        // the first.
        if (depthPanel != null || currentElement == null) return;
        depthPanel = assetService.CreateInfoPanel(currentElement, CloseInfo);
        // Without a page, nothing would call CloseInfo to end the dive.
        if (depthPanel == null) return;
        depthPanel.OnSelectionListModification += selectionPanel.ReconfigureSelection;
        // Moves the selection panel into the background.
        selectionPanel.SetDive(true);
        depthPanel.SetActive(true);
    }

    protected override void Created() => Button.OnClick += OpenInfo;

    void CloseInfo()
    {
        selectionPanel.SetDive(false);
        depthPanel!.OnSelectionListModification -= selectionPanel.ReconfigureSelection;
        depthPanel.SetActive(false);
        depthPanel = null;
    }
}
