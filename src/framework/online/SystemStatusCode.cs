namespace Vell.Framework.Online;

/// <summary>The result of a request at the transport and session level. Codes from 400 on belong to the individual callers and aren't listed here.</summary>
public enum SystemStatusCode
{
    None = 0,
    Unknown = 1,

    /// <summary>The server sent a code that this build does not know.</summary>
    Unrecognized = 2,
    Success = 100,

    ClientFailure_Unknown = 200,

    TransmissionFailure_Unknown = 250,
    TransmissionFailure_NoInternet = 251,
    TransmissionFailure_RequestTimedOut = 252,
    TransmissionFailure_MalformedResponse = 253,
    TransmissionFailure_RequestFailed = 254,
    TransmissionFailure_SocketException = 255,

    TimeSyncFailure_Unknown = 290,

    ServerFailure_Unknown = 300,
    ServerFailure_ServerDown = 301,
    ServerFailure_ServerBusy = 302,
    ServerFailure_ServerTimeout = 303,

    SessionFailure_Unknown = 350,
    SessionFailure_MalformedRequest = 351,
    SessionFailure_InvalidSessionToken = 352,
    SessionFailure_InvalidUserCredentials = 353,
    SessionFailure_NoPayload = 354,
    SessionFailure_InvalidRequestFormat = 355,
    SessionFailure_MalformedResponse = 356,
    SessionFailure_AppUpdateRequired = 357,
    SessionFailure_BlockingServerMessage = 358,
}
