/*
 * Removes a stored value by its key. The removeKeyValues list holds plain strings, so the key is
 * added without an entry around it.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveKeyValue(string key) : IGameProfileModRequestItem
{
    public string Key => key;

    public bool IsValid => !string.IsNullOrEmpty(key);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.AddStringToStringList("removeKeyValues", rootContainer, key);
}
