using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A request on whether a panel can be used, and whether it blocks touches or lets them through. The highest priority decides.</summary>
public sealed class NavigablePanelInteractionLens : Lens
{
    public int Priority { get; private set; }
    public bool Interactable { get; private set; }
    public bool BlocksRaycasts { get; private set; }

    public void LoadLens(int priority, bool interactable, bool blocksRaycasts) =>
        (Priority, Interactable, BlocksRaycasts) = (priority, interactable, blocksRaycasts);
}
