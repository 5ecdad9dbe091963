using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>A custom item, in which a feature of the game stores its data, in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemCustomItem : ProfileItemCustomItem, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    /// <summary>Includes the item's type and id.</summary>
    public IDataContainer Parameters { get; private set; } = new MutableDataContainer();

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        Parameters = dcItem;
        if (PopulateFromDataContainer(dcItem)) return true;
        Snitch.LogError("Failed to parse Custom Item: " + dcItem.ToJSON());
        return false;
    }
}
