/*
 * Writes the inherited key and value to the local key-value store.
 */
using Vantrel.Online.Profile;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemSetKeyValue(MutableProfileKeyValueStore keyValueStore) : ProfileItemKeyValue, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() => keyValueStore.SetValue(Key, Value!);
}
