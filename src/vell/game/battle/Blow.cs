using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

/// <summary>A hit by matched tiles. Its damage counts at once, but it is shown only when the sparks that fly from the tiles reach the target.</summary>
/// <param name="loss">The health points that the target loses.</param>
public sealed class Blow(Side target, int loss, Action<Blow> show)
{
    public Side Target => target;
    public int Loss => loss;
    public bool HasLanded { get; private set; }

    /// <summary>Shows the hit. Only the first call counts, because several sparks may carry the same blow.</summary>
    public void Land()
    {
        if (HasLanded) return;
        HasLanded = true;
        show(this);
    }
}

/// <summary>
/// Shows the sparks that fly from matched tiles to the enemy, and lands the blow when they arrive. Every blow must land in the end: the fight
/// can't finish while one is under way.
/// </summary>
public interface IBlowCarrier
{
    void Carry(Blow blow, IReadOnlyList<Tile> tiles);
}
