using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Makes this tile the next one on the board. It belongs to the player's leader.</summary>
public sealed class OnActionSetNextTileOLD : Component, IActionResponder
{
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public VellTileData tile = null!;

    public void DispatchEvent(IVantrelWrapper? provider) =>
        tileManager.ForceNextTile(new(combatSystem.LeftTeamFacade.CombatTeam.CurrentCombatCharacter!.InstanceID, tile));
}
