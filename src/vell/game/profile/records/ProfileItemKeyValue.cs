using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>One entry of the key-value store, which is the first key of its data container.</summary>
public class ProfileItemKeyValue : IProfileResponseDataContainerItem
{
    public string Key { get; private set; } = "";
    public DataValue? Value { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (container.GetKeys().FirstOrDefault() is not { } key) return false;
        (Key, Value) = (key, container.GetDataValue(key));
        return true;
    }
}
