using Vell.Framework.Data;

namespace Vell.Framework.Online;

public enum RemoteMethodError
{
    /// <summary>The server responded with an HTTP success status. The response itself may still report an error.</summary>
    None,
    Unknown,
    NetworkUnavailable,
    NetworkSocketError,
    HttpError,
    ResponseParseFailure,
    TimedOut,
}

/// <summary>The result of a remote call, including failed ones.</summary>
public sealed class RemoteMethodResponse
{
    public const int NoStatusCode = -1;

    /// <summary>The parsed response. Empty if the call failed or the response isn't a JSON object.</summary>
    public IDataContainer ResultContainer { get; init; } = new MutableDataContainer();

    /// <summary>The raw text of the response. Null if the call failed.</summary>
    public string? ResultString { get; init; }
    public Exception? InternalException { get; init; }

    /// <summary>The HTTP status, or -1 if no HTTP response was received.</summary>
    public int StatusCode { get; init; } = NoStatusCode;
    public RemoteMethodError Error { get; init; }
}
