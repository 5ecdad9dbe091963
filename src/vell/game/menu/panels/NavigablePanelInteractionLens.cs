using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Asks that a panel can be used or not, and that it takes touches or lets them through.</summary>
public sealed class NavigablePanelInteractionLens : Lens
{
    public int Priority { get; private set; }
    public bool Interactable { get; private set; }
    public bool BlocksRaycasts { get; private set; }

    public void LoadLens(int priority, bool interactable, bool blocksRaycasts) =>
        (Priority, Interactable, BlocksRaycasts) = (priority, interactable, blocksRaycasts);
}
