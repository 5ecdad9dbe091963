namespace Vell.Framework.Online;

/// <summary>A request that the server answered with a status that means failure.</summary>
public sealed class RequestFailedException(int statusCode) : Exception($"The request failed with status {statusCode}")
{
    public int StatusCode => statusCode;
}
