using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>Creates calls to the server's functions. They work like its other operations, with URLs that contain the function's name.</summary>
public sealed class FunctionRemoteMethodFactory(VellOnlineEndpoint endpoint) : IFactory<string, IRemoteMethod>
{
    public IRemoteMethod Create(string functionName) => new HttpRemoteMethod(endpoint.LambdaResources.GetFunctionURL(functionName));
}
