namespace Vell.Framework.Online;

/// <summary>Tells the codes of the transport from those of its callers, which share one range of numbers.</summary>
public static class SystemStatusCodeHelper
{
    const int FirstUserCode = 400;

    public static bool IsSystemError(int code) => code != (int)SystemStatusCode.Success && code < FirstUserCode;

    /// <summary>Nobody knows whether the server got the request.</summary>
    public static bool IsTransmissionFailure(SystemStatusCode status) =>
        status is >= SystemStatusCode.TransmissionFailure_Unknown and <= SystemStatusCode.TransmissionFailure_SocketException;

    /// <summary>
    /// The server has not decided, or something else answered in its place: the same request may succeed later. Whoever drops it loses what
    /// the player has earned.
    /// </summary>
    public static bool IsRetryable(SystemStatusCode status) =>
        status is not (SystemStatusCode.Success or >= SystemStatusCode.SessionFailure_Unknown and < SystemStatusCode.SessionFailure_MalformedResponse);

    /// <param name="status"><see cref="SystemStatusCode.Unknown"/> when the code is none of the system's.</param>
    public static bool TryGetStatusCodeForInt(int code, out SystemStatusCode status)
    {
        bool isKnown = Enum.IsDefined((SystemStatusCode)code);
        status = isKnown ? (SystemStatusCode)code : SystemStatusCode.Unknown;
        return isKnown;
    }

    public static SystemStatusCode GetStatusCodeForInt(int code)
    {
        TryGetStatusCodeForInt(code, out var status);
        return status;
    }
}
