using System.Net.Sockets;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A remote method that has its own URL and is called by HTTP POST.</summary>
public sealed class HttpRemoteMethod(string address) : RemoteMethodBase(new Uri(address).Segments[^1].Trim('/'))
{
    protected override async Task<RemoteMethodResponse> Send(string payload)
    {
        ServerResponse answer;
        try
        {
            answer = await ServerHttp.Post(address, payload);
        }
        catch (Exception exception)
        {
            Snitch.LogWarning($"{MethodName} was not answered: {exception.Message}");
            return new() { InternalException = exception, Error = GetError(exception) };
        }
        int status = (int)answer.Status;
        if (answer.IsSuccess)
            return new() { ResultContainer = MutableDataContainer.JSONToMutableDataContainer(answer.Text) ?? new(), ResultString = answer.Text, StatusCode = status };

        Snitch.LogWarning($"{MethodName} was answered with {answer.Status}");
        return new() { StatusCode = status, Error = RemoteMethodError.HttpError };
    }

    static RemoteMethodError GetError(Exception exception) => exception switch
    {
        OperationCanceledException => RemoteMethodError.TimedOut,
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError } => RemoteMethodError.NetworkUnavailable,
        HttpRequestException { InnerException: IOException or SocketException } => RemoteMethodError.NetworkSocketError,
        HttpRequestException => RemoteMethodError.HttpError,
        _ => RemoteMethodError.Unknown,
    };
}
