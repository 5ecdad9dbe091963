namespace Vell.Game.WorldMap;

/// <summary>What the player sees and taps of a node.</summary>
public abstract class VellNodeView : VantrelInitializableBehaviour
{
    /// <summary>Null while the view waits in its pool.</summary>
    public VellMapNode? Node { get; protected set; }
}
