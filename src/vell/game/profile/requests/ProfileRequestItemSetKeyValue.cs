/*
 * Stores a value under a key. The key itself becomes the field name in the setKeyValues entry: key
 * "wins" with value 5 gives an entry whose field "wins" is 5.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemSetKeyValue(string key, DataValue value) : IGameProfileModRequestItem
{
    public string Key { get; set; } = key;
    public DataValue Value { get; set; } = value;

    public bool IsValid => !string.IsNullOrEmpty(Key) && Value != null;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.CreateNewContainerInObjList("setKeyValues", rootContainer).SetValue(Key, Value);
}
