using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

/// <summary>A hit whose damage is already counted, but which is shown only when the sparks of its matched tiles reach the target.</summary>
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
/// Delays the blows of matched tiles until their sparks reach the enemy. Every blow must land in the end: the fight can't finish while one is
/// under way.
/// </summary>
public interface IBlowCarrier
{
    void Carry(Blow blow, IReadOnlyList<Tile> tiles);
}
