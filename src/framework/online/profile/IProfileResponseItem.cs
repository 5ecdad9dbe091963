using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A part of the server's response about the player's profile. It parses itself from the value of a top-level key.</summary>
public interface IProfileResponseItem : IProfileItem;

public interface IProfileResponseStringItem : IProfileResponseItem
{
    /// <summary>Returns false if the value is incomplete. The item must not be used then.</summary>
    bool TryParseFrom(string sourceKey, string text);
}

public interface IProfileResponseStringListItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, List<string> texts);
}

public interface IProfileResponseDataContainerItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, IDataContainer container);
}

/// <summary>Not used by the game.</summary>
public interface IProfileResponseDataValueItem : IProfileResponseItem
{
    /// <inheritdoc cref="IProfileResponseStringItem.TryParseFrom"/>
    bool TryParseFrom(string sourceKey, DataValue value);
}
