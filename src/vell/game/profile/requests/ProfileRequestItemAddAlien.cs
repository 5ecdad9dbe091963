/*
 * Writes a new alien under "addedAliens" when the request is serialized. XP is not a parameter, so
 * it starts at 0 and is then left out.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddAlien(string baseID, string archetypeID, string instanceID, int tier, int level)
    : ProfileItemAlien(baseID, archetypeID, instanceID, tier, level), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        WriteIntoDataContainer(ProfileRequestItemHelper.CreateNewContainerInObjList("addedAliens", rootContainer));
}
