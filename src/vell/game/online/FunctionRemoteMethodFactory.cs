using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>The server's functions are called like its other operations, at addresses made of their names.</summary>
public sealed class FunctionRemoteMethodFactory(VellOnlineEndpoint endpoint) : IFactory<string, IRemoteMethod>
{
    public IRemoteMethod Create(string functionName) => new HttpRemoteMethod(endpoint.LambdaResources.GetFunctionURL(functionName));
}
