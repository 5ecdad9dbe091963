namespace Vell.Framework.Online;

/// <summary>Creates a remote method from the full URL of an operation.</summary>
public sealed class APIGatewayRemoteMethodFactory : Factory<string, IRemoteMethod>;

/// <summary>Creates a remote method from the name of a server function.</summary>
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
