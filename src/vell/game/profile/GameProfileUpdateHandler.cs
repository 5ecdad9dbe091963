/*
 * Maps the status code of a failed profile update to Retry or Fail, and names the codes to use
 * when the retries run out or a response is malformed.
 */
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Decides which rejected profile changes are worth a retry.</summary>
public sealed class GameProfileUpdateHandler : IProfileUpdateHandler
{
    public int GetStatusCodeForNumRetriesExceeded() => (int)ProfileStatusCode.UpdateProfile_RetryLimitExceeded;
    public int GetStatusCodeForMalformedResponse() => (int)ProfileStatusCode.UpdateProfile_MalformedChange;

    public ProfileUpdateResponseAction GetBehaviourForStatusCode(int statusCode)
    {
        switch ((ProfileStatusCode)statusCode)
        {
            // The range is inclusive and follows the enum's numeric values, so a new code with a
            // value in between is retried as well.
            case >= ProfileStatusCode.UpdateProfile_Unknown and <= ProfileStatusCode.UpdateProfile_ModificationExceedsWriteCapacity:
            case ProfileStatusCode.UpdateProfile_TimedOutBeforeCompletion:
                return ProfileUpdateResponseAction.Retry;
            case ProfileStatusCode.UpdateProfile_IllegalModificationChange or ProfileStatusCode.UpdateProfile_RetryLimitExceeded:
            case ProfileStatusCode.UpdateProfile_UnexpectedServerFailure or ProfileStatusCode.UpdateProfile_FailedToParseResponse:
                return ProfileUpdateResponseAction.Fail;
            default:
                // The check only selects the log text. An unlisted 599 is logged as unhandled and
                // 600 as unknown, but both fail.
                Snitch.LogError(IsProfileUpdateError(statusCode)
                    ? $"Unhandled Update Profile Status Code: {statusCode}"
                    : $"Unknown Status Code: {statusCode}");
                return ProfileUpdateResponseAction.Fail;
        }
    }

    static bool IsProfileUpdateError(int statusCode) => statusCode is >= 500 and <= 599;
}
