namespace Vell.Game.Collection;

/// <summary>
/// A star tier that screens can request from an element. Always between 1 and 5. It has a type of its own, because an <c>int</c> stands for another
/// value, such as the level.
/// </summary>
public sealed class SelectableStarTier(int tier)
{
    public int Tier => Math.Clamp(tier, 1, 5);
}
