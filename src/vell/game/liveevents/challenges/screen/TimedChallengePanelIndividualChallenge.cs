/*
 * Shows one challenge at a time: Configure lets go of the previous challenge, subscribes to the
 * new one's completion count and draws the bar, and Clean ends that subscription when the row is
 * reused or destroyed.
 */
using Vell.Framework.Localization;

namespace Vell.Game.LiveEvents;

/// <summary>A row that shows one challenge of a group and the player's progress.</summary>
public sealed class TimedChallengePanelIndividualChallenge : Component
{
    [Authored] public Label descriptionText = null!;
    [Authored] public Bar progress = null!;
    [Authored] public Sprite fullBar = null!;
    [Authored] public Sprite growingBar = null!;
    [Authored] public ChallengeClaim claim = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;

    TimedChallengePanelChallengeComp? parent;
    ITimedChallengeInfo? challenge;

    public void Configure(TimedChallengePanelChallengeComp group, ITimedChallengeInfo challengeInfo)
    {
        // Only the first call finds no parent, and Clean leaves it set, so a reused row adds no
        // second handler. The lambda reads the fields at the time of the claim, which gives the
        // current challenge.
        if (parent == null) claim.OnClaimed += () => parent!.Claim(challenge!);
        Clean();
        (parent, challenge) = (group, challengeInfo);
        descriptionText.Text = challengeInfo.Describe(localizationHelper);
        claim.Configure(challengeInfo);
        challengeInfo.TimesCompleted.OnValueChanged += ShowProgress;
        ShowProgress();
    }

    public void Clean()
    {
        if (challenge != null) challenge.TimesCompleted.OnValueChanged -= ShowProgress;
        challenge = null;
        claim.Clean();
    }

    protected override void Destroyed() => Clean();

    void ShowProgress()
    {
        // The minimum of 1 avoids a division by zero; 3 of 4 completions give 0.75 and the growing
        // bar.
        progress.Value = challenge!.TimesCompleted.Current / (float)Math.Max(1, challenge.TargetCompletion);
        progress.Fill!.Sprite = progress.Value < 1 ? growingBar : fullBar;
    }
}
