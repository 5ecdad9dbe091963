using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>A group of challenges: its reward, the time that is left, and what there is to do.</summary>
public sealed class TimedChallengePanelChallengeComp : Component
{
    [Authored] public Image plate = null!;
    [Authored] public Label titleText = null!;
    [Authored] public EventCountdown countdown = null!;
    [Authored] public ChallengeClaim claim = null!;
    [Authored] public SceneObject newMarker = null!;

    /// <summary>Inactive, like the next; what is shown are copies of them.</summary>
    [Authored] public Image dotTemplate = null!;
    [Authored] public TimedChallengePanelIndividualChallenge challengeTemplate = null!;
    [Authored] public Sprite completeSprite = null!;
    [Authored] public Sprite incompleteSprite = null!;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    readonly List<Image> dots = [];
    readonly List<TimedChallengePanelIndividualChallenge> rows = [];
    TimedChallengeGroup? group;
    MenuRewardSequence rewardSequence = null!;
    Sprite? usualPlate;

    public void Configure(TimedChallengeGroup shown, CornerColors titleColors, MenuRewardSequence rewards)
    {
        if (usualPlate == null) Prepare();
        Clean();
        (group, rewardSequence) = (shown, rewards);
        plate.Sprite = shown.Picture.HasAssetPath ? assets.LoadAssetFromWeakReference<Sprite>(shown.Picture) : usualPlate;
        titleText.Text = Words.Menu(shown.TitleId).Localize(localizationHelper);
        titleText.Style = titleText.Style with { Fill = titleColors };
        countdown.Configure(shown.Expiry);
        // That a group was seen is forgotten when the game ends; who has taken a reward of it has seen it.
        newMarker.SetActive(!shown.Viewed && !shown.RewardAccepted.Current && !shown.SubChallenges.Exists(static sub => sub.RewardAccepted.Current));
        for (int i = 0; i < Math.Max(rows.Count, shown.SubChallenges.Count); i++)
        {
            if (i == rows.Count)
            {
                rows.Add(instantiator.Copy(challengeTemplate, challengeTemplate.Transform.Parent));
                dots.Add(instantiator.Copy(dotTemplate, dotTemplate.Transform.Parent));
            }
            bool isUsed = i < shown.SubChallenges.Count;
            rows[i].Object.SetActive(isUsed);
            dots[i].Object.SetActive(isUsed);
            if (isUsed) rows[i].Configure(this, shown.SubChallenges[i]);
        }
        claim.Configure(shown);
        shown.TimesCompleted.OnValueChanged += UpdateDots;
        UpdateDots();
    }

    /// <summary>Asks for the reward of one of the group's challenges, or of the group itself.</summary>
    public void Claim(ITimedChallengeInfo claimed)
    {
        var wanted = new TimedChallengeRewardsAcceptanceInfo();
        wanted.AddNew(group!.InstanceID, new() { AcceptGroup = claimed == group, SubIDsToAccept = claimed == group ? [] : [claimed.InstanceID] });
        rewardSequence.ShowSequence(profileInterface.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, wanted, group.SubType));
    }

    public void Clean()
    {
        if (group == null) return;
        group.TimesCompleted.OnValueChanged -= UpdateDots;
        group = null;
        claim.Clean();
        foreach (var row in rows) row.Clean();
    }

    protected override void Destroyed() => Clean();

    void Prepare()
    {
        usualPlate = plate.Sprite!;
        claim.OnClaimed += () => Claim(group!);
    }

    void UpdateDots()
    {
        for (int i = 0; i < group!.SubChallenges.Count; i++)
            dots[i].Sprite = group.SubChallenges[i].ChallengeCompleted.Current ? completeSprite : incompleteSprite;
    }
}
