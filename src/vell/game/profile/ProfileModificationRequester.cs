using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

/// <summary>
/// Sends profile changes, and applies the server's responses in the order of the requests before their promises resolve. Stops permanently at the
/// first failure: the game's copy of the profile can't be trusted any more, and the game restarts.
/// </summary>
public sealed class ProfileModificationRequester : Component
{
    [Inject] readonly ProfileSynchronizer synchronizer = null!;
    [Inject] readonly IUnrecoverableErrorHandler errorHandler = null!;
    [Inject] readonly IProfileModificationRequesterAnalytics analytics = null!;

    [InjectOptional] readonly UnsentModifications? unsentModifications;

    bool hasFailed, mustSave;

    public IPromise SendRequestAndApplyResult(GameProfileModificationRequest request)
    {
        mustSave = true;
        return synchronizer.RequestProfileModification(request);
    }

    /// <summary>Resolves once no request waits for a response any more. Failed requests count as complete.</summary>
    public IPromise WaitForAllRequestsToComplete() => synchronizer.WaitForAllModificationsToComplete();

    /// <summary>Saves the changes that have no response yet to disk, where the next start of the game finds them. Also runs in every frame.</summary>
    public void SaveUnsent()
    {
        if (mustSave && !hasFailed) unsentModifications?.Save(synchronizer.GetUnconfirmedModifications());
        mustSave = false;
    }

    protected override void Frame()
    {
        if (hasFailed) return;
        SaveUnsent();
        synchronizer.TickRequests();
        while (!hasFailed && synchronizer.PopFirstCompletedRequest() is GameProfileModificationRequest completed) Complete(completed);
        if (!hasFailed && synchronizer.PopFirstFailedRequest() is GameProfileModificationRequest failed) Fail(failed);
    }

    void Complete(GameProfileModificationRequest request)
    {
        mustSave = true;
        var items = request.Response!.Items;
        foreach (var item in items.EnumerateAll())
            TryAnalytics("preparing", request, item.PrepareAnalyticsBeforeApplyingLocalChanges);
        try
        {
            foreach (var item in items.EnumerateAll()) item.ApplyLocalChanges();
        }
        catch (Exception exception)
        {
            Snitch.LogException(exception);
            request.HandleSystemError((int)ProfileStatusCode.UpdateProfile_FailedToParseResponse);
            Fail(request);
            return;
        }
        TryAnalytics("generating", request, () => analytics.ReportAnalytics(request));
        request.ResolveResponsePromise();
    }

    void Fail(GameProfileModificationRequest request)
    {
        Snitch.LogError("Request failed: " + request);
        hasFailed = true;
        request.RejectResponsePromise();
        errorHandler.HandleUnrecoverableError(request.Response!.StatusCode);
    }

    /// <summary>Logs exceptions instead of passing them on, because an analytics error must not affect the player.</summary>
    static void TryAnalytics(string activity, GameProfileModificationRequest request, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Snitch.LogError($"Exception caught while {activity} analytics for response: {request.Reason}");
            Snitch.LogException(exception);
        }
    }
}
