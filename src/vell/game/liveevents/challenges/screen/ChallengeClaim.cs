/*
 * Binds one reward corner to one challenge at a time. Configure fills in the reward and subscribes
 * to the challenge's three observable values, and each change runs UpdateComps, which derives the
 * whole display from the current values. A tap only raises OnClaimed: the display changes later,
 * when the challenge reports the accepted reward. Clean undoes Configure and must run before the
 * component is bound again or destroyed.
 */
using System.Globalization;

namespace Vell.Game.LiveEvents;

/// <summary>The reward corner of a challenge or a group. Shows the progress, then the claim button, then a mark that the reward was claimed.</summary>
public sealed class ChallengeClaim : Component
{
    [Authored] public UIRect rewardPictureHolder = null!;
    [Authored] public Button claimButton = null!;
    [Authored] public SceneObject lockImage = null!;
    [Authored] public SceneObject completeMarker = null!;
    [Authored] public Label countText = null!;

    /// <summary>The amount of coins or gems. Empty for other rewards.</summary>
    [Authored] public Label amountText = null!;

    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly RewardDescriptionService descriptionService = null!;

    FillableSlotAvatarSprite? rewardPicture;
    ITimedChallengeInfo? challenge;

    /// <summary>Raised when the player taps the claim button. The handler claims the reward.</summary>
    public event Action? OnClaimed;

    public void Configure(ITimedChallengeInfo challengeInfo)
    {
        // Releases the previous challenge first, otherwise its changes would still redraw this
        // corner and its picture would stay in the holder.
        Clean();
        challenge = challengeInfo;
        rewardPicture = spriteFactory.Create(
            descriptionService.GetPrimarySimpleAsset(avatarOverride: null, challengeInfo.FixedReward), rewardPictureHolder, sizeByMinWidthOrHeight: true);
        // Only the first reward in sorted order counts, so a currency further down the list shows
        // no amount.
        amountText.Text = descriptionService.SortRewards(challengeInfo.FixedReward).FirstOrDefault() is Currency currency ? currency.Amount.ToString(CultureInfo.CurrentCulture) : "";
        challengeInfo.RewardAccepted.OnValueChanged += UpdateComps;
        challengeInfo.TimesCompleted.OnValueChanged += UpdateComps;
        challengeInfo.ChallengeCompleted.OnValueChanged += UpdateComps;
        UpdateComps();
    }

    public void Claim() => OnClaimed?.Invoke();

    public void Clean()
    {
        // Comes before the early return and drops the reference, so that a repeated call can't
        // return the same picture twice.
        rewardPicture?.ReturnToPool();
        rewardPicture = null;
        if (challenge == null) return;
        challenge.RewardAccepted.OnValueChanged -= UpdateComps;
        challenge.TimesCompleted.OnValueChanged -= UpdateComps;
        challenge.ChallengeCompleted.OnValueChanged -= UpdateComps;
        challenge = null;
    }

    protected override void Destroyed() => Clean();

    /// <summary>
    /// Runs only while a challenge is bound, hence the null-forgiving access. With 2 of 5 done it
    /// shows the lock and "2/5". Once complete, the button replaces both, and after acceptance the
    /// marker replaces the button.
    /// </summary>
    void UpdateComps()
    {
        bool isComplete = challenge!.ChallengeCompleted.Current, isAccepted = challenge.RewardAccepted.Current;
        completeMarker.SetActive(isAccepted);
        claimButton.Object.SetActive(isComplete && !isAccepted);
        lockImage.SetActive(!isComplete);
        countText.Text = isComplete ? "" : string.Create(CultureInfo.InvariantCulture, $"{challenge.TimesCompleted.Current}/{challenge.TargetCompletion}");
    }
}
