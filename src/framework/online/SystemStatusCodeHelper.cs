namespace Vell.Framework.Online;

/// <summary>Distinguishes the system's status codes from those of individual callers, which share one number range.</summary>
public static class SystemStatusCodeHelper
{
    const int FirstCallerCode = 400;

    public static bool IsSystemError(int code) => code != (int)SystemStatusCode.Success && code < FirstCallerCode;

    /// <summary>Whether the request failed on its way, so that it is unknown if the server received it.</summary>
    public static bool IsTransmissionFailure(SystemStatusCode status) =>
        status is >= SystemStatusCode.TransmissionFailure_Unknown and <= SystemStatusCode.TransmissionFailure_SocketException;

    /// <summary>
    /// Whether the server hasn't decided on the request, or something else responded in its place. The same request may succeed later, so
    /// callers must keep it: dropping it would lose what the player has earned.
    /// </summary>
    public static bool MustBeKept(SystemStatusCode status) =>
        status is not (SystemStatusCode.Success or >= SystemStatusCode.SessionFailure_Unknown and < SystemStatusCode.SessionFailure_MalformedResponse);

    /// <param name="status"><see cref="SystemStatusCode.Unknown"/> if the code isn't a system code.</param>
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
