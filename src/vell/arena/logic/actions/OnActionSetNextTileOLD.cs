using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>The next tile of the board is this one and belongs to the player's leader.</summary>
public sealed class OnActionSetNextTileOLD : Component, IActionResponder
{
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public VellTileData tile = null!;

    public void DispatchEvent(IVantrelWrapper? provider) =>
        tileManager.ForceNextTile(new(combatSystem.LeftTeamFacade.CombatTeam.CurrentCombatCharacter!.InstanceID, tile));
}
