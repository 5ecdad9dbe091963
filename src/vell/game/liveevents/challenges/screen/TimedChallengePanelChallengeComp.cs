/*
 * Binds one group of challenges to its header, dots and rows. The panel calls Configure for each
 * group it shows, also on a component that showed another group before, so Configure first cleans
 * up and then reuses or adds rows. Taps on a claim button end in Claim, which applies the reward
 * to the profile and passes the result to the shared reward sequence. Clean ends the binding and
 * with it the subscriptions.
 */
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>Shows a group of challenges: its reward, the remaining time, and a row for each challenge.</summary>
public sealed class TimedChallengePanelChallengeComp : Component
{
    /// <summary>The picture behind the title.</summary>
    [Authored] public Image plate = null!;
    [Authored] public Label titleText = null!;
    [Authored] public EventCountdown countdown = null!;
    [Authored] public ChallengeClaim claim = null!;
    [Authored] public SceneObject newMarker = null!;

    /// <summary>Inactive templates (this one and the next) that are copied for each challenge.</summary>
    [Authored] public Image dotTemplate = null!;
    [Authored] public TimedChallengePanelIndividualChallenge challengeTemplate = null!;
    [Authored] public Sprite completeSprite = null!;
    [Authored] public Sprite incompleteSprite = null!;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>
    /// Grows together with the rows: the same index in both lists belongs to the same challenge.
    /// </summary>
    readonly List<Image> dots = [];
    readonly List<TimedChallengePanelIndividualChallenge> rows = [];
    TimedChallengeGroup? group;
    MenuRewardSequence rewardSequence = null!;
    /// <summary>
    /// The plate's own picture, for groups that bring none. While null, it also means that Prepare
    /// hasn't run.
    /// </summary>
    Sprite? defaultPicture;

    public void Configure(TimedChallengeGroup challengeGroup, CornerColors titleColors, MenuRewardSequence rewards)
    {
        // Must come before the plate gets another picture, or a group's picture would be kept as
        // the default.
        if (defaultPicture == null) Prepare();
        Clean();
        (group, rewardSequence) = (challengeGroup, rewards);
        plate.Sprite = challengeGroup.Picture.HasAssetPath ? assets.LoadAssetFromWeakReference<Sprite>(challengeGroup.Picture) : defaultPicture;
        titleText.Text = UIText.Menu(challengeGroup.TitleId).Localize(localizationHelper);
        titleText.Style = titleText.Style with { Fill = titleColors };
        countdown.Configure(challengeGroup.Expiry);
        // The game forgets viewed groups when it ends or a new day begins, but a player who has claimed a reward of a group must have seen it.
        newMarker.SetActive(!challengeGroup.Viewed && !challengeGroup.RewardAccepted.Current && !challengeGroup.SubChallenges.Exists(static sub => sub.RewardAccepted.Current));
        // Goes through whichever is longer. With four rows and three challenges, the last row and
        // dot are hidden; with two rows and three challenges, a third pair is added at index 2.
        for (int i = 0; i < Math.Max(rows.Count, challengeGroup.SubChallenges.Count); i++)
        {
            if (i == rows.Count)
            {
                rows.Add(instantiator.Copy(challengeTemplate, challengeTemplate.Transform.Parent));
                dots.Add(instantiator.Copy(dotTemplate, dotTemplate.Transform.Parent));
            }
            bool isUsed = i < challengeGroup.SubChallenges.Count;
            rows[i].Object.SetActive(isUsed);
            dots[i].Object.SetActive(isUsed);
            if (isUsed) rows[i].Configure(this, challengeGroup.SubChallenges[i]);
        }
        claim.Configure(challengeGroup);
        // The dots have no subscriptions of their own and follow the group's count instead. The
        // loop above must have run by now, because UpdateDots expects a dot for each challenge.
        challengeGroup.TimesCompleted.OnValueChanged += UpdateDots;
        UpdateDots();
    }

    /// <summary>Claims the reward of one of the group's challenges, or of the group itself.</summary>
    public void Claim(ITimedChallengeInfo challenge)
    {
        var acceptanceInfo = new TimedChallengeRewardsAcceptanceInfo();
        // For the group itself, AcceptGroup is true and no IDs are sent. For one of its
        // challenges, AcceptGroup is false and the list holds just that challenge's ID. Either way
        // the entry is filed under the group's ID, so a group must be bound.
        acceptanceInfo.AddNew(group!.InstanceID, new() { AcceptGroup = challenge == group, SubIDsToAccept = challenge == group ? [] : [challenge.InstanceID] });
        rewardSequence.ShowSequence(profileInterface.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, acceptanceInfo, group.SubType));
    }

    public void Clean()
    {
        // Makes repeated calls harmless, for example when the screen closes and is destroyed
        // afterwards.
        if (group == null) return;
        group.TimesCompleted.OnValueChanged -= UpdateDots;
        group = null;
        claim.Clean();
        foreach (var row in rows) row.Clean();
    }

    protected override void Destroyed() => Clean();

    /// <summary>
    /// Runs once per component. The plate must have a picture by then: if defaultPicture stayed
    /// null, the next Configure would subscribe to OnClaimed again and one tap would claim twice.
    /// </summary>
    void Prepare()
    {
        defaultPicture = plate.Sprite!;
        // Reads the field at the time of the tap, so this one subscription serves each group that
        // is bound later.
        claim.OnClaimed += () => Claim(group!);
    }

    void UpdateDots()
    {
        // Stops at the group's own number of challenges, since hidden dots from a larger group may
        // follow.
        for (int i = 0; i < group!.SubChallenges.Count; i++)
            dots[i].Sprite = group.SubChallenges[i].ChallengeCompleted.Current ? completeSprite : incompleteSprite;
    }
}
