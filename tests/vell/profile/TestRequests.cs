using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

static class TestRequests
{
    /// <summary>Makes requests whose answers say nothing.</summary>
    public static GameProfileRequestFactory Factory { get; } = new(new OrderedParser<IGameProfileModResponseItem>(new()));
}
