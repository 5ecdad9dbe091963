using System.Globalization;

namespace Vell.Game.LiveEvents;

/// <summary>The corner of a challenge, or of a group, with its reward: how much is still to be done, or the button, or that it is done.</summary>
public sealed class ChallengeClaim : Component
{
    [Authored] public UIRect rewardPictureHolder = null!;
    [Authored] public Button claimButton = null!;
    [Authored] public SceneObject lockImage = null!;
    [Authored] public SceneObject completeMarker = null!;
    [Authored] public Label countText = null!;

    /// <summary>Of coins or gems.</summary>
    [Authored] public Label amountText = null!;

    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly RewardDescriptionService descriptionService = null!;

    FillableSlotAvatarSprite? rewardPicture;
    ITimedChallengeInfo? challenge;

    public event Action? OnClaimed;

    public void Configure(ITimedChallengeInfo shown)
    {
        Clean();
        challenge = shown;
        rewardPicture = spriteFactory.Create(
            descriptionService.GetPrimarySimpleAsset(null, shown.FixedReward), rewardPictureHolder, sizeByMinWidthOrHeight: true);
        amountText.Text = descriptionService.SortRewards(shown.FixedReward).FirstOrDefault() is Currency money ? money.Amount.ToString(CultureInfo.CurrentCulture) : "";
        shown.RewardAccepted.OnValueChanged += UpdateComps;
        shown.TimesCompleted.OnValueChanged += UpdateComps;
        shown.ChallengeCompleted.OnValueChanged += UpdateComps;
        UpdateComps();
    }

    public void Claim() => OnClaimed?.Invoke();

    public void Clean()
    {
        rewardPicture?.ReturnToPool();
        rewardPicture = null;
        if (challenge == null) return;
        challenge.RewardAccepted.OnValueChanged -= UpdateComps;
        challenge.TimesCompleted.OnValueChanged -= UpdateComps;
        challenge.ChallengeCompleted.OnValueChanged -= UpdateComps;
        challenge = null;
    }

    protected override void Destroyed() => Clean();

    void UpdateComps()
    {
        bool isComplete = challenge!.ChallengeCompleted.Current, isAccepted = challenge.RewardAccepted.Current;
        completeMarker.SetActive(isAccepted);
        claimButton.Object.SetActive(isComplete && !isAccepted);
        lockImage.SetActive(!isComplete);
        countText.Text = isComplete ? "" : string.Create(CultureInfo.InvariantCulture, $"{challenge.TimesCompleted.Current}/{challenge.TargetCompletion}");
    }
}
