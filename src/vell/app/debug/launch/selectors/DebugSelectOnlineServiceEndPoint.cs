using Vell.Game.Online;

namespace Vell.App.Debug;

/// <summary>Chooses the server's environment.</summary>
public sealed class DebugSelectOnlineServiceEndPoint : DebugSelector<VellOnlineEndpointSource>
{
    public VellOnlineEndpointSource EndPoint => Value;

    protected override string Key => "debug_online_endpoint";
}
