using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemAlien : ProfileItemAlien, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer dcItem) => TryParseFromDataContainer(dcItem);
}
