using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A single change to the player's profile that is requested from the server.</summary>
public interface IProfileModRequestItem : IProfileItem
{
    /// <summary>Whether the item may be sent.</summary>
    bool IsValid { get; }

    /// <summary>Adds the change to the container with all changes of the request, under the key for its kind.</summary>
    void SerializeIntoRootContainer(IMutableDataContainer rootContainer);
}
