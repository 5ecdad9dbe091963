using Vell.Game.Online;

namespace Vell.App.Debug;

/// <summary>Chooses the server's environment.</summary>
public sealed class DebugSelectOnlineServiceEndPoint : DebugSelector<VellOnlineEndpointSource>
{
    [InjectOptional] readonly ServerAddress? server;

    public VellOnlineEndpointSource EndPoint => Value;

    protected override string Key => "debug_online_endpoint";

    /// <summary>Without a separate server, all environments are on the server inside the game.</summary>
    protected override string Describe(VellOnlineEndpointSource value) => base.Describe(value) + (server is { IsInProcess: false } ? "" : " (own server)");
}
