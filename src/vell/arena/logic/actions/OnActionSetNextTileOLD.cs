using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>
/// Makes this tile the next one on the board, as a tile of the player's hero. In spite of its name it is in use, for matches of the arena;
/// battles use <see cref="Game.Battle.OnActionSetNextTile"/>.
/// </summary>
public sealed class OnActionSetNextTileOLD : Component, IActionResponder
{
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public VellTileData tile = null!;

    public void DispatchEvent(IVantrelWrapper? extras) =>
        tileManager.ForceNextTile(new(combatSystem.LeftTeamFacade.CombatTeam.CurrentCombatCharacter!.InstanceID, tile));
}
