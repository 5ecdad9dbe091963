/*
 * Raises an owned hero's level by a positive delta, sent in the levelUpCharacters list.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemLevelUpCharacter(string instanceID, int deltaLevel)
    : ProfileRequestItemDelta(rootKey: "levelUpCharacters", deltaKey: "deltaLevel", instanceID, deltaLevel)
{
    public int DeltaLevel => Delta;
}
