/*
 * Supplies the one shared response parser to each new request, so callers only need to give a
 * reason.
 */
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Creates all requests for profile changes.</summary>
public sealed class GameProfileRequestFactory(IOrderedProfileResponseItemsParser<IGameProfileModResponseItem> parser)
{
    public GameProfileModificationRequest Create(ProfileModificationReason reason) => new(reason, parser);
}
