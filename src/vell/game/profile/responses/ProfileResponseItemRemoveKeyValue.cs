/*
 * Removes one entry from the local key-value store.
 */
using Vantrel.Online.Profile;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveKeyValue(MutableProfileKeyValueStore keyValueStore)
    : IGameProfileModResponseItem, IProfileResponseStringItem
{
    public string Key { get; private set; } = "";

    /// <summary>
    /// Stores the key before checking it. An empty key makes the parse fail.
    /// </summary>
    public bool TryParseFrom(string sourceKey, string sItem) => (Key = sItem).Length > 0;

    public void ApplyLocalChanges() => keyValueStore.RemoveValue(Key);
}
