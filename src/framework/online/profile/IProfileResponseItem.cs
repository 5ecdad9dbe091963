using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Something the server said about the player's profile. It reads itself from the value under its root key.</summary>
public interface IProfileResponseItem : IProfileItem;

public interface IProfileResponseStringItem : IProfileResponseItem
{
    /// <summary>False: the value lacks something, and the item is of no use.</summary>
    bool TryParseFrom(string sourceKey, string sItem);
}

public interface IProfileResponseStringListItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, List<string> sItems);
}

public interface IProfileResponseDataContainerItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, IDataContainer dcItem);
}

public interface IProfileResponseDataValueItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, DataValue dvItem);
}
