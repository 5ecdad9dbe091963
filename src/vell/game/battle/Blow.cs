using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

/// <summary>A hit that counts already, but is seen only when what carries it arrives.</summary>
/// <param name="loss">The health that it took.</param>
public sealed class Blow(Side target, int loss, Action<Blow> show)
{
    public Side Target => target;
    public int Loss => loss;
    public bool HasLanded { get; private set; }

    /// <summary>Whatever arrives first brings it.</summary>
    public void Land()
    {
        if (HasLanded) return;
        HasLanded = true;
        show(this);
    }
}

/// <summary>Lets the blows of matched tiles land when the eye expects it. None may get lost on the way.</summary>
public interface IBlowCarrier
{
    void Carry(Blow blow, IReadOnlyList<Tile> tiles);
}
