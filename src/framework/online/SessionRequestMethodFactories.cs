namespace Vell.Framework.Online;

/// <summary>Makes a remote method for the full address of an operation.</summary>
public sealed class APIGatewayRemoteMethodFactory : Factory<string, IRemoteMethod>;

/// <summary>Makes a remote method for the name of a function.</summary>
public sealed class LambdaRemoteMethodFactory : Factory<string, IRemoteMethod>;

public sealed class APIGatewaySessionRequestMethodFactory : Factory<SessionRequestGatewayConfig, ISessionRequestMethod>;

public sealed class LambdaSessionRequestMethodFactory : Factory<SessionRequestLambdaConfig, ISessionRequestMethod>;

public sealed class APIGatewaySessionRequestRemoteMethodFactory(APIGatewayRemoteMethodFactory remoteMethods, ISessionRequestMarshaller marshaller)
    : IFactory<SessionRequestGatewayConfig, ISessionRequestMethod>
{
    public ISessionRequestMethod Create(SessionRequestGatewayConfig config) =>
        new SessionRequestMethod(remoteMethods.Create(config.MethodFullURL), config, marshaller);
}

public sealed class LambdaSessionRequestRemoteMethodFactory(LambdaRemoteMethodFactory remoteMethods, ISessionRequestMarshaller marshaller)
    : IFactory<SessionRequestLambdaConfig, ISessionRequestMethod>
{
    public ISessionRequestMethod Create(SessionRequestLambdaConfig config) =>
        new SessionRequestMethod(remoteMethods.Create(config.FunctionName), config, marshaller);
}
