/*
 * Opens the challenge panel in front of the home tab and keeps the button's badge in step with the
 * service's count. Initialized calls PrepareChallenges, which subscribes; Destroyed unsubscribes.
 */
using Vell.Game.LiveEvents;

namespace Vell.Game.Menu;

// The button for the challenges. Its badge shows that a reward can be claimed.
public sealed partial class NavigableHomePanel
{
    [Inject] readonly TimedChallengePanel.Factory timedChallengeFactory = null!;
    [Inject] readonly TimedChallengeService challengeService = null!;

    public void DiveToChallengePanel() => OpenInFront(timedChallengeFactory.Create(onClose: EndDive));

    protected override void Destroyed()
    {
        // Otherwise the service would keep calling a destroyed panel.
        challengeService.NbrOfClaimableChallenges.OnValueChanged -= UpdateChallengeBadge;
        base.Destroyed();
    }

    void PrepareChallenges()
    {
        dailyChallengeButton.OnButtonPressed += DiveToChallengePanel;
        challengeService.NbrOfClaimableChallenges.OnValueChanged += UpdateChallengeBadge;
        // Shows the count that exists already, without waiting for a change.
        UpdateChallengeBadge();
    }

    void UpdateChallengeBadge() => dailyChallengeButton.SetNotification(challengeService.NbrOfClaimableChallenges.Current > 0);
}
