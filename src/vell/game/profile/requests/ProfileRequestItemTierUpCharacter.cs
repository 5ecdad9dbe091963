/*
 * Raises an owned hero's tier by a positive delta, sent in the tierUpCharacters list.
 */
namespace Vell.Game.Profile;

/// <summary>Not used by the game.</summary>
public sealed class ProfileRequestItemTierUpCharacter(string instanceID, int deltaTier)
    : ProfileRequestItemDelta(rootKey: "tierUpCharacters", deltaKey: "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
