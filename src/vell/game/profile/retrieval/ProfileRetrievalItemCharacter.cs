using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>An owned hero in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemCharacter : ProfileItemCharacter, IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container) => TryParseFromDataContainer(container);
}
