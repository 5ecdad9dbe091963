/*
 * Adds a lens with the wanted values, then copies the values of the winning lens to the group, so
 * a request below the current highest priority changes nothing.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Applies the request with the highest priority to a panel's canvas group.</summary>
static class PanelInteraction
{
    public static NavigablePanelInteractionLens Request(
        this LensManager<NavigablePanelInteractionLens> lenses, CanvasGroup? group, int priority, bool interactable, bool blocksRaycasts)
    {
        var lens = lenses.CreateLens();
        lens.LoadLens(priority, interactable, blocksRaycasts);
        lens.Always(Update);
        Update();
        return lens;

        void Update()
        {
            // Without a winner, or once the group is gone, nothing is written.
            if (lenses.Winner(static lens => lens.Priority) is not { } winner || !group.IsAlive()) return;
            (group.Interactable, group.BlocksRaycasts) = (winner.Interactable, winner.BlocksRaycasts);
        }
    }
}
