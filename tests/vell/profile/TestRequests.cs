using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

static class TestRequests
{
    /// <summary>A factory for requests that read nothing from their responses.</summary>
    public static GameProfileRequestFactory Factory { get; } = new(new OrderedParser<IGameProfileModResponseItem>(new()));
}
