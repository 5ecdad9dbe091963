namespace Vell.Framework.Online;

/// <summary>Creates a remote method from the full URL of an operation.</summary>
public sealed class APIGatewayRemoteMethodFactory : Factory<string, IRemoteMethod>;

/// <summary>Creates a remote method from the name of a server function.</summary>
public sealed class LambdaRemoteMethodFactory : Factory<string, IRemoteMethod>;

/// <summary>Creates request methods for operations that have their own URL.</summary>
public sealed class APIGatewaySessionRequestMethodFactory : Factory<SessionRequestGatewayConfig, ISessionRequestMethod>;

/// <summary>Creates request methods for named server functions.</summary>
public sealed class LambdaSessionRequestMethodFactory : Factory<SessionRequestLambdaConfig, ISessionRequestMethod>;

/// <summary>Implements <see cref="APIGatewaySessionRequestMethodFactory"/>. Each request method sends through a remote method of its own.</summary>
public sealed class APIGatewaySessionRequestRemoteMethodFactory(APIGatewayRemoteMethodFactory remoteMethods, ISessionRequestMarshaller marshaller)
    : IFactory<SessionRequestGatewayConfig, ISessionRequestMethod>
{
    public ISessionRequestMethod Create(SessionRequestGatewayConfig config) =>
        new SessionRequestMethod(remoteMethods.Create(config.MethodFullURL), config, marshaller);
}

/// <summary>Implements <see cref="LambdaSessionRequestMethodFactory"/>. Each request method sends through a remote method of its own.</summary>
public sealed class LambdaSessionRequestRemoteMethodFactory(LambdaRemoteMethodFactory remoteMethods, ISessionRequestMarshaller marshaller)
    : IFactory<SessionRequestLambdaConfig, ISessionRequestMethod>
{
    public ISessionRequestMethod Create(SessionRequestLambdaConfig config) =>
        new SessionRequestMethod(remoteMethods.Create(config.FunctionName), config, marshaller);
}
