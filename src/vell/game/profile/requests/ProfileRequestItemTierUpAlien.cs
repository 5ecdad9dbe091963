/*
 * Raises an owned alien's tier by a positive delta, sent in the tierUpAliens list.
 */
namespace Vell.Game.Profile;

/// <summary>Not used by the game.</summary>
public sealed class ProfileRequestItemTierUpAlien(string instanceID, int deltaTier)
    : ProfileRequestItemDelta(rootKey: "tierUpAliens", deltaKey: "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
