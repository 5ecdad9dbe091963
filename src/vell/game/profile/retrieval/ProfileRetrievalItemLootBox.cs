using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemLootBox : ProfileItemLootBox, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer dcItem) => TryParseFrom(dcItem);
}
