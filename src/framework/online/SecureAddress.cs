namespace Vell.Framework.Online;

/// <summary>Where the game may connect to.</summary>
public static class SecureAddress
{
    /// <exception cref="InvalidOperationException">What is sent there could be read on its way.</exception>
    public static Uri Check(Uri? address)
    {
        if (address is { IsAbsoluteUri: true } && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            return address;
        throw new InvalidOperationException("Servers are reached only over https or on this machine");
    }

    /// <inheritdoc cref="Check(Uri)"/>
    public static Uri Check(string address) => Check(Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : null);
}
