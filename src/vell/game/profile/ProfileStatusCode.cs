/*
 * Result codes grouped in numeric ranges by operation. StatusCodeHelper and UnsentModifications
 * compare the plain numbers, so a member's value and range matter as much as its name.
 */
namespace Vell.Game.Profile;

/// <summary>The server's result codes for requests about the player's profile.</summary>
public enum ProfileStatusCode
{
    None = 0,
    Unknown = 1,
    Unrecognized = 2,
    /// <summary>
    /// The exception in StatusCodeHelper.IsSystemErrorCode: 2 counts as a system error, 100
    /// doesn't, and neither does 404.
    /// </summary>
    Success = 100,

    StartPlayerSession_Unknown = 400,
    StartPlayerSession_FailedCreateNewProfile = 401,
    StartPlayerSession_MissingCredentials = 402,
    StartPlayerSession_InvalidCredentials = 403,
    StartPlayerSession_FailedRetrieveProfile = 404,

    AssetBundleManifestRequest_Unknown = 480,
    AssetBundleManifestRequest_InvalidParameters = 481,
    AssetBundleManifestRequest_FailedToParseResponse = 482,

    /// <summary>
    /// UnsentModifications takes a user code below 500 as success, and from 500 on as a failed
    /// update.
    /// </summary>
    UpdateProfile_Unknown = 500,
    UpdateProfile_ModificationListEmpty = 501,
    UpdateProfile_MissingModificationIndex = 502,
    UpdateProfile_InvalidModificationReason = 503,
    UpdateProfile_NoValidChanges = 504,
    UpdateProfile_MalformedChange = 505,
    UpdateProfile_ChangeFailed = 506,
    UpdateProfile_ModificationExceedsWriteCapacity = 507,
    UpdateProfile_IllegalModificationChange = 508,
    UpdateProfile_RetryLimitExceeded = 509,
    UpdateProfile_TimedOutBeforeCompletion = 510,
    UpdateProfile_UnexpectedServerFailure = 511,
    /// <summary>
    /// The game sets this code itself when applying a response throws.
    /// </summary>
    UpdateProfile_FailedToParseResponse = 512,

    LinkUserProfile_Unknown = 600,
    LinkUserProfile_MalformedRequest = 604,
    LinkUserProfile_InvalidCredentials = 605,

    PostAnalyticsEvent_Unknown = 700,
    PostAnalyticsEvent_MalformedEvent = 701,
}
