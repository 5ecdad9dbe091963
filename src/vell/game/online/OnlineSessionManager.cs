/*
 * Sends the start request and turns its response into a session result or a rejection.
 * StartNewSession records the kind of start in fields, which WrapPayloadForTransmission reads to
 * fill the request and ProcessResponse reads again to interpret the answer. HandleResponse settles
 * the promise, or sends the request once more with the pending secret. These fields belong to one
 * start at a time, which activeSession guards until that session finishes.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Online;

/// <summary>
/// Starts the player's session: with the account of this device, with one that it takes over, or with a new one. A failed start can be
/// repeated.
/// </summary>
public sealed class OnlineSessionManager : ISessionRequestPayloadWrapper
{
    readonly IUserProfileStoredCredentials storedCredentials;
    readonly SessionCredentialsManager credentialsManager;
    readonly CommonSessionRequestHeaderParameters commonParameters;
    readonly IOrderedProfileResponseItemsParser<IGameProfileRetrievalItem> parser;
    readonly ISessionRequestMethod method;

    /// <summary>
    /// Stays set after the start, since the response is read according to it. The next accepted
    /// StartNewSession replaces it.
    /// </summary>
    StartSessionLinkToExistingAccount? linkAccount;

    /// <summary>The new secret of a password change whose response never arrived. Tried if the server refuses the stored secret.</summary>
    string? changedSecretKey;
    bool createsNewAccount;
    /// <summary>
    /// Not null from the moment a start is accepted until its session finishes. Meanwhile further
    /// starts are rejected.
    /// </summary>
    ActiveSession? activeSession;

    public OnlineSessionManager(
        IUserProfileStoredCredentials storedCredentials, SessionCredentialsManager credentialsManager,
        CommonSessionRequestHeaderParameters commonParameters, IOrderedProfileResponseItemsParser<IGameProfileRetrievalItem> parser,
        APIGatewaySessionRequestMethodFactory methodFactory, VellOnlineEndpoint endpoint, MessageEncrypterDecrypter encrypter)
    {
        this.storedCredentials = storedCredentials;
        this.credentialsManager = credentialsManager;
        this.commonParameters = commonParameters;
        this.parser = parser;
        // This object is passed as the payload wrapper, so the requests of this method are filled
        // in by WrapPayloadForTransmission.
        var unwrapper = new StandardSessionRequestPayloadUnwrapper(encrypter, new UserIDEncryptionKeyProvider(credentialsManager));
        method = methodFactory.Create(new(endpoint.APIGatewayResources.StartSessionURL, this, unwrapper));
    }

    /// <summary>
    /// A link takes precedence over createsNewAccount. The value is worked out anew for the request
    /// and for its response, so the stored credentials must not change in between: if they appeared
    /// while a new player waits, the new secret in the response would be ignored.
    /// </summary>
    bool IsNewPlayer => linkAccount == null && (createsNewAccount || !storedCredentials.HasStoredCredentials);

    /// <summary>Rejected with <see cref="SessionInitInvalidCredentialsException"/> if the account and its secret don't match.</summary>
    /// <param name="asNewPlayer">Whether to create a new account although this device has one. The old one stays stored until the new one is saved.</param>
    public IPromise<PlayerSessionInitResult> StartNewSession(StartSessionLinkToExistingAccount? link = null, bool asNewPlayer = false)
    {
        var result = new Deferred<PlayerSessionInitResult>();
        if (activeSession != null)
        {
            // Rejected before any field is touched, so the running start keeps its link and
            // secret.
            result.Reject(new SessionInitExistingSessionException());
            return result;
        }
        Snitch.Log("Starting new player session...");
        (linkAccount, createsNewAccount, changedSecretKey) = (link, asNewPlayer, null);
        // Needs the fields assigned just above, because IsNewPlayer reads them. A new player has
        // no ID until the response brings one.
        var session = new ActiveSession { UserID = link?.UserID ?? (IsNewPlayer ? null : storedCredentials.StoredUserID) };
        // A rejection finishes the session, and finishing it clears activeSession, which is what
        // makes another start possible. Both handlers are attached before the request goes out, so
        // they also cover a response that arrives at once.
        session.Always(() => activeSession = null);
        result.Fail(_ => session.Finish());
        activeSession = session;
        credentialsManager.PushNewSession(session);

        SendStartRequest(result, session);
        return result;
    }

    /// <summary>
    /// Serves the first attempt and the repeat alike. Both share the promise and the session, so
    /// the caller sees only the final outcome.
    /// </summary>
    void SendStartRequest(Deferred<PlayerSessionInitResult> result, ActiveSession session) =>
        method.MakeSessionRequest(new MutableDataContainer()).ResponsePromise.Done(response => HandleResponse(result, response, session));

    /// <summary>The request isn't encrypted, because the server doesn't know yet which player sends it.</summary>
    IMutableDataContainer ISessionRequestPayloadWrapper.WrapPayloadForTransmission(IMutableDataContainer requestData)
    {
        commonParameters.ApplyParameters(requestData);
        // A new player sends the common parameters alone, without an ID or a secret.
        if (IsNewPlayer)
        {
            Snitch.Log("Requesting new player profile...");
            return requestData;
        }
        // Without a link, this point is reached only if HasStoredCredentials is true, so the
        // stored values are present. In a repeat, changedSecretKey takes the place of the stored
        // secret.
        var (userID, secretKey) = linkAccount ?? new(storedCredentials.StoredUserID!, changedSecretKey ?? storedCredentials.StoredSecretKey!);
        Snitch.Log(linkAccount != null
            ? $"Attempting to link this device to an existing account (userID: {userID})..."
            : $"Retrieving existing player profile (userID: {userID})...");
        requestData.SetValue("userID", userID);
        requestData.SetValue("secretKey", secretKey);
        return requestData;
    }

    void HandleResponse(Deferred<PlayerSessionInitResult> result, SessionRequestResponse response, ActiveSession session)
    {
        PlayerSessionInitResult sessionResult;
        try
        {
            sessionResult = ProcessResponse(response, session);
        }
        catch (SessionInitInvalidCredentialsException) when (linkAccount == null && changedSecretKey == null && storedCredentials.NextSecretKey != null)
        {
            // Setting this field makes the filter above false for the next response, so there is
            // at most one repeat. With A stored and B pending, a refusal of A sends B, and a
            // refusal of B rejects the start.
            changedSecretKey = storedCredentials.NextSecretKey;
            SendStartRequest(result, session);
            return;
        }
        catch (SessionInitInvalidCredentialsException error)
        {
            Snitch.LogWarning($"Error retrieving profile: {(ProfileStatusCode)response.UserStatusCode}. {error.Message}");
            result.Reject(error);
            return;
        }
        catch (InvalidDataException error)
        {
            Snitch.LogError(error.Message);
            result.Reject(error);
            return;
        }
        // Outside the try block, so that an exception that leaves Resolve isn't mistaken for a bad
        // response and turned into a rejection.
        result.Resolve(sessionResult);
    }

    /// <summary>Completes the session with the response, and stores the account's credentials if the server has accepted other ones than before.</summary>
    PlayerSessionInitResult ProcessResponse(SessionRequestResponse response, ActiveSession session)
    {
        var status = (ProfileStatusCode)response.UserStatusCode;
        // These two statuses get their own exception type, because HandleResponse may answer it
        // with a repeat. Other failures reject at once.
        if (status is ProfileStatusCode.StartPlayerSession_MissingCredentials or ProfileStatusCode.StartPlayerSession_InvalidCredentials)
            throw new SessionInitInvalidCredentialsException();
        if (status != ProfileStatusCode.Success) throw new InvalidDataException($"Error retrieving profile: {status}");

        // A missing body counts as an empty one and so fails the check for the version fields.
        var data = response.ResponseData ?? new MutableDataContainer();
        if (!data.TryGetStringValue("latestAppVersion", out string? latestVersion) || !data.TryGetStringValue("appVersionUpdate", out string? updateText))
            throw new InvalidDataException("Failed to receive latestAppVersion, or app update state!");
        Snitch.Log($"Received latest app version: {latestVersion}");
        Snitch.Log($"Received app version update: {updateText}");
        var updateState = ReadUpdateState(updateText);
        // Checked before the token, the profile and the credentials are read, so a response that
        // demands an update may lack them. The promise is still resolved, and nothing is stored.
        if (updateState == AppUpdateState.UpdateRequired)
        {
            Snitch.LogWarning($"App version requires update! Latest: {latestVersion}");
            return new() { UserID = session.UserID, UpdateState = updateState, LatestAvailableAppVersion = latestVersion };
        }

        string? newSecretKey = null;
        // The new secret is only handed on in the result. For other players it stays null, which
        // makes IsNewUser false.
        if (IsNewPlayer)
        {
            if (!data.TryGetStringValue("userID", out string? userID) || !data.TryGetStringValue("secretKey", out newSecretKey))
            {
                Snitch.LogError("Expecting new user credentials, but were not found in session init response!");
                throw new InvalidDataException("No user credentials provided from server!");
            }
            session.UserID = userID;
            Snitch.Log($"Retrieved credentials for new user profile: {userID}");
        }
        if (!data.TryGetStringValue("sessionToken", out string? token) || !data.TryGetIntValue("nextModIndex", out int nextIndex)
            || !data.TryGetDataContainerValue("profile", out var profile))
            throw new InvalidDataException("Failed to receive sessionToken, nextModIndex, latest app version, app update state or profile data!");
        Snitch.Log("Received a new session token");
        Snitch.Log($"Received next modification index: {nextIndex}");
        session.SessionToken = token;
        // The profile is parsed before credentials are stored. If parsing throws while linking,
        // the device therefore keeps its previous account.
        var items = ReadProfile(profile);
        if (linkAccount != null) storedCredentials.StoreNewCredentials(linkAccount.UserID, linkAccount.SecretKey);
        else if (changedSecretKey != null) storedCredentials.StoreNewCredentials(storedCredentials.StoredUserID!, changedSecretKey);
        return new()
        {
            UserID = session.UserID,
            IsNewlyLinkedToAccount = linkAccount != null,
            SessionToken = token,
            SessionNumber = data.GetIntValue("totalSessions"),
            TotalSecondsPlayed = data.GetIntValue("totalTimePlayed"),
            UpdateState = updateState,
            LatestAvailableAppVersion = latestVersion,
            RawProfileDataContainer = profile,
            ProfileItems = items,
            NextProfileModificationIndex = nextIndex,
            NewUserSecretKey = newSecretKey,
        };
    }

    /// <summary>
    /// One item that can't be parsed fails the whole profile, so no session starts with partial
    /// data. Groups are added in the parser's order.
    /// </summary>
    ProfileItemCollection<IGameProfileRetrievalItem> ReadProfile(IDataContainer profile)
    {
        var parseResult = parser.ParseResponseContainer(profile);
        if (!parseResult.WasSuccessful) throw new InvalidDataException("Failed to parse some items from the profile data!");
        Snitch.Log("Received and parsed profile items.");
        var items = new ProfileItemCollection<IGameProfileRetrievalItem>();
        foreach (var group in parseResult.OrderedParsedItems) items.AddItems(group.Items);
        return items;
    }

    /// <summary>
    /// Ignores case, so "required" and "Required" both demand an update. Unknown or empty text
    /// counts as up to date and doesn't hold up the start.
    /// </summary>
    static AppUpdateState ReadUpdateState(string text) => text.ToUpperInvariant() switch
    {
        "REQUIRED" => AppUpdateState.UpdateRequired,
        "AVAILABLE" => AppUpdateState.UpdateAvailable,
        _ => AppUpdateState.UpToDate,
    };
}
