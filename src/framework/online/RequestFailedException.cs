namespace Vell.Framework.Online;

/// <summary>The error with which a promise is rejected when its request has failed.</summary>
public sealed class RequestFailedException(int statusCode) : Exception($"The request failed with status {statusCode}")
{
    public int StatusCode => statusCode;
}
