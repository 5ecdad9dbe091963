/*
 * Names the environments between which VellOnlineInstaller chooses and which
 * VellOnlineEndpointCollection.GetEndpoint turns into endpoints.
 */
namespace Vell.Game.Online;

public enum VellOnlineEndpointSource
{
    Sandbox,
    Staging,
    Production,
    Localhost,
}
