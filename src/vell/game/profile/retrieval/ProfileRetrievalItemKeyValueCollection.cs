/*
 * Passes on the stored key-value data as one container, without checking its entries.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The whole key-value store.</summary>
public sealed class ProfileRetrievalItemKeyValueCollection : IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public IDataContainer KeyValueDataContainer { get; private set; } = new MutableDataContainer();

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // Keeps a reference, not a copy, so later changes to the container show here.
        KeyValueDataContainer = container;
        return true;
    }
}
