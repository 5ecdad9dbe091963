/*
 * Raises an owned alien's level by a positive delta, sent in the levelUpAliens list.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemLevelUpAlien(string instanceID, int deltaLevel)
    : ProfileRequestItemDelta(rootKey: "levelUpAliens", deltaKey: "deltaLevel", instanceID, deltaLevel)
{
    public int DeltaLevel => Delta;
}
