using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// Belongs in a tile's logic. Dispatches when the tile is tapped, up to <see cref="TapsAllowed"/> times. The settings of its kind must say that
/// it is tappable.
/// </summary>
public sealed class TileTappedDispatcher : ListeningDispatcher, IReinitializableBehaviour
{
    [Inject] readonly ITile tile = null!;

    [Authored] public int TapsAllowed = 1;

    public int TapsExecuted { get; private set; }

    public void Reinitialize() => TapsExecuted = 0;

    protected override void Subscribe() => tile.OnTileTappedHandler += Tapped;
    protected override void Unsubscribe() => tile.OnTileTappedHandler -= Tapped;

    void Tapped(Tile _)
    {
        if (TapsExecuted >= TapsAllowed) return;
        TapsExecuted++;
        Dispatch();
    }
}
