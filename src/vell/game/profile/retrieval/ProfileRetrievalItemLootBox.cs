using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>An owned crystal (a loot box) in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemLootBox : ProfileItemLootBox, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container) => TryParseFrom(container);
}
