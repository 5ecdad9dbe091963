namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Sets a trigger of the tile's art.</summary>
public sealed class OnActionTileAnimationTrigger : Component, IActionResponder
{
    [Inject] readonly MatchTile tile = null!;

    [Authored] public string trigger = "";

    public void DispatchEvent(IVantrelWrapper? extras) => tile.animator.IfAlive()?.SetTrigger(trigger);
}
