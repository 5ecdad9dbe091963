using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>Refreshes the challenges when a new day begins, and reports the player's first visit of each day to the server.</summary>
public sealed class TimedChallengeServiceController : VantrelInitializableBehaviour
{
    /// <summary>The type and also the id of the custom item that records the player's last visit.</summary>
    public const string kTimeChallengeServiceMeta = "TimeChallengeServiceMeta";
    public const string kLastLoginDate = "LastLoginDate";

    [Inject] readonly TimedChallengeService challengeService = null!;
    [Inject] readonly ProfileModificationRequester requester = null!;
    [Inject] readonly GameProfileRequestFactory requestFactory = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly GameTypedCustomItemInterfaceFactory customItems = null!;

    GameTypedCustomItemInterface visits = null!;
    DateTime currentDay, lastLoginDate;

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    public void UpdateChallenges()
    {
        currentDay = Now.Date;
        var request = requestFactory.Create(ProfileModificationReason.Challenge);
        challengeService.RefreshChallenges(request);
        requester.SendRequestAndApplyResult(request);
    }

    public void UpdateLoginDate()
    {
        Initialize();
        if (lastLoginDate.Date == Now.Date) return;
        lastLoginDate = Now;
        var visit = new MutableDataContainer();
        visit.SetValue(kLastLoginDate, lastLoginDate.ToBinary());
        var request = requestFactory.Create(ProfileModificationReason.Challenge);
        // Replaces the record of the previous visit.
        visits.CreateNewItem(request, kTimeChallengeServiceMeta, visit);
        requester.SendRequestAndApplyResult(request);
    }

    protected override void Initialized()
    {
        visits = customItems.Create(kTimeChallengeServiceMeta);
        if (visits.GetItem(kTimeChallengeServiceMeta) is { } lastVisit) lastLoginDate = ChallengeRotation.ReadDate(lastVisit.Parameters, kLastLoginDate);
        UpdateChallenges();
    }

    protected override void Frame()
    {
        if (IsInitialized && Now.Date != currentDay) UpdateChallenges();
    }
}
