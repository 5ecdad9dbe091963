/*
 * Posts a request to the server's time URL and reads a UTC date and a country code from the JSON
 * answer. The date goes out as a GlobalTimeUpdatedSignal, the country goes to GeoLocationService.
 * ForceServerTimeSync starts the SendPost routine, and one Deferred carries the outcome through it
 * and through its retries. A failed request leads to the retry prompt, which either starts
 * SendPost again with the same Deferred or rejects it, while an unreadable answer is rejected
 * without a prompt.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vantrel.DateAndTime;
using Vantrel.Online;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>Asks the server for the current time and the player's country.</summary>
public sealed class ServerTimeSyncService : VantrelInitializableBehaviour
{
    public enum TimeSyncError
    {
        /// <summary>The request failed and the player didn't want to retry.</summary>
        WebRequestFailed,
        ParseError,
    }

    public sealed class TimeSyncException(TimeSyncError error) : Exception($"Can't get the time from the server: {error}")
    {
        public TimeSyncError Error { get; set; } = error;
    }

    [Inject] readonly SignalBus _signalBus = null!;
    [Inject] readonly IRequestSystemErrorRetryPrompter _retryPrompter = null!;
    [Inject] readonly VellOnlineEndpoint _endpoint = null!;
    [Inject] readonly GeoLocationService _geoLocationService = null!;

    Deferred? _timeSyncDeferred;

    /// <summary>Calls during a running request share its result.</summary>
    public IPromise ForceServerTimeSync()
    {
        // The field stays set until the promise settles, so a call made while the retry prompt is
        // open also joins the running request.
        if (_timeSyncDeferred != null) return _timeSyncDeferred;
        var deferred = _timeSyncDeferred = new();
        // Registered before the routine starts, so that the field is cleared however early the
        // promise settles. The next call then sends a new request.
        deferred.Always(() => _timeSyncDeferred = null);
        StartRoutine(SendPost(deferred));
        return deferred;
    }

    IEnumerator SendPost(Deferred deferred)
    {
        string address = _endpoint.APIGatewayResources.ServerTimeURL;
        var request = ServerHttp.Post(address, """{"date":"now"}""");
        yield return new WaitUntil(() => request.IsCompleted);
        // Success is checked first, because reading the Result of a failed or cancelled task
        // throws. An answer with an error status is treated like a lost connection.
        if (!request.IsCompletedSuccessfully || !request.Result.IsSuccess)
        {
            Snitch.LogWarning($"Time Sync WWW Error: {(request.IsCompletedSuccessfully ? request.Result.Status : request.Exception?.InnerException?.Message)}");
            // Logged in players' builds too, because the address may be mistyped. An error of the secure connection has been logged already.
            if (request.Exception?.InnerException is HttpRequestException { HttpRequestError: not HttpRequestError.SecureConnectionError } error)
                World.Log.Warning($"Can't connect to {new Uri(address).GetLeftPart(UriPartial.Authority)}: {error.GetBaseException().Message}");
            AskToRetry(deferred);
        }
        else if (TryExtractTimeServerInfo(request.Result.Text, out var date))
        {
            // Fired before the promise resolves, because SuspendedGameRestoreService reads the
            // current time in its Done handler.
            _signalBus.Fire(new GlobalTimeUpdatedSignal(date));
            deferred.Resolve();
        }
        else deferred.Reject(new TimeSyncException(TimeSyncError.ParseError));
    }

    /// <summary>
    /// A retry passes on the same Deferred, so callers simply wait longer. The number of retries
    /// isn't limited.
    /// </summary>
    void AskToRetry(Deferred deferred) => _retryPrompter.PromptUserToRetry((int)SystemStatusCode.TransmissionFailure_NoInternet)
        .Done(() => StartRoutine(SendPost(deferred)))
        .Fail(_ => deferred.Reject(new TimeSyncException(TimeSyncError.WebRequestFailed)));

    /// <summary>
    /// The date is required, the country isn't: without "countrycode" a warning is logged and the
    /// result is still true. The country is set before the date is parsed, so it is kept even if
    /// the date turns out to be unreadable.
    /// </summary>
    bool TryExtractTimeServerInfo(string response, out DateTime date)
    {
        date = default;
        if (response.Length == 0) return Fail("Empty time server response");
        // Comparing with true covers both a response that gives no container (null) and a
        // container without the field (false).
        if (MutableDataContainer.JSONToMutableDataContainer(response)?.TryGetDataContainerValue("details", out var details) != true)
            return Fail($"Does not contain 'details' field: {response}");
        if (!details!.TryGetStringValue("datenow", out string? now)) return Fail($"Does not contain 'datenow' field: {response}");
        if (details.TryGetStringValue("countrycode", out string? country)) _geoLocationService.CountryCode = country;
        else Snitch.LogWarning("ServerTimeSyncService: Missing countrycode from TimeServer Response.");
        if (!DateTimeParser.TryParseISO8601DateStringUTC(now, out date)) return Fail($"Un-parsable date format: {now}");

        Snitch.Log($"datenow: {now}");
        return true;
    }

    static bool Fail(string reason)
    {
        Snitch.LogError($"ServerTimeSyncService: {reason}");
        return false;
    }
}
