using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>One change that the server is asked to make to the player's profile.</summary>
public interface IProfileModRequestItem : IProfileItem
{
    /// <summary>An invalid item is never sent.</summary>
    bool IsValid { get; }

    void SerializeIntoRootContainer(IMutableDataContainer rootContainer);
}
