/*
 * Runs the challenge screen while it is open. Before activation it subscribes to the challenge
 * service and fills the groups; after inactivation it unsubscribes and releases them. An update
 * from the service starts a refresh, which waits until the sync panel covers the screen, rebuilds
 * the groups and then resolves the promise that keeps the sync panel up. Group components are kept
 * and reused, and all of them share one reward sequence.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>The screen with all current challenges and their rewards, the rarest challenges first.</summary>
public sealed class TimedChallengePanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/TimedChallengePanel";

    /// <summary>An inactive template that is copied for each group.</summary>
    [Authored] public TimedChallengePanelChallengeComp groupTemplate = null!;
    [Authored] public Button claimAllButton = null!;
    [Authored] public CornerColors liveTitle = Color.White;
    [Authored] public CornerColors monthlyTitle = Color.White;
    [Authored] public CornerColors weeklyTitle = Color.White;
    [Authored] public CornerColors dailyTitle = Color.White;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly TimedChallengeService challenges = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly OnlineSyncPanel syncPanel = null!;
    [Inject] readonly MenuRewardSequence.Factory rewardSequenceFactory = null!;

    readonly List<TimedChallengePanelChallengeComp> groups = [];
    MenuRewardSequence rewardSequence = null!;

    /// <summary>Resolved at the end of a refresh. Until then the sync panel covers the screen.</summary>
    Deferred? refreshFinished;

    public void ClaimAll()
    {
        // The claim button is updated at once and again when the sequence is over, however it
        // ends.
        rewardSequence.ShowSequence(profileInterface.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge)).Always(UpdateClaimButton);
        UpdateClaimButton();
    }

    protected override void Initialized()
    {
        base.Initialized();
        rewardSequence = rewardSequenceFactory.Create(this);
        claimAllButton.OnClick += ClaimAll;
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        // Both subscriptions last only while the screen is open. StopListening is their
        // counterpart, so a handler added here must be removed there.
        challenges.TimedChallengeUpdated += Refresh;
        challenges.NbrOfClaimableChallenges.OnValueChanged += UpdateClaimButton;
        RebuildChallengeComps();
        base.BeforeActivation(context);
    }

    protected override void BeforeInactivation(PanelDeactivationContext context)
    {
        // Done on closing and not on opening, so that the groups still count as new during this
        // visit, even if a refresh configures them again.
        challenges.SetAllChallengesViewed();
        base.BeforeInactivation(context);
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        StopListening();
        // Groups stay bound until the screen has closed. Hidden ones were cleaned before, and for
        // them the call does nothing.
        foreach (var group in groups) group.Clean();
        base.AfterInactivation(context);
    }

    protected override void Destroyed()
    {
        // Covers a screen that is destroyed without being closed first. After a normal close this
        // is a second call, which finds no handlers to remove and no pending refresh.
        StopListening();
        base.Destroyed();
    }

    void StopListening()
    {
        challenges.TimedChallengeUpdated -= Refresh;
        challenges.NbrOfClaimableChallenges.OnValueChanged -= UpdateClaimButton;
        EndRefresh();
    }

    /// <summary>Also called when the screen closes during a refresh: otherwise the sync panel would cover the game permanently.</summary>
    void EndRefresh()
    {
        if (refreshFinished?.IsPending() == true) refreshFinished.Resolve();
    }

    void RebuildChallengeComps()
    {
        // Counts the groups in use and is advanced by Add, so the order of the four calls decides
        // the order of the groups. If five groups exist and three are needed, the first three are
        // configured again and the last two are cleaned and hidden for later use.
        int shownCount = 0;
        Add(challenges.GetLiveChallenges(), liveTitle);
        Add(challenges.GetMonthChallenges(), monthlyTitle);
        Add(challenges.GetWeeklyChallenges(), weeklyTitle);
        Add(challenges.GetDailyChallenges(), dailyTitle);
        for (int i = shownCount; i < groups.Count; i++)
        {
            groups[i].Clean();
            groups[i].Object.SetActive(false);
        }
        UpdateClaimButton();

        void Add(List<ITimedChallengeInfo> list, CornerColors title)
        {
            // The service returns the general type, but only groups can be shown here: any other
            // element would make the cast throw.
            foreach (var challenge in list.Cast<TimedChallengeGroup>())
            {
                if (shownCount == groups.Count) groups.Add(instantiator.Copy(groupTemplate, groupTemplate.Transform.Parent));
                // Needed for new copies as well as reused groups, as the template is inactive.
                groups[shownCount].Object.SetActive(true);
                groups[shownCount++].Configure(challenge, title, rewardSequence);
            }
        }
    }

    void UpdateClaimButton() => claimAllButton.Interactable = challenges.NbrOfClaimableChallenges.Current > 0;

    /// <summary>Replaces the challenges after a refresh, while the sync panel covers the screen.</summary>
    void Refresh()
    {
        // Drops an update that arrives during a refresh. Nothing is lost, since the waiting
        // routine reads the lists only when it rebuilds.
        if (refreshFinished?.IsPending() == true) return;
        syncPanel.RequestPanelForPromise(refreshFinished = new(), coversAtOnce: true);
        StartRoutine(RefreshChallenges());
    }

    IEnumerator RefreshChallenges()
    {
        while (!syncPanel.IsFullyOnscreen) yield return null;
        // Must come before EndRefresh, which lets the sync panel go and would reveal the old
        // groups.
        RebuildChallengeComps();
        EndRefresh();
    }

    public sealed class Factory(DepthPanelServices services) : Factory<TimedChallengePanel>(services, Template)
    {
        public TimedChallengePanel Create(Action onClose) => Open(onClose);
    }
}
