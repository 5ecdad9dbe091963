/*
 * Writes a new hero under "addedCharacters" when the request is serialized.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddCharacter(string baseID, string instanceID, int tier, int level)
    : ProfileItemCharacter(baseID, instanceID, tier, level, xp: 0, boostLevels: null, energy: null), IGameProfileModRequestItem
{
    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("addedCharacters", rootContainer);
        // The base class only parses, so the values are written here. XP, boosts and energy start
        // out empty and are not sent.
        entry.SetValue("baseID", BaseID!);
        entry.SetValue("instanceID", InstanceID!);
        entry.SetValue("tier", Tier);
        entry.SetValue("level", Level);
    }
}
