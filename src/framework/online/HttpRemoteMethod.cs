/*
 * Posts a payload to one fixed URL and turns each outcome into a response. The base class starts
 * the call and delivers the result, while Send does the transfer and GetError classifies its
 * exceptions. The method name is the last part of the URL's path, so one ending in "/v1/login/" is
 * logged as "login".
 */
using System.Net.Sockets;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A remote method that has its own URL and is called by HTTP POST.</summary>
public sealed class HttpRemoteMethod(string address) : RemoteMethodBase(new Uri(address).Segments[^1].Trim('/'))
{
    protected override async Task<RemoteMethodResponse> Send(string payload)
    {
        ServerResponse response;
        try
        {
            response = await ServerHttp.Post(address, payload);
        }
        catch (Exception error)
        {
            Snitch.LogWarning($"Request generated exception: {error.Message} ({MethodName})");
            var remoteError = GetError(error);
            if (remoteError == RemoteMethodError.Unknown) Snitch.LogWarning($"Response exception of unhandled type: {error}");
            return new() { InternalException = error, Error = remoteError };
        }
        int status = (int)response.Status;
        // A successful body that isn't a JSON object gives an empty container with Error still
        // None; ResultString keeps the raw text.
        if (response.IsSuccess)
            return new() { ResultContainer = MutableDataContainer.JSONToMutableDataContainer(response.Text) ?? new(), ResultString = response.Text, StatusCode = status };

        Snitch.LogWarning($"API Gateway Error Response: {status} - {response.Status} ({MethodName})");
        return new() { StatusCode = status, Error = RemoteMethodError.HttpError };
    }

    /// <summary>
    /// The first matching arm wins, so the general HttpRequestException must stay below the
    /// specific ones. A refused connection is a ConnectionError and gives NetworkUnavailable, even
    /// though its inner exception is a SocketException.
    /// </summary>
    static RemoteMethodError GetError(Exception error) => error switch
    {
        OperationCanceledException => RemoteMethodError.TimedOut,
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError } => RemoteMethodError.NetworkUnavailable,
        HttpRequestException { InnerException: IOException or SocketException } => RemoteMethodError.NetworkSocketError,
        HttpRequestException => RemoteMethodError.HttpError,
        _ => RemoteMethodError.Unknown,
    };
}
