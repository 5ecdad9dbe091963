using Vantrel.Online.Profile;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemSetKeyValue(MutableProfileKeyValueStore kvs) : ProfileItemKeyValue, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() => kvs.SetValue(Key, Value!);
}
