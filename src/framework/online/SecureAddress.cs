namespace Vell.Framework.Online;

/// <summary>Checks the addresses that the game connects to.</summary>
public static class SecureAddress
{
    /// <exception cref="InvalidOperationException">The address is neither https nor on this machine, so the traffic could be read by others.</exception>
    public static Uri Check(Uri? address)
    {
        if (address is { IsAbsoluteUri: true } && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            return address;
        throw new InvalidOperationException("The server's address must begin with https, unless it is on this machine");
    }

    /// <inheritdoc cref="Check(Uri)"/>
    public static Uri Check(string address) => Check(Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : null);
}
