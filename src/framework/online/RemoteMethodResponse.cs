using Vell.Framework.Data;

namespace Vell.Framework.Online;

public enum RemoteMethodError
{
    /// <summary>An answer came and was read; what the server says in it is another matter.</summary>
    None,
    Unknown,
    NetworkUnavailable,
    NetworkSocketError,
    HttpError,
    ResponseParseFailure,
    TimedOut,
}

/// <summary>What came back from a call, failures included.</summary>
public sealed class RemoteMethodResponse
{
    public const int NoStatusCode = -1;

    /// <summary>The answer as a container; empty when there was none that could be read.</summary>
    public IDataContainer ResultContainer { get; init; } = new MutableDataContainer();

    /// <summary>The answer as it came, if any.</summary>
    public string? ResultString { get; init; }
    public Exception? InternalException { get; init; }

    /// <summary>The HTTP status, or -1 when the call never had one.</summary>
    public int StatusCode { get; init; } = NoStatusCode;
    public RemoteMethodError Error { get; init; }
}
