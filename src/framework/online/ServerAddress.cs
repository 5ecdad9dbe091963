namespace Vell.Framework.Online;

/// <summary>Where the game may connect to.</summary>
public static class ServerAddress
{
    /// <exception cref="InvalidOperationException">What is sent there could be read on its way.</exception>
    public static Uri Check(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback))
            return uri;
        throw new InvalidOperationException("Servers are reached only over https or on this machine");
    }
}
