using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The only way to a request.</summary>
public sealed class GameProfileRequestFactory(IOrderedProfileResponseItemsParser<IGameProfileModResponseItem> parser)
{
    public GameProfileModificationRequest Create(ProfileModificationReason reason) => new(reason, parser);
}
