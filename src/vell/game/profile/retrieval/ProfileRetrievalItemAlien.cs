using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>An owned alien in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemAlien : ProfileItemAlien, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container) => TryParseFromDataContainer(container);
}
